#pragma once
// A fighter's panel: portrait, hit points, mana, marks, and where the layout has them the buttons that make it act.
// It follows its fighter by itself.

#include <memory>
#include <string>

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Button;
class Image;
class Label;
class ParticleView;
class Picture;
class ProgressBar;
class SlotItem;
class UIStarGrid;
class VirtualHealthBar;

class HeroControl : public Component {
 public:
  void BindShared(Binder& b) override;
  // Without a fighter the panel is blank, or hidden if its layout has no blank look.
  void SetData(std::shared_ptr<SlotItem> fighter);
  virtual void SetHeroData(const BaseCharacter& hero);  // Shows a hero who is not in a battle yet.

  static std::string GetHeroControlImgPath(const BaseCharacter& hero);  // The file of the portrait.

  std::shared_ptr<SlotItem> item;
  Signal<bool> pressed;  // The argument is true for the skill button.

 protected:
  void OnCreate() override;
  void OnFrame(float seconds) override;
  virtual void ShowState(const SlotItem& fighter);

  Bound<Object> card{"card"};  // the whole panel, which tweens move
  Bound<VirtualHealthBar> hpSlider{"hpSlider"};

 private:
  void OnAttackBtnClicked();
  void OnSkillBtnClicked();
  void ShowSkill(bool isReady);

  Bound<Object> BlankBtn{"BlankBtn", kIfThere}, attackMask{"attackMask"}, dieLb{"dieLb"}, stunObj{"stunObj"};
  Bound<Object> slientObj{"slientObj"}, skillBtnEffect{"skillBtnEffect", kIfThere};
  Bound<Button> attackBtn{"AttackBtn", kIfThere}, skillBtn{"SkillBtn", kIfThere};
  Bound<ParticleView> skillSparks{"skillSparks", kIfThere};
  Bound<Picture> avatar{"avatar"};
  Bound<Image> avatarBg{"avatarBg"}, classSprite{"classSprite"};
  Bound<UIStarGrid> starGrid{"starGrid"};
  Bound<Label> hpLb{"hpLb", kIfThere}, nameLb{"bossName", kIfThere};
  Bound<ProgressBar> manaSlider{"manaSlider"};
  int shownHp = 0;
};
