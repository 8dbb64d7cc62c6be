/*
 * Rounds to whole hundredths, then splits them: 1254.5 gives 125450, so "1.254" and ",50", which
 * is cut to "1.254,5".
 */
#include "core/NumberText.h"

#include <algorithm>
#include <cmath>

#include "core/DisplayTables.h"

std::string NumberText(double number) {
  // The limit of 2e9 keeps the whole part within an int.
  const int64_t hundredths = std::llround(std::min(std::abs(number), 2e9) * 100);
  // A number that rounds to zero gets no minus: -0.001 gives "0".
  std::string text = (number < 0 && hundredths > 0 ? "-" : "") + Grouped(static_cast<int>(hundredths / 100));
  if (hundredths % 100 == 0) return text;
  text += fmt::format(",{:02}", hundredths % 100);
  if (text.back() == '0') text.pop_back();
  return text;
}
