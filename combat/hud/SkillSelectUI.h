#pragma once
// Lets the player choose whom a skill revives, for one revive of the skill after the other.

#include "combat/rules/Battle.h"
#include "engine/scene/Component.h"

class Image;
class Label;
class Picture;

// A fallen hero to choose. It lies over that hero's panel, which is dark meanwhile.
class SkillSelectControl : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(SlotItem& fallen);
  void SetSelected(bool isSelected);

  SlotItem* fighter = nullptr;
  Ref<Widget> btn;

 protected:
  void OnCreate() override;

 private:
  Ref<Image> avatarBg;
  Ref<Picture> avatar;
  Ref<Object> checkSprite, arrowSprite;
};

class SkillSelectUI : public Component {
 public:
  using Choice = ByPlace<TeamItem::Fighters>;

  void Bind(Binder& b) override;
  void Show(Casting casting, const std::function<const Object&(const SlotItem&)>& panelOf,
            std::function<void(Choice)> finished);
  void Hide();
  bool IsShown() const;

 private:
  void ShowUIForNextSkill();
  void OnSlotClicked(SkillSelectControl& control);
  void Finish();
  size_t NumberToChoose() const;

  Ref<Object> controlGrid;
  Ref<Label> titleLb;
  Casting skills;
  Choice slotSelected;  // The last entry is being chosen.
  std::function<void(Choice)> OnFinished;
};
