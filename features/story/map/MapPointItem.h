#pragma once
// A point on the chart: its name, its stars, its gift box, and the cloud that hides it until the player comes near.

#include <functional>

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
  Ref<Button> giftBtn, pointBtn;
  Ref<Label> nameLb, starLb, lockLb;
  Ref<Object> signs, lock, gift, fxObj, cloud, drift;
};
