#pragma once
// The data with which the popup "LevelUpInfo" opens.

#include <memory>

class BaseCharacter;

struct HeroChange {
  std::shared_ptr<const BaseCharacter> character;      // A copy of the hero as it was.
  std::shared_ptr<const BaseCharacter> new_character;  // The hero itself, so that later answers reach the popup.
};
