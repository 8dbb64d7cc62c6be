#pragma once
// The base of the five screens on which a hero is made stronger. Each opens with a HeroPtr, or without data for the
// player's first hero. The base calls Show whenever the hero, the other heroes or the bag have changed.

#include <functional>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/heroes/Growth.h"
#include "ui/growth/StatList.h"

class HeroStand;
class ListCharacters;

class TrainingScreen : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 protected:
  void Choose(const HeroPtr& chosen);
  virtual void OnChosen() {}  // Called when another hero has been chosen, before Show.
  virtual void Show() = 0;
  // A copy of the hero as it would be after the step, with its force and with what the team adds.
  BaseCharacter Preview(const std::function<void(BaseCharacter&)>& step) const;
  // A callback for TrainingService that opens the popup "LevelUpInfo".
  std::function<void(const BaseCharacter& before)> ShowingTheChange();

  HeroPtr hero;  // It is never null while Show runs.
  Bound<HeroStand> stand{"stand"};

 private:
  void Start(HeroPtr given);
  void Follow();
  void Refresh();

  Bound<Object> body{"body"};
  Bound<ListCharacters> listChars{"listChars", kIfThere};
};

// The four main stats before and after a step, as rows for a StatList.
std::vector<StatChange> StatChanges(const MainStats& before, const MainStats& after);
