#pragma once
// The requests that make a hero stronger. Each first checks what it can and tells the player what is missing. `done`
// is called only when the server has agreed, after the hero has changed and CharacterUtil::changed has been sent.

#include <functional>
#include <optional>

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

  // A cultivation is paid at once, and changes the hero only when its outcome is saved. Until then the outcome waits
  // here, also while the screen is closed. The server keeps only the latest one, so the player is asked before the
  // cultivation of another hero takes its place.
  struct Outcome {
    int uCharID;
    std::optional<MainStats> change;  // None if the answer was lost. It can be saved all the same.
  };
  const Outcome* OutcomeFor(const BaseCharacter& hero) const;
  void Cultivate(const HeroPtr& hero, int times, bool withGold, std::function<void()> done);
  void SaveCultivation(const HeroPtr& hero, Done done);
  void DropCultivation() { outcome.reset(); }

 private:
  void SendCultivation(const HeroPtr& hero, int times, bool withGold, std::function<void()> done);

  std::optional<Outcome> outcome;
};
