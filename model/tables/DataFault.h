#pragma once
// Says once what is wrong with the game's data or a record of the server. The game goes on.

#include <fmt/format.h>

#include <string>

void ReportDataFault(std::string text);
template <class... Args>
void ReportDataFault(fmt::format_string<Args...> text, Args&&... args) {
  ReportDataFault(fmt::format(text, std::forward<Args>(args)...));
}

// Clamps a number from a data file or a reply to its bounds, and reports it when it lay outside them.
int CheckedIndex(int value, int lowest, int highest, const char* what);
