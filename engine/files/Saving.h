#pragma once
// Small files that hold what the player would miss: login, choices, progress. What the disk refuses stays in memory,
// reads back from there, and is written when it works again. So nobody who saves has a failure to deal with; the
// program watches IsBehind, and tells the player. From any thread.

#include <optional>
#include <string>

class Saving {
 public:
  static void Write(const std::string& path, std::string bytes);  // only this user can read it
  static std::optional<std::string> Read(const std::string& path, size_t limit = 1 << 30);

  static bool IsBehind();  // something is only in memory
  static void Retry();
};
