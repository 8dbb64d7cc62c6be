#pragma once
// Lets the player choose whom a skill revives, for one revive of the skill after the other.

#include "combat/rules/Battle.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;
class Picture;

// A fallen hero to choose. It lies over that hero's panel, which is dark meanwhile.
class SkillSelectControl : public Component {
 public:
  void Show(SlotItem& fallen);
  void SetSelected(bool isSelected);

  SlotItem* fighter = nullptr;
  Bound<Widget> btn{"btn"};

 protected:
  void OnCreate() override;

 private:
  Bound<Image> avatarBg{"avatarBg"};
  Bound<Picture> avatar{"avatar"};
  Bound<Object> checkSprite{"checkSprite"}, arrowSprite{"arrowSprite"};
};

class SkillSelectUI : public Component {
 public:
  using Choice = ByPlace<TeamItem::Fighters>;

  void Show(Casting casting, const std::function<const Object&(const SlotItem&)>& panelOf,
            std::function<void(Choice)> finished);
  void Hide();
  bool IsShown() const;

 private:
  void ShowUIForNextSkill();
  void OnSlotClicked(SkillSelectControl& control);
  void Finish();
  size_t NumberToChoose() const;

  Bound<Object> controlGrid{"controlGrid"};
  Bound<Label> titleLb{"titleLb"};
  Casting skills;
  Choice slotSelected;  // The last entry is being chosen.
  std::function<void(Choice)> OnFinished;
};
