#pragma once
// The round emblem of a hero's skill, in the colour and with the mark of its kind.   <SkillIcon id="skillIcon"/>

#include "engine/scene/Component.h"

class Image;

class SkillIcon : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(int skillType);

 private:
  Ref<Image> round, mark;
};
