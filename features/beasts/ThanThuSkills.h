/*
 * Keeps its own copy of the skill, so the caller's data may go after SetData. The owner must set
 * choose before the button can be pressed, because an empty std::function throws when it is
 * called.
 */
#pragma once
// A skill as a card: locked, to be chosen, or chosen.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/player/GodPet.h"

class ItemFrame;
class Label;
class ScrollingText;

class ThanThuSkills : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const SkillsItemThanThu& data, int star, bool isOwned);

  std::function<void(int skillId)> choose;

 private:
  void OnClick();

  SkillsItemThanThu item;
  Bound<ItemFrame> textureSkill{"textureSkill"};
  Bound<Label> nameLb{"nameLb"}, unLockLb{"unLockLb"};
  Bound<ScrollingText> descLb{"descLb"};
  Bound<Object> useLb{"useLb"}, chooseBtn{"chooseBtn"}, LockObj{"LockObj"}, HighLight{"HighLight"};
};
