#include "core/AndroidLocalNotification.h"

#include <gtest/gtest.h>

namespace {

TEST(AndroidLocalNotificationTest, ThePluginGetsItsArgumentsInItsOrderAndWidth) {
  using Arguments = AndroidLocalNotification::Arguments;
  std::map<std::string, Arguments> calls;
  AndroidLocalNotification::callStatic = [&](std::string_view, std::string_view method, const Arguments& arguments) {
    calls[std::string(method)] = arguments;
  };
  const LocalNotification note{7, 3'000'000, "title", "text", 0xff4444, true, false, true, "big"};
  AndroidLocalNotification::SendNotification(note, NotificationExecuteMode::ExactAndAllowWhileIdle);
  AndroidLocalNotification::SendRepeatingNotification(note, 86'400);
  AndroidLocalNotification::CancelNotification(7);
  // The function is static and refers to the local map, so it must be taken back before the test
  // ends.
  AndroidLocalNotification::callStatic = {};

  const std::string activity = "com.vantor.gullwake.MainActivity", icon = "app_icon_default";
  // The delay exceeds the 32-bit limit of 2,147,483,647, which shows that seconds are multiplied
  // in 64 bits. The day would fit into 32, but variants are equal only if they hold the same type.
  const int64_t delay = 3'000'000'000, day = 86'400'000;
  EXPECT_EQ(calls["SetNotification"],
            (Arguments{7, delay, "title", "text", "text", 1, 0, 1, "big", icon, 0xff4444, 2, activity}));
  EXPECT_EQ(calls["SetRepeatingNotification"],
            (Arguments{7, delay, "title", "text", "text", day, 1, 0, 1, "big", icon, 0xff4444, activity}));
  EXPECT_EQ(calls["CancelNotification"], Arguments{7});
}

}  // namespace
