#pragma once
// Picture, name and description of a reward.

#include "ui/tooltips/TooltipContent.h"

class Label;
class Picture;
class RecruitGiftItem;

class SimpleGiftTooltipContent : public TooltipContent {
 public:
  void Bind(Binder& b) override;
  void SetContent(const ScreenData& data) override;

 private:
  Ref<Label> lName, lDesc;
  Ref<RecruitGiftItem> recruitGiftItem;
  Ref<Picture> uitexture;
};
