#pragma once
// The shop for the points of a feature. It was made for the chess board, and now takes the arena's fame too. It opens
// with a JsonNode of the player's "point" and the "type_condition" of the offers. The opener reads `currentPoint` when
// it closes.

#include <string>
#include <vector>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/events/store/SuKienDataManager.h"

class KyCuocDoiThuongScene : public ScreenController {
 public:
  static constexpr const char *kChess = "20", *kFame = "27";  // values of "type_condition"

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
