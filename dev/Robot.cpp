/*
 * Plays a script line by line while the game runs, and ends the program with 0 or 1. The
 * constructor reads the lines, and Play, a routine that OnStart starts, calls Do once a frame
 * until the line is done or a reason for failure comes back. Do handles timing and the game as a
 * whole, and leaves touching and reading to TryByHand. Errors logged meanwhile fail the script
 * too, unless the script allowed them.
 */
#include "dev/Robot.h"

#include <charconv>
#include <fstream>
#include <mutex>
#include <sstream>

#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/text/Utf8.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"
#include "resources/ShortCut.h"

namespace {

// Errors that were logged, from any thread, and the words by which the script expects some.
std::mutex errorsLock;
std::vector<std::string> errors, expectedErrors;

void NoteError(LogLevel level, std::string_view line) {
  const std::lock_guard lock(errorsLock);
  if (level == LogLevel::Error) errors.emplace_back(line);
}

std::string UnexpectedError() {
  const std::lock_guard lock(errorsLock);
  // Takes the whole list and leaves it empty, so an expected error is looked at once. The first
  // unexpected one is returned, and those after it are dropped.
  for (const std::string& error : std::exchange(errors, {})) {
    const auto isIn = [&](const std::string& words) { return error.find(words) != error.npos; };
    if (std::ranges::none_of(expectedErrors, isIn)) return "an error was logged: " + error;
  }
  return {};
}

// Moves the caller's view past the word and the spaces after it: "drag list 0 -200" gives "drag"
// and leaves "list 0 -200". An empty text gives an empty word.
std::string TakeWord(std::string_view& text) {
  const size_t end = std::min(text.find(' '), text.size());
  std::string word(text.substr(0, end));
  text.remove_prefix(end);
  while (text.starts_with(' ')) text.remove_prefix(1);
  return word;
}

double ReadNumber(std::string_view& text, double missing) {
  const std::string word = TakeWord(text);
  double value = missing;
  // Leaves the value alone when the word is absent or no number, so `missing` stands.
  std::from_chars(word.data(), word.data() + word.size(), value);
  return value;
}

std::string Shoot(const std::string& file) {
  const ScreenManager* screens = ScreenManager::Instance();
  if (const Object* top = screens ? screens->GetRoot(screens->TopScene()) : nullptr) {
    // Untidy places are logged as warnings. NoteError keeps errors only, so they don't fail the
    // script.
    for (const std::string& fault : Untidy(*top)) LogWarning("{}: {}", file, fault);
  }
  return Application::GetWindow().SavePicture(file) ? "" : "the picture can't be written";
}

// MB. Not by getrusage, which also counts what the parent held when it started this program.
double Memory(std::string_view field) {
  // The number is the word after the field's name, in kB. Without the field the result is 0.
  std::ifstream status("/proc/self/status");
  double kilobytes = 0;
  for (std::string word; status >> word;) {
    if (word == field) status >> kilobytes;
  }
  return kilobytes / 1024;
}

// Returns why the line can't be done now, or an empty text when it is done. There is no result for verbs that the robot
// itself handles.
std::optional<std::string> TryByHand(std::string_view verb, std::string_view rest) {
  // These four take the rest of the line as the name, so a text with spaces can be found. The
  // verbs further down end the name at the first space.
  if (verb == "tap") return Hand::Tap(rest);
  if (verb == "follow") return Hand::Follow();
  if (verb == "see") return Hand::Find(rest) ? "" : "it isn't there";
  if (verb == "miss") return Hand::Find(rest) ? "it is there" : "";

  const std::string name = TakeWord(rest);
  if (verb == "type") return Hand::Type(name, rest);
  if (verb == "drag") {
    // Declared in this order, x takes the first number and y the second.
    const auto x = static_cast<float>(ReadNumber(rest, 0)), y = static_cast<float>(ReadNumber(rest, 0));
    return Hand::Drag(name, x, y);
  }
  if (verb != "expect") return std::nullopt;
  const std::optional<std::string> shown = Hand::Read(name);
  if (!shown) return fmt::format("there is no text '{}'", name);
  return *shown == rest ? "" : fmt::format("it shows '{}'", *shown);
}

}  // namespace

Robot::Robot(const std::string& scriptPath) : path(scriptPath) {
  SetLogListener(NoteError);
  std::istringstream stream(Files::Read(path).value_or(""));
  std::string text;
  // Blank lines and comments are counted though not kept, so a failure names the line as it stands
  // in the script.
  for (int number = 1; std::getline(stream, text); ++number) {
    if (const size_t comment = text.find(" #"); comment != text.npos) text.resize(comment);
    while (!text.empty() && text.back() <= ' ' && text.back() >= 0) text.pop_back();
    if (!text.empty() && text[0] != '#') lines.push_back({number, text});
  }
}

void Robot::OnStart() { Run(Play()); }

// `since` is the game time in seconds that the line has been tried. A reason ends the script; an
// empty one with `isDone` off means to try again in the next frame.
std::string Robot::Do(const Line& line, double since, bool& isDone) {
  std::string_view rest = line.text;
  const std::string verb = TakeWord(rest);
  isDone = true;
  if (verb == "wait") {
    const std::string scene = TakeWord(rest);
    isDone = Hand::IsOnTop(scene);
    const ScreenManager* manager = ScreenManager::Instance();
    // The limit is the number after the scene, or twice the patience if there is none.
    return since > ReadNumber(rest, 2 * patience)
               ? fmt::format("'{}' is on top", manager ? manager->TopScene() : "nothing")
               : std::string();
  }
  if (verb == "until") {
    constexpr double kLongest = 600;  // seconds of game time: more than a battle may last
    const std::string scene = TakeWord(rest);
    if (Hand::IsOnTop(scene)) return {};
    if (since < lastRepeat) lastRepeat = 0;  // an earlier line's
    // The inner line gets a clock of its own. If it was last done at 3 seconds, it sees 1 second
    // at 4, so its patience starts anew with each repeat.
    std::string reason = Do({line.number, std::string(rest)}, since - lastRepeat, isDone);
    // Being done with the inner line doesn't end this one; only the scene on top does.
    if (std::exchange(isDone, false)) lastRepeat = since;
    return reason.empty() && since > kLongest ? fmt::format("'{}' doesn't come", scene) : reason;
  }
  if (verb == "patience") {
    patience = ReadNumber(rest, patience);
    return {};
  }
  if (verb == "allow") {
    expectedErrors.emplace_back(rest);
    return {};
  }
  if (verb == "sleep") {
    isDone = since >= ReadNumber(rest, 1);
    return {};
  }
  // An answer that is under way while hours pass would count as lost. And what home asks for as it opens would be
  // answered for the new level, or not, depending on how fast the machine is.
  const bool waitsForAnswers =
      verb == "skip" || (verb == "server" && (rest.starts_with("jump") || rest.starts_with("level")));
  // After the patience has run out, the line goes ahead even with answers pending.
  if (waitsForAnswers && !GameClient::Instance().Pending().empty() && since < patience) {
    isDone = false;
    return {};
  }
  if (verb == "skip") {
    Clock::Step(ReadNumber(rest, 0));
    return {};
  }
  if (verb == "shot") {
    // Waits for textures still on their way, but no longer than the patience; then the picture is
    // taken as it is.
    isDone = !Texture::IsAnyAwaited() || since > patience;
    return isDone ? Shoot(std::string(rest)) : std::string();
  }
  if (verb == "server") {
    if (!server) return "there is no practice server";
    if (const std::string answer = server(std::string(rest)); !answer.empty()) LogInfo("{}", Trim(answer));
    return {};
  }
  if (verb == "open") {
    OpenFeature(std::string(rest));
    return {};
  }
  if (verb == "back") {
    Hand::Back();
    return {};
  }

  const std::optional<std::string> reason = TryByHand(verb, rest);
  if (!reason) return fmt::format("'{}' is nothing a robot can do", verb);
  isDone = reason->empty();
  // Until the patience runs out, a failed try is kept quiet and `isDone` stays off, so Play tries
  // again.
  return since > patience ? *reason : std::string();
}

Routine Robot::Play() {
  int frames = 0;
  float longestFrame = 0;
  for (const Line& line : lines) {
    const double start = Clock::Game();
    Application::KeepAwake(4);  // a player's hand would keep the game from resting
    for (bool isDone = false; !isDone;) {
      std::string reason = Do(line, Clock::Game() - start, isDone);
      // Asked in every frame, so an error fails the line under way even if that line itself
      // succeeded.
      if (reason.empty()) reason = UnexpectedError();
      if (!reason.empty()) {
        const std::string picture = path + ".failed.png";
        Application::GetWindow().SavePicture(picture);
        LogError("{}:{}: {}\n  {} (picture: {})", path, line.number, line.text, reason, picture);
        Application::Quit(1);
        co_return;
      }
      // Even a line that is done at once takes a frame, so the game can react before the next one.
      co_await NextFrame();
      if (++frames > 2) longestFrame = std::max(longestFrame, Clock::RealFrameTime());  // all but the first picture
    }
    if (line.text.starts_with("server level")) {
      // Shared with the callback, so the flag lives as long as either side needs it. The next line
      // waits until the player's data has been read again after the change of level.
      const auto isLoaded = std::make_shared<bool>(false);
      BaseUser::Instance().UpdateData([isLoaded](bool) { *isLoaded = true; });
      while (!*isLoaded) co_await NextFrame();
    }
  }
  // VmRSS is the memory held now, VmHWM the most that was held at any time.
  LogInfo("{}: all {} lines played, longest frame {:.0f} ms, memory {:.1f} MB, at most {:.1f}", path, lines.size(),
          longestFrame * 1000, Memory("VmRSS:"), Memory("VmHWM:"));
  Application::Quit(0);
}
