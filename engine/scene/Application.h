#pragma once
// The program around the world: opens the window, brings the game's own files in, and runs the frames.

#include <functional>
#include <memory>
#include <string>

#include "engine/Signal.h"
#include "engine/scene/Window.h"

class Application {
 public:
  static constexpr const char* kVersion = "1.0.0";

  // Opens the window and loads theme, atlases, fonts and layouts. Throws std::runtime_error when there is no window.
  // The pictures that `namePictures` loads are unpacked while the window opens, which takes longer than they do.
  static void Open(const Window::Options& options, const std::function<void()>& namePictures = {});
  static void Close();

  static int Run();     // frames until somebody quits; returns the exit code
  static void Frame();  // one: input, world, picture
  // Without input the game rests: it draws only every second frame, later every third, and without a graphics card in
  // the end every sixth. Input and short tweens keep it awake. Any other motion that the player watches has to call
  // this.
  static void KeepAwake(double seconds = 1);
  static void Quit(int exitCode = 0);
  static bool IsQuitting();

  static Window& GetWindow();
  static bool HasWindow();
  static void OpenUrl(const std::string& url);  // in the browser; only http and https
  static bool IsPhone() { return false; }
  // Sets how much freed memory the process keeps for reuse. Call it first in a program.
  static void SetUpMemory();
  // Gives freed memory back to the system, which takes some milliseconds.
  static void ReturnMemory();

  static Signal<> quitting;
  // True when the game goes to the background (a window is minimised), false when it is back. Meanwhile nothing is
  // drawn or heard and game time stands, while real time, the connection and its answers go on.
  static Signal<bool> paused;
};
