/*
 * Writes the time left until a deadline into the label on the same object. Until sets the deadline
 * and asks for frames only if it lies ahead; OnFrame rewrites the label when the whole second
 * changes, and at zero stops the frames and runs the action. For and Stop both go through Until,
 * so a new call replaces the deadline and the action of the last one.
 */
#include "ui/widgets/Countdown.h"

#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"

namespace {

[[maybe_unused]] const bool isRegistered = (RegisterElement<Countdown>("Countdown",
                                                                       [](const Element& element, Object& object) {
                                                                         (*FindElement("Label"))(element, object);
                                                                         // The label must exist and have its text by now,
                                                                         // because Read takes its sentence from there.
                                                                         object.Add<Countdown>().Read(element);
                                                                       }),
                                            true);

double Now() { return static_cast<double>(ServerTime::NowMs()) / 1000; }

}  // namespace

std::string Countdown::Write(int seconds, Format format) {
  // 93784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds: Clock gives the day and "2:03:04",
  // Words only the day and the hours.
  const int d = seconds / 86'400, h = seconds / 3600 % 24, m = seconds / 60 % 60, s = seconds % 60;
  const std::string days = fmt::format("{} {}", d, Text("ui_ngay_day"));
  if (format == Format::Clock) {
    if (seconds < 3600) return fmt::format("{:02}:{:02}", m, s);
    return fmt::format("{}{}:{:02}:{:02}", d > 0 ? days + " " : "", h, m, s);
  }
  if (d > 0) return fmt::format("{} {} {}", days, h, Text("ui_gio_hour"));
  if (h > 0) return fmt::format("{} {} {:02} {}", h, Text("ui_gio_hour"), m, Text("ui_phut_minute"));
  if (m > 0) return fmt::format("{} {} {:02} {}", m, Text("ui_phut_minute"), s, Text("ui_giay_second"));
  return fmt::format("{} {}", s, Text("ui_giay_second"));
}

void Countdown::Read(const Element& element) {
  const std::string name = element.Text("format", "clock");
  if (name != "clock" && name != "words") element.Error(fmt::format("there is no format '{}'", name));
  format = name == "words" ? Format::Words : Format::Clock;
  if (element.Has("ended")) ended = Text(element.Text("ended"));
  // The layout's text is a pattern for the time, so it is taken over and the label emptied until
  // there is a time to show.
  sentence = GetLabel().GetText();
  GetLabel().SetText("");
}

Label& Countdown::GetLabel() const { return *Get<Label>(); }

void Countdown::Until(double serverSeconds, std::function<void()> atZero) {
  deadline = serverSeconds;
  // Set before Show, since SecondsLeft gives 0 while nothing runs. For a moment already past, the
  // label reads its end and no frame comes to run the action.
  isRunning = deadline > Now();
  action = std::move(atZero);
  EveryFrame(isRunning);
  Show();
}

void Countdown::For(double seconds, std::function<void()> atZero) { Until(Now() + seconds, std::move(atZero)); }

void Countdown::Stop() {
  // Drops the action too; the text for the end, which this has just written, is cleared below.
  Until(0);
  GetLabel().SetText("");
}

int Countdown::SecondsLeft() const {
  constexpr double kMost = 1e9;
  // Rounded up, so 2.3 seconds read as 3 and zero comes only with the deadline itself. The clamp
  // comes before the cast, as a far deadline wouldn't fit an int.
  return isRunning ? static_cast<int>(std::clamp(std::ceil(deadline - Now()), 0.0, kMost)) : 0;
}

void Countdown::SetSentence(std::string withTime) {
  sentence = std::move(withTime);
  if (isRunning) Show();
}

void Countdown::Show() {
  shown = SecondsLeft();
  // A writer goes before everything else, also at zero, where `ended` is then not used.
  if (writer) return GetLabel().SetText(writer(shown));
  const std::string time = Write(shown, format);
  if (shown == 0 && !ended.empty()) GetLabel().SetText(ended);
  else GetLabel().SetText(sentence.empty() ? time : FillText(sentence, {TextValue(time)}));
}

void Countdown::OnFrame(float) {
  if (SecondsLeft() != shown) Show();
  if (shown > 0) return;
  // All is put to rest before the action runs, and the action is moved out first, so it can call
  // Until for a next round without that being undone here.
  isRunning = false;
  EveryFrame(false);
  if (action) std::exchange(action, {})();
}

// Ends with its screen. On a screen that is only covered, the countdown catches up when that is on top again.
void Countdown::OnDisable() {
  const ScreenManager* screens = ScreenManager::Instance();
  const auto* screen = GetObject().GetAbove<ScreenController>();
  if (screens && screen && !screen->GetObject().IsShown() && !screens->IsSceneInAnyStack(screen->SceneName())) Stop();
}
