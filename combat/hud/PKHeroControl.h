#pragma once
// Panels of fighters that nobody steers, and the banner of their side.

#include <functional>
#include <string_view>

#include "combat/hud/HeroControl.h"

class SHUDText;

class PKHeroControl : public HeroControl {
 public:
  void Bind(Binder& b) override;
  void SetHeroData(const BaseCharacter& hero) override;
  void AniAttack(float rise, std::function<void()> callback);  // it is this one's turn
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

// A boss's wide panel, without numbers of its own.
class BossControl : public PKHeroControl {
 public:
  void Bind(Binder& b) override;

 protected:
  void ShowState(const SlotItem& fighter) override;

 private:
  Ref<Label> hpPercentLb;
};

class PKTeamInfo : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(std::string_view name, std::string_view teamForce);

 private:
  Ref<Label> nameLb, chienlucLb;
  Ref<Object> forceIcon;
};
