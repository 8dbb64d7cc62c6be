#pragma once
// Out of the game to the start screen, and from there to the login.

#include <string>

class WayOut {
 public:
  static void ClearData();  // the player logs out
  static void KichOut();    // nothing of the player remains but the token, and the start screen opens
  static void GotoLogin();  // or past it, with a token that still holds

  static inline std::string kickMsg;  // waits for the start screen
};
