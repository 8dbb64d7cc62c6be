/*
 * Ties each kind of points to its name in layouts and texts and to its sprite, through one table
 * that the lookups and ReadPoints share. PointsChip takes its icon from there and counts to its
 * amount.
 */
#include "ui/offers/Points.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(PointsChip);

namespace {

struct Look {
  std::string_view name, sprite;
};
// The order must be that of the enum, since LookOf uses the value as an index and ReadPoints turns
// the index back: "boss" at 2 is Points::Boss.
constexpr Look kLooks[] = {{"fame", "cur_fame"},   {"arena", "cur_arena"}, {"boss", "cur_boss"},
                           {"guild", "cur_guild"}, {"event", "cur_event"}, {"martial", "cur_martial"},
                           {"elite", "cur_elite"}};

const Look& LookOf(Points kind) { return kLooks[static_cast<size_t>(kind)]; }

}  // namespace

std::string_view PointsSprite(Points kind) { return LookOf(kind).sprite; }

std::string PointsName(Points kind) { return Text(fmt::format("points_{}", LookOf(kind).name)); }

// A missing kind means "event" without complaint; an unknown one is reported first.
Points ReadPoints(const Element& element) {
  const std::string name = element.Text("kind", "event");
  const auto look = std::ranges::find(kLooks, name, &Look::name);
  if (look != std::end(kLooks)) return static_cast<Points>(look - std::begin(kLooks));
  element.Error(fmt::format("there are no points of the kind '{}'", name));
  return Points::Event;
}

void PointsChip::SetKind(Points kind) { icon->SetSprite(PointsSprite(kind)); }

void PointsChip::Show(int points) { CountTo(*amount, points); }
