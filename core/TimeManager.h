#pragma once
// Timers in real time, which fire once or repeatedly, on the main thread. A component can use its own After and Every
// instead. For a countdown on a screen there is the widget ui/widgets/Countdown.h.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/MainQueue.h"
#include "engine/Ref.h"

class Component;

class TimeManager {
 public:
  static TimeManager& Instance();

  // A name has one timer: a later call replaces it. A timer with an owner ends when the owner does.
  void InvokeMethod(Action action, float seconds, std::string_view name = {}, const Referable* owner = nullptr);
  void InvokeMethodRepeated(Action action, float seconds, std::string_view name,
                            const Referable* owner = nullptr);  // the first time at once
  void StopMethod(std::string_view name);
  void ClearTimer();
  void Update();  // once a frame

  // Writes the remaining days, hours and minutes once a second, and an empty text at the end. A label has one
  // countdown, which ends when its screen closes.
  using SetText = std::function<void(const std::string&)>;
  void ShowTimer(int seconds, const Component* label, SetText setText);
  // The same as hours:minutes:seconds; `done` is called at zero.
  void CountDownTimer(int seconds, const Component* label, SetText setText, Action done = {});

  static std::string TimerText(int seconds);      // "1D 1H 01M "
  static std::string CountDownText(int seconds);  // "1:02:05"

 private:
  struct Timer;
  std::shared_ptr<Timer> Start(Action action, float seconds, std::string_view name, const Referable* owner);
  void CountDown(double end, const Component* label, SetText setText, std::string (*write)(int), Action done);

  std::vector<std::shared_ptr<Timer>> timers;
};
