#pragma once
// The panel of a fighter in a replay. It has no buttons, and shows the fighter's speed and the damage that it takes.

#include <functional>

#include "combat/hud/HeroControl.h"

class SHUDText;

class PKHeroControl : public HeroControl {
 public:
  void Bind(Binder& b) override;
  void SetHeroData(const BaseCharacter& hero) override;
  void AniAttack(float rise, std::function<void()> callback);  // Bobs the panel before its fighter acts.
  void ShowNumber(int number, bool isHeal);

 protected:
  void ShowState(const SlotItem& fighter) override;

 private:
  void UpdateSpeedLabel(int speed);

  Ref<Label> tocLb;
  Ref<Object> onTurn;
  Ref<SHUDText> damHub;
  int shownSpeed = -1;
};
