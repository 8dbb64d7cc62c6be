#pragma once
// The two gift boxes of a point. Opens with a Ref<StoryPointItem>.

#include <array>

#include "core/ScreenController.h"
#include "features/story/StoryService.h"

class Button;
class Chest;
class Label;
class RewardRow;

class StoryGiftPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  struct Box {
    PointGift kind;
    Ref<Chest> chest;
    Ref<RewardRow> grid;
    Ref<Button> button;
    Ref<Object> received;
    Ref<Label> progress;
  };
  void ShowState(Box& box);
  void OnReciveGiftClicked(Box& box);

  Ref<StoryPointItem> point;
  Ref<Label> titleLb;
  std::array<Box, 2> boxes = {{{PointGift::Win}, {PointGift::Perfect}}};
};
