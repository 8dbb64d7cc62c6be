#pragma once
// The requests that make a hero stronger. Each first checks what it can and tells the player what is missing. `done`
// is called only when the server has agreed, after the hero has changed and CharacterUtil::changed has been sent.

#include <functional>

#include "core/PerPlayer.h"
#include "model/heroes/Growth.h"

class TrainingService : public PerPlayer<TrainingService> {
 public:
  using Done = std::function<void(const BaseCharacter& before)>;

  // The heroes in `food` are used up and give their experience.
  void UpLevel(const HeroPtr& hero, const std::vector<HeroPtr>& food, Done done);
  void UpStar(const HeroPtr& hero, Done done);
  void BreakThrough(const HeroPtr& hero, Done done);
  // A try can fail, and costs its books all the same.
  void UpSkill(const HeroPtr& hero, std::function<void(bool succeeded)> tried);

  // A cultivation is paid at once, and changes the hero only when it is saved.
  void Cultivate(const HeroPtr& hero, int times, bool withGold, std::function<void(const MainStats&)> previewed);
  void SaveCultivation(const HeroPtr& hero, const MainStats& change, Done done);
};
