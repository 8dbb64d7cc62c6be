#pragma once
// How far the player is on the way to the next VIP level.

#include <memory>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class ProgressBar;
struct ShopItemObject;

class VipContain : public Component {
 public:
  void Layout(const std::vector<std::shared_ptr<ShopItemObject>>& levels);  // from the lowest
  void Layout(int point, int maxPoint);  // VIP points: those the player has, those the next level requires
  void LayoutMaxVip(int point);          // there is no next level

 private:
  Bound<Label> labelVipCurrent{"labelVipCurrent"}, labelVipNext{"labelVipNext"}, labelContain{"labelContain"};
  Bound<Label> labelVipPoint{"labelVipPoint"};
  Bound<ProgressBar> progress{"progress"};
};
