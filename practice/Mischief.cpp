#include "practice/Mischief.h"

#include <algorithm>
#include <utility>

Mischief::Trick Mischief::Next(std::string_view on) {
  const auto trick = std::ranges::find_if(tricks, [&](const Trick& planned) {
    const bool ofArchives = planned.kind == Kind::BreakDownload || planned.kind == Kind::DamageArchive;
    return planned.on.empty() ? ofArchives == on.starts_with("/archive/") : on == planned.on;
  });
  if (trick == tricks.end()) return {};
  const Trick found = *trick;
  if (trick->times > 0 && --trick->times == 0) tricks.erase(trick);
  return found;
}

Mischief::Kind Mischief::KindOf(std::string_view name) {
  static constexpr std::pair<std::string_view, Kind> names[] = {
      {"drop", Kind::DropLine},       {"silent", Kind::StaySilent},    {"late", Kind::AnswerLate},
      {"twice", Kind::AnswerTwice},   {"nonsense", Kind::Nonsense},    {"refuse", Kind::Refuse},
      {"break", Kind::BreakDownload}, {"damage", Kind::DamageArchive},
  };
  const auto row = std::ranges::find(names, name, [](const auto& entry) { return entry.first; });
  return row == std::end(names) ? Kind::None : row->second;
}
