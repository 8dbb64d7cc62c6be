#pragma once
// Says once what is wrong with the game's data or a record of the server. The game goes on.

#include <fmt/format.h>

#include <string>

void ReportDataFault(std::string text);
template <class... Args>
void ReportDataFault(fmt::format_string<Args...> text, Args&&... args) {
  ReportDataFault(fmt::format(text, std::forward<Args>(args)...));
}

// An index from outside, kept between its bounds.
int CheckedIndex(int value, int lowest, int highest, const char* what);
