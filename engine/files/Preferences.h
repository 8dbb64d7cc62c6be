#pragma once
// What the player chose on this device: small values by name, kept in one file of the data folder.

#include <string>
#include <string_view>

class Preferences {
 public:
  static bool Has(std::string_view key);
  static int GetInt(std::string_view key, int missing = 0);
  static float GetFloat(std::string_view key, float missing = 0);
  static std::string GetText(std::string_view key, std::string_view missing = {});

  // Written in the background soon after.
  static void SetInt(std::string_view key, int value);
  static void SetFloat(std::string_view key, float value);
  static void SetText(std::string_view key, std::string_view value);
  static void Remove(std::string_view key);

  static void Save();  // returns when the file holds everything: before the game is paused or ends
};

// The login token and its like: a file that only this user can read.
class ProtectedStorage {
 public:
  static std::string Get(std::string_view key);  // no text when there is none
  static void Set(std::string_view key, std::string_view value);
  static void Delete(std::string_view key);
};
