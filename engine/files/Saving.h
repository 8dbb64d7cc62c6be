#pragma once
// Small files that hold what the player would miss: login, choices, progress. What the disk refuses stays in memory, is
// read back from there, and is written when the disk works again. A caller therefore has no failure to handle: the game
// watches IsBehind and tells the player. All of it may be called on any thread.
//
// A file that is there but can't be read, because it belongs to somebody else or the disk fails, is not written over in
// this run: the player may get it back.

#include <optional>
#include <string>

class Saving {
 public:
  static void Write(const std::string& path, std::string bytes);  // only this user can read it
  static std::optional<std::string> Read(const std::string& path, size_t limit = 1 << 30);

  static void Spare(const std::string& path);  // from now on it counts as such a file
  static bool IsSpared(const std::string& path);

  static bool IsBehind();   // something is only in memory, or was spared
  static bool HasSpared();  // so that the player doesn't see all that was saved
  static void Retry();
};
