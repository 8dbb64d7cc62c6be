#pragma once

#include <string>

// "1.254" or "42,75": with at most two decimals, and none that is 0 at the end.
std::string NumberText(double number);
