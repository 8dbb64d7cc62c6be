#pragma once
// A fighter's attributes: a value for each, and whether an effect holds it where it is.

#include <array>
#include <cstddef>

#include "model/heroes/SkillItem.h"

class HeroAttr {
 public:
  float operator[](SkillAttr key) const { return attr[Place(key)]; }
  // Sets the value. A frozen attribute stays frozen.
  void AddAttr(SkillAttr key, float value) { attr[Place(key)] = value; }
  bool Freeze(SkillAttr key) const { return freeze[Place(key)]; }
  void SetFreeze(SkillAttr key, bool value) { freeze[Place(key)] = value; }

  // Copies the values of another table and unfreezes all attributes.
  void LoadHeroAttr(const HeroAttr& other) {
    attr = other.attr;
    freeze = {};
  }

 private:
  static constexpr size_t kCount = static_cast<size_t>(SkillAttr::All) + 1;
  static size_t Place(SkillAttr key) { return static_cast<size_t>(key) < kCount ? static_cast<size_t>(key) : 0; }

  std::array<float, kCount> attr{};
  std::array<bool, kCount> freeze{};
};
