// The gallery's page of what belongs to bag, equipment and beasts, and is opened by no way of the game.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"
#include "features/beasts/BeastService.h"
#include "features/equipment/EquipSceneEnterData.h"
#include "features/equipment/EquipService.h"
#include "features/equipment/widgets/GemInfo.h"
#include "features/inventory/bag/BagItemDetail.h"
#include "features/inventory/bag/BagService.h"
#include "model/items/GemItem.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"

namespace {

// Its buttons carry the names of the features they open, so a new button in the layout needs no
// new code here.
class GalleryBag : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("Open", [](Widget& button) { OpenFeature(button.GetObject().name); });
  }

  // The panel shows the first gem of the bag.
  void OnSet(const ScreenData&) override {
    // Picks the gems out of the bag at the moment the screen is set.
    const auto gems = BaseUser::Instance().bag.ConvertType<GemItem>();
    // Without gems the panel is hidden and gets no data, since front() of an empty list is
    // undefined.
    gemPanel->GetObject().SetActive(!gems.empty());
    gemPanel->mergeCallback = [](const auto& gem) { EquipService::Instance().RequestComposeGems(*gem, nullptr); };
    // Ignores the gem that was tapped and opens the equipment screen at its gem part.
    gemPanel->khamCallback = [](const auto&) {
      OpenFeature("Equipment", EquipSceneEnterData{.Type = EquipSceneEnterType::GemUI});
    };
    if (!gems.empty()) gemPanel->SetData(gems.front());
  }

 private:
  Bound<GemInfo> gemPanel{"gemPanel"};
};
REGISTER_LAYOUT(GalleryBag);

// Shows the last thing of the bag.
class GalleryItemDetail : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    const auto& things = BaseUser::Instance().bag.items;
    // The same rule as for the gems: back() needs at least one thing, so an empty bag hides the
    // panel.
    detail->GetObject().SetActive(!things.empty());
    // Item and count come from the panel; the sale itself is left to the BagService.
    detail->sellCallback = [](const auto& item, int count) { BagService::Instance().Sell(item, count); };
    if (!things.empty()) detail->SetData(things.back());
  }

 private:
  Bound<BagItemDetail> detail{"detail"};
};
REGISTER_LAYOUT(GalleryItemDetail);

class GalleryBeastGrid : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    // The callback is empty because this class does nothing of its own when the beasts have
    // arrived.
    BeastService::Instance().Load([] {});
  }
};
REGISTER_LAYOUT(GalleryBeastGrid);

}  // namespace
