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
