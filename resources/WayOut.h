#pragma once
// Leaving the game for the start screen, and going on from there to the login.

#include <string>

class WayOut {
 public:
  // Logs the player out: deletes the stored token, and then does what ClearDataOnly does.
  static void ClearData();
  // Ends all screens, stores and the connection, and opens the start screen. The stored token stays.
  static void ClearDataOnly();
  // Opens the login screen, or the server list when the stored token is still valid.
  static void GotoLogin();

  // The reason for a forced logout, which the start screen shows once.
  static inline std::string kickMsg;
};
