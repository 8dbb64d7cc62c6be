/*
 * Declares tooltip content that receives its data through SetContent and holds references, bound
 * by name, to the parts it has to fill.
 */
#pragma once
// Picture, name and description of a reward.

#include "engine/scene/Bound.h"
#include "ui/tooltips/TooltipContent.h"

class Label;
class Picture;
class RecruitGiftItem;

class SimpleGiftTooltipContent : public TooltipContent {
 public:
  void SetContent(const ScreenData& data) override;

 private:
  Bound<Label> lName{"lName"}, lDesc{"lDesc"};
  Bound<RecruitGiftItem> recruitGiftItem{"recruitGiftItem"};
  Bound<Picture> uitexture{"uitexture"};
};
