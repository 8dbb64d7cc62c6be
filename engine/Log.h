#pragma once
// Console lines for developers. Never a token, a password, a URL with a query, or the body of a reply.

#include <fmt/format.h>

#include <string_view>

enum class LogLevel { Info, Warning, Error };

void WriteLog(LogLevel level, std::string_view line);  // from any thread
void WriteLogTo(int descriptor);  // in place of the standard error output, when that has to be silent for a while

template <class... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
  WriteLog(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
  WriteLog(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
  WriteLog(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

// Tests count what was logged: each line goes there as well while one is set.
using LogListener = void (*)(LogLevel, std::string_view);
void SetLogListener(LogListener listener);
