#include "dev/Robot.h"

#include <charconv>
#include <sstream>

#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"

namespace {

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
  std::from_chars(word.data(), word.data() + word.size(), value);
  return value;
}

}  // namespace

Robot::Robot(const std::string& scriptPath) : path(scriptPath) {
  std::istringstream stream(Files::Read(path).value_or(""));
  std::string text;
  for (int number = 1; std::getline(stream, text); ++number) {
    if (const size_t comment = text.find(" #"); comment != text.npos) text.resize(comment);
    while (!text.empty() && text.back() <= ' ' && text.back() >= 0) text.pop_back();
    if (!text.empty() && text[0] != '#') lines.push_back({number, text});
  }
}

void Robot::OnStart() { Run(Play()); }

std::string Robot::Do(const Line& line, double since, bool& isDone) {
  std::string_view rest = line.text;
  const std::string verb = TakeWord(rest);
  isDone = true;
  if (verb == "wait") {
    const std::string scene = TakeWord(rest);
    isDone = Hand::IsOnTop(scene);
    const ScreenManager* manager = ScreenManager::Instance();
    return since > ReadNumber(rest, 2 * patience)
               ? fmt::format("'{}' is on top", manager ? manager->TopScene() : "nothing")
               : std::string();
  }
  if (verb == "until") {
    constexpr double kLongest = 600;  // seconds of game time: more than a battle may last
    const std::string scene = TakeWord(rest);
    if (Hand::IsOnTop(scene)) return {};
    Do({line.number, std::string(rest)}, 0, isDone);
    isDone = false;
    return since > kLongest ? fmt::format("'{}' doesn't come", scene) : std::string();
  }
  if (verb == "patience") {
    patience = ReadNumber(rest, patience);
    return {};
  }
  if (verb == "sleep") {
    isDone = since >= ReadNumber(rest, 1);
    return {};
  }
  if (verb == "skip") {
    Clock::Step(ReadNumber(rest, 0));
    return {};
  }
  if (verb == "shot") {
    const ScreenManager* screens = ScreenManager::Instance();
    if (const Object* top = screens ? screens->GetRoot(screens->TopScene()) : nullptr) {
      for (const std::string& fault : Untidy(*top)) LogWarning("{}: {}", rest, fault);
    }
    return Application::GetWindow().SavePicture(std::string(rest)) ? std::string() : "the picture can't be written";
  }
  if (verb == "server") {
    if (!server) return "there is no practice server";
    if (const std::string answer = server(std::string(rest)); !answer.empty()) LogInfo("{}", answer);
    if (rest.starts_with("level")) BaseUser::Instance().UpdateData({});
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

  std::string reason;
  const std::string name = verb == "tap" ? std::string(rest) : TakeWord(rest);
  if (verb == "tap") {
    reason = Hand::Tap(name);
  } else if (verb == "follow") {
    reason = Hand::Follow();
  } else if (verb == "see") {
    if (!Hand::Find(rest.empty() ? name : fmt::format("{} {}", name, rest))) reason = "it isn't there";
  } else if (verb == "miss") {
    if (Hand::Find(name)) reason = "it is there";
  } else if (verb == "type") {
    reason = Hand::Type(name, rest);
  } else if (verb == "drag") {
    const auto x = static_cast<float>(ReadNumber(rest, 0)), y = static_cast<float>(ReadNumber(rest, 0));
    reason = Hand::Drag(name, x, y);
  } else if (verb == "expect") {
    const std::optional<std::string> shown = Hand::Read(name);
    if (!shown) reason = fmt::format("there is no text '{}'", name);
    else if (*shown != rest) reason = fmt::format("it shows '{}'", *shown);
  } else {
    return fmt::format("'{}' is nothing a robot can do", verb);
  }
  isDone = reason.empty();
  return since > patience ? reason : std::string();
}

Routine Robot::Play() {
  int frames = 0;
  float longestFrame = 0;
  for (const Line& line : lines) {
    const double start = Clock::Game();
    for (bool isDone = false; !isDone;) {
      const std::string reason = Do(line, Clock::Game() - start, isDone);
      if (!reason.empty()) {
        const std::string picture = path + ".failed.png";
        Application::GetWindow().SavePicture(picture);
        LogError("{}:{}: {}\n  {} (picture: {})", path, line.number, line.text, reason, picture);
        Application::Quit(1);
        co_return;
      }
      co_await NextFrame();
      if (++frames > 1) longestFrame = std::max(longestFrame, Clock::RealFrameTime());  // the first one is the start
    }
  }
  LogInfo("{}: all {} lines played, longest frame {:.0f} ms", path, lines.size(), longestFrame * 1000);
  Application::Quit(0);
}
