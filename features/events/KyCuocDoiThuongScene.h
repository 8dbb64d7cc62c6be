#pragma once
// Spends the points of a feature on what the server offers for them. Opens with a JsonNode of the player's "point" and
// the exchange's "type_condition"; the opener reads `currentPoint` when it closes.

#include <string>
#include <vector>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/events/store/SuKienDataManager.h"

class KyCuocDoiThuongScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

  int currentPoint = 0;

 private:
  void GetGiftList();
  void DisplayEvent();
  void OnAcceptGift(size_t index);

  std::string typeCondition;
  PointExchange exchange;
  bool isLoaded = false;
  Bound<PointShop> shop{"shop"};
  Bound<Label> titleLb{"titleLb"};
};
