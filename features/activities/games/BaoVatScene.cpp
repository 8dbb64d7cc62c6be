// All that the treasure cards can bring. It is opened with a list of gifts.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "model/items/AccessoryItem.h"
#include "model/tables/DataManager.h"
#include "ui/cells/GiftCells.h"

namespace {

// One piece of the plainest treasures is the whole of it.
GiftItem AsShown(GiftItem gift) {
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(gift.itemId);
  if (gift.type == GiftItemType::AccessoryPiece && treasure && treasure->color == 1) {
    gift.type = GiftItemType::Accessory;
  }
  return gift;
}

class BaoVatScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    grid->Fill(data.ValueOf<std::vector<GiftItem>>(),
               [](GiftItemGrid& cell, const GiftItem& gift) { cell.SetData(AsShown(gift)); });
  }

 private:
  Bound<RecycleList> grid{"grid"};
};

}  // namespace

REGISTER_LAYOUT(BaoVatScene);
