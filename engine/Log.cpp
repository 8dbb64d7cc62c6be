#include "engine/Log.h"

#include <cstdio>
#include <mutex>

namespace {
std::mutex lineLock;
LogListener listener = nullptr;
}  // namespace

void WriteLog(LogLevel level, std::string_view line) {
  static constexpr const char* marks[] = {"", "warning: ", "error: "};
  const std::lock_guard lock(lineLock);
  fmt::print(stderr, "{}{}\n", marks[static_cast<int>(level)], line);
  if (listener) listener(level, line);
}

void SetLogListener(LogListener newListener) {
  const std::lock_guard lock(lineLock);
  listener = newListener;
}
