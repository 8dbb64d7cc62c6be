// Schedules and cancels a phone's notifications, and shows what the bridge was told.

#include "core/AndroidLocalNotification.h"
#include "core/ScreenController.h"
#include "engine/Clock.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

// Every button sends a sample notification through AndroidLocalNotification, and a label shows
// each call that passes callStatic. While the screen is enabled, its own listener sits in that
// static and hands every call on to the function that was there before. Scheduling also sets a
// game time, and until it has passed OnFrame keeps the buttons under schedulers disabled.
class NotificationTest : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("FiveSeconds", [this](Widget&) { Schedule(5, "Long message text"); });
    b.Handle("BigIcon", [this](Widget&) { Schedule(5, "Long message text with big icon"); });
    b.Handle("Exact", [this](Widget&) {
      Schedule(10, "Long exact message text", NotificationExecuteMode::ExactAndAllowWhileIdle);
    });
    b.Click("Repeat", &NotificationTest::Repeat).Click("Stop", &NotificationTest::StopAll);
  }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnEnable() override {
    ScreenController::OnEnable();
    // The exchange keeps the earlier function and installs the listener in one step. The listener
    // is bound to this screen, so OnDisable has to put the earlier one back, or callStatic would
    // go on pointing here.
    bridge = std::exchange(AndroidLocalNotification::callStatic, std::bind_front(&NotificationTest::Overhear, this));
  }
  void OnDisable() override { AndroidLocalNotification::callStatic = bridge; }
  void OnFrame(float) override {
    for (const auto& button : schedulers->Children())
      button->Get<Button>()->SetInteractable(Clock::Game() > sleepUntil);
  }

 private:
  // One id for all that is sent, so that StopAll needs a single cancel.
  static constexpr int kId = 1;
  static LocalNotification Note(int delay, const char* message) {
    return {.id = kId, .delay = delay, .title = "Title", .message = message, .bgColor = 0xff4444};
  }

  void Schedule(int delay, const char* message, NotificationExecuteMode mode = NotificationExecuteMode::Inexact) {
    AndroidLocalNotification::SendNotification(Note(delay, message), mode);
    // Scheduled at game time 12 with a delay of 5, the buttons come back once the clock is past
    // 17.
    sleepUntil = Clock::Game() + delay;
  }
  void Repeat() {
    AndroidLocalNotification::SendRepeatingNotification(Note(5, "Long message text"), 5);
    // A repeating notification has no end, so the buttons stay off for more than 27 hours of game
    // time, or until StopAll sets the time back to 0.
    sleepUntil = Clock::Game() + 99'999;
  }
  void StopAll() {
    AndroidLocalNotification::CancelNotification(kId);
    sleepUntil = 0;
  }

  void Overhear(std::string_view className, std::string_view method,
                const AndroidLocalNotification::Arguments& arguments) {
    std::string told(method);
    // Each argument is a variant, and visit formats it by the type it holds: a method Show with 1
    // and 5 would read "Show | 1 | 5".
    for (const auto& argument : arguments)
      std::visit([&](const auto& one) { told += fmt::format(" | {}", one); }, argument);
    toldLb->SetText(told);
    if (bridge) bridge(className, method, arguments);
  }

  Bound<Object> schedulers{"schedulers"};
  Bound<Label> toldLb{"toldLb"};
  decltype(AndroidLocalNotification::callStatic) bridge;  // the real one, while this screen listens in
  double sleepUntil = 0;                                  // game time before which nothing more can be scheduled
};
REGISTER_LAYOUT(NotificationTest);
