#pragma once
// A gate as a row: its commander, its stars, what it costs and drops, and what can be done there.

#include <array>
#include <functional>
#include <memory>

#include "engine/scene/Bound.h"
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
  Bound<Button> portraitBtn{"portraitBtn"};

 private:
  void OnClicked();
  void OnClearClicked();
  void ShowButtons();

  std::shared_ptr<GateItem> item;
  Bound<Button> gateBtn{"BgSprite"};
  Bound<Label> nameLb{"nameLb"}, countLb{"countLb"}, valueLb{"valueLb"}, numberLb{"numberLb"};
  Bound<UIStarGrid> starGrid{"starGrid"};
  BoundRow<GiftItemGrid, 2> gifts{"gift{}"};
  Bound<Image> avaTop{"avaTop"};
  Bound<Picture> avatarIcon{"avatarIcon"};
  Bound<Object> actions{"actions"}, fightBtn{"fightBtn"}, clearBtn{"clearBtn"}, buyBtn{"buyBtn"}, PassBtn{"PassBtn"};
  Bound<Object> lock{"lock"}, fightSide{"fightSide"};
};
