#pragma once
// The round emblem of a hero's skill, in the colour and with the mark of its kind.   <SkillIcon id="skillIcon"/>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;

class SkillIcon : public Component {
 public:
  void Show(int skillType);

 private:
  Bound<Image> round{"round"}, mark{"mark"};
};
