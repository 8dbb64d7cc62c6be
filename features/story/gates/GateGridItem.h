#pragma once
// A gate as a row: its commander, its stars, what it costs and drops, and what can be done there.

#include <array>
#include <functional>
#include <memory>

#include "engine/scene/Component.h"

class Button;
class GateItem;
class GiftItemGrid;
class Image;
class Label;
class Picture;
class UIStarGrid;

class GateGridItem : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData(const std::shared_ptr<GateItem>& gate);
  void SetNumber(int index);   // Names the row "Item2" and its button "GateBtn2", for the guide.
  void LayoutSelectSupport();  // Hides the buttons and the plays left.

  std::function<void(const std::shared_ptr<GateItem>&)> OnGateGridClicked, OnClearGateGridClicked;

 private:
  void OnClicked();
  void OnClearClicked();
  void ShowButtons();

  std::shared_ptr<GateItem> item;
  Ref<Button> gateBtn;
  Ref<Label> nameLb, countLb, valueLb, numberLb;
  Ref<UIStarGrid> starGrid;
  std::array<Ref<GiftItemGrid>, 2> gifts;
  Ref<Image> avaTop;
  Ref<Picture> avatarIcon;
  Ref<Object> actions, fightBtn, clearBtn, buyBtn, PassBtn, lock;
};
