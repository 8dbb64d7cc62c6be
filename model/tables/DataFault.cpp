/*
 * Logs each distinct fault text once per player by remembering those already told, and brings
 * numbers back into their bounds.
 */
#include "model/tables/DataFault.h"

#include <set>

#include "core/PerPlayer.h"
#include "engine/Log.h"

namespace {
struct Told : PerPlayer<Told> {
  std::set<std::string> faults;
};
}  // namespace

void ReportDataFault(std::string text) {
  const auto [fault, isNew] = Told::Instance().faults.insert(std::move(text));
  if (isNew) LogWarning("Game data: {}", *fault);
}

int CheckedIndex(int value, int lowest, int highest, const char* what) {
  if (value < lowest || value > highest)
    ReportDataFault("{} {} is not between {} and {}", what, value, lowest, highest);
  // `lowest` must not exceed `highest`, as std::clamp requires; 7 within 0 and 3 becomes 3.
  return std::clamp(value, lowest, highest);
}
