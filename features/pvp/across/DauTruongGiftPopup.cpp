// What each rank of the season is given at its end.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "ui/offers/RewardTiers.h"

class DauTruongGiftPopup : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    const auto& season = DauTruongLienServerManager::Instance();
    tiers->Clear();
    tiers->Add("", season.giftForTop, season.myrank);
  }

 private:
  Bound<RewardTiers> tiers{"tiers"};
};

REGISTER_LAYOUT(DauTruongGiftPopup);
