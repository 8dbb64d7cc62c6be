/*
 * Hands a call by name to the current activity, or to a shared DesktopActivity when none is set
 * and the game isn't on a phone.
 */
#include "entry/sdk/AndroidNativeCall.h"

#include "engine/Log.h"
#include "engine/scene/Application.h"
#include "entry/sdk/DesktopActivity.h"

void AndroidNativeCall::CallActivityFunction(std::string_view method, const NativeActivity::Arguments& arguments) {
  static DesktopActivity desktop;
  NativeActivity* activity = currentActivity;
  if (!activity && !Application::IsPhone()) activity = &desktop;
  if (!activity) return;
  try {
    // A missing or wrongly typed argument throws in DesktopActivity and is caught below.
    activity->Call(method, arguments);
  } catch (const std::exception& error) {
    LogWarning("the call '{}' of the app failed: {}", method, error.what());
  }
}
