#pragma once
// The time of everything that the game does. Tests step it by hand.

#include <cstdint>

class Clock {
 public:
  // Seconds since the start. Real time also runs while the game is paused, speeded up or in the background.
  static double Real();
  static double Game();
  static float FrameTime();  // game seconds of this frame
  static float RealFrameTime();

  static int64_t UtcMilliseconds();  // since 1970
  static int ZoneMinutes();          // the device's offset from UTC

  static float Speed();  // of game time: 1, 1.8, 10
  static void SetSpeed(float speed);
  static void SetStanding(bool stands);  // in the background game time stands still, whatever its speed

  static void BeginFrame();  // called once a frame by the loop

  // From now on time stands still but for Step. For tests and for games without a window.
  static void UseManual(int64_t utcMilliseconds = 1'798'000'000'000, int zoneMinutes = 420);
  static void Step(double seconds);  // real seconds; game time follows at its speed
};
