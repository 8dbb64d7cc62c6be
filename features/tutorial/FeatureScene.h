#pragma once
// Celebrates one feature that has opened; closing it starts its tutorial. Opens with a FeatureItem, or with a list of
// them, which are then shown one after the other, and the last one is taught.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/tutorial/FeatureItem.h"

class Button;
class Label;
class Picture;

class FeatureScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;
  void OnKeyBack() override { OnCloseClicked(); }

 private:
  void ShowData();
  void OnCloseClicked();

  std::vector<FeatureItem> items;  // The first one is shown, the others wait.
  Bound<Label> nameLb{"nameLb"}, aboutLb{"aboutLb"};
  Bound<Button> closeBtn{"closeBtn"};
  Bound<Picture> iconTexture{"iconTexture"};
};
