#pragma once
// Compares what a hero could wear, by what all five pieces add together: their stats, gems, amulets and legend
// attributes, and the sets of amulets and of stars.

#include <compare>
#include <vector>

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
  // The hero's stats with this piece instead of the one that is worn at `pos`.
  CharacterAttribute StatsWith(EquipPos pos, const EquipmentHelper::Equip& piece) const;
  // The five pieces that are worth most together, from those worn here and those in the bag. What is worn stays where
  // nothing beats it.
  EquipmentHelper::Worn Best() const;

 private:
  EquipmentHelper::Worn Changed(EquipPos pos, const EquipmentHelper::Equip& piece) const;
  CharacterAttribute AddedBy(const EquipmentHelper::Worn& pieces) const;
  Worth Of(const EquipmentHelper::Worn& pieces) const;
  std::vector<EquipmentHelper::Worn> MatchingPieces() const;

  EquipmentHelper::Worn worn;
  CharacterAttribute own;      // The hero's stats without equipment. Percentages are taken of these.
  CharacterAttribute current;  // and with all that adds to them now
};
