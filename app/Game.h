#pragma once
// The whole game, put together: the practice server if there is no operator, the window, the screens and the frame
// loop.

#include <string>

#include "engine/scene/Window.h"

class Game {
 public:
  struct Options {
    Window::Options window;
    std::string robot;  // a script to play
    std::string scene;  // in place of the home screen
    std::string first;  // in place of the start screen
    std::string as;     // enters as this player of the practice server, and opens `first` or the home screen
  };
  static int Play(const Options& options);
};
