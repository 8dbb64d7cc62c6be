/*
 * Finds the look and sound of a fighter's element by its number and resolves the row's colour name
 * through the theme.
 */
#include "combat/stage/Nature.h"

#include "combat/rules/fighters/SlotItem.h"
#include "engine/scene/Theme.h"
#include "model/heroes/BaseCharacter.h"

namespace {

// The element's number is the row's index, so the order matters.
constexpr Nature kNatures[] = {
    {"gold", "fx_spark", 300, {"sfx_slash1", ""}},  // for fighters without an element
    {"metal", "fx_spark_white", 200, {"sfx_slash1", ""}}, {"fire", "fx_flame", -500, {"sfx_slash1", ""}},
    {"water", "fx_drop", 1100, {"sfx_water1", ""}},       {"earth", "fx_stone", 1400, {"sfx_saint1", "sfx_slash1"}},
    {"plant", "fx_leaf", 160, {"sfx_slash1", ""}},
};

}  // namespace

const Nature& Nature::Of(const SlotItem& fighter) {
  // A negative number becomes huge in this cast and so falls back to row 0.
  const auto nature = static_cast<size_t>(fighter.info ? fighter.info->nature : 0);
  return kNatures[nature < std::size(kNatures) ? nature : 0];
}

Color Nature::Tint() const { return Theme::GetColor(color); }
