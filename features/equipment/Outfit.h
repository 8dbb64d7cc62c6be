#pragma once
// Compares the pieces that a hero could wear at one place, by what all five pieces add together: their stats, gems,
// amulets and legend attributes, and the sets of amulets and of stars.

#include <compare>

#include "model/heroes/CharacterAttribute.h"
#include "model/items/EquipmentHelper.h"

class Outfit {
 public:
  // Speed adds no force, so it decides between outfits of equal force.
  struct Worth {
    int force = 0, speed = 0;
    auto operator<=>(const Worth&) const = default;
  };

  explicit Outfit(int teamSlot);
  // What the outfit would be worth with this piece instead of the one that is worn at `pos`.
  Worth With(EquipPos pos, const EquipmentHelper::Equip& piece) const;

 private:
  EquipmentHelper::Worn worn;
  CharacterAttribute own;  // The hero's stats without equipment. Percentages are taken of these.
};
