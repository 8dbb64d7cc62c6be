#pragma once
// A fighter's panel: portrait, hit points, mana, marks, and where the layout has them the buttons that make it act.
// It follows its fighter by itself.

#include <memory>

#include "engine/Signal.h"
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
  void SetData(std::shared_ptr<SlotItem> fighter);      // none leaves it blank; without a look for that it is hidden
  virtual void SetHeroData(const BaseCharacter& hero);  // who it is, without a battle

  std::shared_ptr<SlotItem> item;
  Signal<bool> pressed;  // true for the skill

 protected:
  void OnCreate() override;
  void OnFrame(float seconds) override;
  virtual void ShowState(const SlotItem& fighter);

  Ref<Object> card;  // all of it, for motions
  Ref<VirtualHealthBar> hpSlider;

 private:
  void OnAttackBtnClicked();
  void OnSkillBtnClicked();
  void ShowSkill(bool isReady);

  Ref<Object> BlankBtn, attackMask, dieLb, stunObj, slientObj, skillBtnEffect;
  Ref<Button> attackBtn, skillBtn;
  Ref<ParticleView> skillSparks;
  Ref<Picture> avatar;
  Ref<Image> avatarBg, classSprite;
  Ref<UIStarGrid> starGrid;
  Ref<Label> hpLb, nameLb;
  Ref<ProgressBar> manaSlider;
  int shownHp = 0;
};
