#pragma once
// A skill of the martial hall as a cell: its picture, its level, and a lock while the guild is too young for it.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class Picture;
struct SkillObject;

class GuildSkill : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const SkillObject& skill, bool isSelected = false);

  std::function<void()> callback;  // Called when the cell is pressed.

 private:
  void OnSelectSkill();

  Bound<Picture> texIcon{"texIcon"};
  Bound<Label> labelCurrentSkill{"labelCurrentSkill"}, labelLevelRequire{"labelLevelRequire"};
  Bound<Object> levelRequire{"levelRequire"}, selected{"selected"};
};
