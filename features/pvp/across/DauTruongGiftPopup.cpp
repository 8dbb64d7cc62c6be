// What each rank of the season is given at its end.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "ui/offers/RewardTiers.h"

class DauTruongGiftPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    tiers->Clear();
    tiers->Add("", ParseList<GiftLeagueItem>(data.Json()["lists"]), DauTruongLienServerManager::Instance().myrank);
  }

 private:
  Bound<RewardTiers> tiers{"tiers"};
};

REGISTER_LAYOUT(DauTruongGiftPopup);
