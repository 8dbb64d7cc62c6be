#pragma once
// A point on the chart: its name, its stars, its gift box, and the cloud that hides it until the player comes near.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;
class Label;
class StoryPointItem;

class MapPointItem : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData(StoryPointItem& point, int index);
  void SetKnown(bool isKnown, bool atOnce);
  void MoveTo(Vec2 place, Vec2 giftBeside);
  void OnPointClicked();

  std::function<void(StoryPointItem&)> pointClicked, giftClicked;

 protected:
  void OnStart() override;

 private:
  void UpdateGiftStatus();
  void OnGiftPointClicked();

  Ref<StoryPointItem> item;
  Bound<Button> giftBtn{"giftBtn"}, pointBtn{"pointBtn"};
  Bound<Label> nameLb{"nameLb"}, starLb{"starLb"}, lockLb{"LockLb"};
  Bound<Object> signs{"signs"}, lock{"lock"}, gift{"gift"}, fxObj{"fxObj"}, cloud{"cloud"}, drift{"drift"};
};
