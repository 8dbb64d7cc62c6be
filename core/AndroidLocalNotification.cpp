/*
 * Packs a notification into the flat argument list that the app's plugin expects and sends it
 * through callStatic. Describe builds the part both kinds share; each sender then inserts its one
 * extra value at its fixed place.
 */
#include "core/AndroidLocalNotification.h"

namespace {

using Arguments = AndroidLocalNotification::Arguments;

constexpr const char* fullClassName = "com.vantor.gullwake.NotificationManager";
constexpr const char* mainActivityClassName = "com.vantor.gullwake.MainActivity";
constexpr const char* kSmallIcon = "app_icon_default";

void Call(std::string_view method, const Arguments& arguments) {
  // Without callStatic the request is silently dropped.
  if (AndroidLocalNotification::callStatic) AndroidLocalNotification::callStatic(fullClassName, method, arguments);
}

// What both kinds tell the plugin, in its order. It takes the message twice.
Arguments Describe(const LocalNotification& note) {
  // The plugin counts in milliseconds. Order and integer width both matter: the flags go as 32-bit
  // numbers, the delay as a 64-bit one.
  return {note.id,
          note.delay * 1000,
          note.title,
          note.message,
          note.message,
          int32_t{note.sound},
          int32_t{note.vibrate},
          int32_t{note.lights},
          note.bigIcon,
          kSmallIcon,
          static_cast<int32_t>(note.bgColor & 0xffffff),
          mainActivityClassName};
}

}  // namespace

void AndroidLocalNotification::SendNotification(const LocalNotification& note, NotificationExecuteMode executeMode) {
  Arguments arguments = Describe(note);
  // The mode goes just before the activity's name, which stays last.
  arguments.insert(arguments.end() - 1, static_cast<int32_t>(executeMode));
  Call("SetNotification", arguments);
}

void AndroidLocalNotification::SendRepeatingNotification(const LocalNotification& note, int64_t timeout) {
  // Places 0 to 4 hold id, delay, title and the message twice, so the interval comes right before
  // the sound.
  constexpr int kPlaceOfInterval = 5;
  Arguments arguments = Describe(note);
  arguments.insert(arguments.begin() + kPlaceOfInterval, timeout * 1000);
  Call("SetRepeatingNotification", arguments);
}

void AndroidLocalNotification::CancelNotification(int id) { Call("CancelNotification", {id}); }
