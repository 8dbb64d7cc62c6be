/*
 * Keeps a list of shared timers and, on each Update, runs those whose due time on the real clock
 * has come. Both ways of starting a timer go through Start, which first stops a timer of the same
 * name. Countdowns are built on the same list: CountDown writes the text, then starts a one-second
 * timer that calls it again, until the end is reached or the label's screen is closed. Whether a
 * timer still counts is decided by IsOver, so a stopped timer stays harmless in a copy of the
 * list.
 */
#include "core/TimeManager.h"

#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/scene/Object.h"

namespace {

// Tells whether the label's screen has been closed. A screen that is only covered goes on counting.
bool IsOnClosedScreen(const Component& label) {
  // Without a manager or a screen above the label the answer is false, so the countdown goes on.
  const ScreenManager* manager = ScreenManager::Instance();
  const auto* screen = label.GetObject().GetAbove<ScreenController>();
  return manager && screen && !screen->IsActive() && !manager->IsSceneInAnyStack(screen->SceneName());
}

}  // namespace

struct TimeManager::Timer {
  std::string name;
  Action action;
  double due = 0;
  double period = -1;  // below 0: once
  bool owned = false;
  Referable::Life owner;
  bool stopped = false;

  // The owner is asked only when one was given, so a timer without an owner runs until it fires or
  // is stopped.
  bool IsOver() const { return stopped || (owned && owner.IsOver()); }
};

TimeManager& TimeManager::Instance() {
  static TimeManager instance;
  return instance;
}

std::shared_ptr<TimeManager::Timer> TimeManager::Start(Action action, float seconds, std::string_view name,
                                                       const Referable* owner) {
  // Timers without a name skip this, so that they don't replace one another.
  if (!name.empty()) StopMethod(name);
  auto timer = std::make_shared<Timer>();
  timer->name = name;
  timer->action = std::move(action);
  timer->due = Clock::Real() + seconds;
  timer->owned = owner != nullptr;
  timer->owner = Referable::Life(owner);
  timers.push_back(timer);
  return timer;
}

void TimeManager::InvokeMethod(Action action, float seconds, std::string_view name, const Referable* owner) {
  Start(std::move(action), seconds, name, owner);
}

void TimeManager::InvokeMethodRepeated(Action action, float seconds, std::string_view name, const Referable* owner) {
  auto timer = Start(std::move(action), seconds, name, owner);
  timer->period = std::max(0.0f, seconds);
  // The timer is already in the list here, so the action can stop it by name even in this first
  // run.
  timer->action();
}

void TimeManager::StopMethod(std::string_view name) {
  std::erase_if(timers, [&](const auto& timer) {
    if (timer->name != name) return false;
    // An assignment, not a comparison: it marks the timer for Update, which may hold it in its
    // copy, and returns true to erase it.
    return timer->stopped = true;
  });
}

void TimeManager::ClearTimer() {
  for (auto& timer : timers) timer->stopped = true;
  timers.clear();
}

void TimeManager::Update() {
  const double now = Clock::Real();
  std::erase_if(timers, [](const auto& timer) { return timer->IsOver(); });
  // The copy also keeps a running action alive when it removes its own timer. A timer started by
  // an action waits for the next Update.
  const auto running = timers;  // an action may start and stop timers
  for (const auto& timer : running) {
    if (timer->IsOver() || timer->due > now) continue;
    // Set before the action runs, so the action can still stop or replace the timer. Missed
    // periods are not made up: with a period of 1, an Update that comes 3 seconds late runs the
    // action once and makes it due 1 second from now.
    if (timer->period < 0) timer->stopped = true;
    else timer->due = now + timer->period;
    Guarded("the timer '" + timer->name + "'", timer->action);
  }
}

void TimeManager::ShowTimer(int seconds, const Component* label, SetText setText) {
  CountDown(Clock::Real() + seconds, label, std::move(setText), TimerText, {});
}

void TimeManager::CountDownTimer(int seconds, const Component* label, SetText setText, Action done) {
  CountDown(Clock::Real() + seconds, label, std::move(setText), CountDownText, std::move(done));
}

void TimeManager::CountDown(double end, const Component* label, SetText setText, std::string (*write)(int),
                            Action done) {
  const std::string name = fmt::format("countdown {}", fmt::ptr(label));
  StopMethod(name);
  // Rounds up, so 2.4 seconds left show as 3. The millisecond taken off keeps a tick that comes a
  // trifle early from repeating a number: 2.0005 left gives 2, not 3.
  const int seconds = static_cast<int>(std::ceil(end - Clock::Real() - 0.001));
  if (seconds < 1) {
    setText("");
    if (done) done();
    return;
  }
  setText(write(seconds));
  // `end` is a point in time, so late ticks don't lengthen the countdown. The label is also the
  // timer's owner, which keeps the tick from running, and reading it, once the label is gone.
  const auto tick = [=, this] {
    if (!IsOnClosedScreen(*label)) CountDown(end, label, setText, write, done);
  };
  InvokeMethod(tick, 1, name, label);
}

std::string TimeManager::TimerText(int seconds) {
  // Each part is what the larger unit leaves: 90061 gives 1 day, 1 hour and 1 minute, and the last
  // second is dropped. Zero days or hours leave a single blank.
  const int days = seconds / 86400, hours = seconds % 86400 / 3600, minutes = seconds % 3600 / 60;
  return (days > 0 ? fmt::format("{}D ", days) : " ") + (hours > 0 ? fmt::format("{}H ", hours) : " ") +
         fmt::format("{:02}M ", minutes);
}

std::string TimeManager::CountDownText(int seconds) {
  return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}
