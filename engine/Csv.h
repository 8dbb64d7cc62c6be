#pragma once
// Comma-separated rows: cells in quotes may hold commas, doubled quotes and line ends; any line ends between rows.

#include <string>
#include <string_view>
#include <vector>

std::vector<std::vector<std::string>> ParseCsv(std::string_view text);  // empty rows are left out
