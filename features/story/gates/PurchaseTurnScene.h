#pragma once
// Asks how many more plays to buy for a gate, and buys them. Opens with a PurchaseTurnSceneData.

#include <memory>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class CountSlider;
class GateItem;
class Label;
class PriceButton;

struct PurchaseTurnSceneData {
  std::shared_ptr<GateItem> gate;
  int maxRange = 0;  // How many plays may still be bought today.
};

class PurchaseTurnScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnChangeSlider(int numbTurn);
  void ClickBtnBuy();

  std::shared_ptr<GateItem> gate;
  Bound<Label> gateName{"gateName"}, lbTurn{"lbTurn"}, lbNotify{"lbNotify"};
  Bound<CountSlider> slider{"slider"};
  Bound<PriceButton> buyBtn{"buyBtn"};
};
