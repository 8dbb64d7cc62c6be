#include "engine/Log.h"

#include <unistd.h>

#include <cstdio>
#include <mutex>

namespace {
std::mutex lineLock;
LogListener listener = nullptr;
int output = STDERR_FILENO;
}  // namespace

void WriteLog(LogLevel level, std::string_view line) {
  static constexpr const char* marks[] = {"", "warning: ", "error: "};
  std::string text = fmt::format("{}{}\n", marks[static_cast<int>(level)], line);
  // Words of a server must not command the terminal.
  const auto isCommand = [](unsigned char c) { return (c < ' ' && c != '\n' && c != '\t') || c == 127; };
  std::ranges::replace_if(text, isCommand, '?');
  const std::lock_guard lock(lineLock);
  // Not fmt::print, which throws when the log lies on a full disk.
  dprintf(output, "%s", text.c_str());
  if (listener) listener(level, line);
}

void WriteLogTo(int descriptor) {
  const std::lock_guard lock(lineLock);
  output = descriptor;
}

void SetLogListener(LogListener newListener) {
  const std::lock_guard lock(lineLock);
  listener = newListener;
}
