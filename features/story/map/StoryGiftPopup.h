/*
 * Declares a popup that treats both gifts alike: each Box ties a kind of gift to its own set of
 * widgets, and the methods take the box they work on.
 */
#pragma once
// The two gift boxes of a point. Opens with a Ref<StoryPointItem>.

#include <array>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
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
    // The widgets are looked up by prefix, so "win" gives "winChest", "winGrid" and "winBtn"; the
    // layout must use the same names.
    Box(PointGift kind, const std::string& name);

    PointGift kind;
    Bound<Chest> chest;
    Bound<RewardRow> grid;
    Bound<Button> button;
    Bound<Object> received;
    Bound<Label> progress;
  };
  void ShowState(Box& box);
  void OnReciveGiftClicked(Box& box);

  Ref<StoryPointItem> point;
  Bound<Label> titleLb{"titleLb"};
  std::array<Box, 2> boxes = {{{PointGift::Win, "win"}, {PointGift::Perfect, "perfect"}}};
};
