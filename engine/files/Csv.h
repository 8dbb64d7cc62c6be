#pragma once
// Comma-separated rows, with any line ends between them. Cells in quotes may hold commas, doubled quotes and line
// ends; "\n" is a line break in any cell.

#include <string>
#include <string_view>
#include <vector>

std::vector<std::vector<std::string>> ParseCsv(std::string_view text);  // empty rows are left out
