#pragma once
// The panel of a fighter in a replay. It has no buttons, and shows the fighter's speed and the damage that it takes.

#include <functional>

#include "combat/hud/HeroControl.h"
#include "engine/scene/Bound.h"

class SHUDText;

class PKHeroControl : public HeroControl {
 public:
  void SetHeroData(const BaseCharacter& hero) override;
  void AniAttack(float rise, std::function<void()> callback);  // Bobs the panel before its fighter acts.
  void ShowNumber(int number, bool isHeal);

 protected:
  void ShowState(const SlotItem& fighter) override;

 private:
  void UpdateSpeedLabel(int speed);

  Bound<Label> tocLb{"tocLb", kIfThere};
  Bound<Object> onTurn{"onTurn"};
  Bound<SHUDText> damHub{"damHub", kIfThere};
  int shownSpeed = -1;
};
