#pragma once
// Asks how often to sweep a gate of the story, and sweeps it. Opens with a std::shared_ptr<GateItem>.

#include <memory>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class CountSlider;
class GateItem;
class Label;
class PriceButton;
class RewardRow;

class StoryScanPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void ShowPlays();
  void OnSliderChanged(int times);
  void OnScanBtnClicked();

  std::shared_ptr<GateItem> item;
  int maxScan = 0;  // how often the gate can be swept
  Bound<Label> nameLb{"nameLb"}, numLb{"numLb"}, thelucLb{"thelucLb"}, freeLb{"freeLb"};
  Bound<CountSlider> slider{"slider"};
  Bound<RewardRow> drops{"drops"};
  Bound<Button> doneBtn{"doneBtn"};
  Bound<PriceButton> buyBtn{"buyBtn"};
};
