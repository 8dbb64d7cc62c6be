// The bag in four tabs. The entry that was pressed last shows below, for as long as the player has it.

#include "core/ScreenController.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/bag/BagService.h"
#include "features/inventory/bag/InventoryDetail.h"
#include "features/inventory/bag/ItemUse.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "ui/DHelper.h"
#include "ui/cells/PieceGridItem.h"
#include "ui/cells/ShowItems.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"
#include "ui/widgets/TabBar.h"

namespace {

// The index of tabParent is used directly as an index into this array, so its order is the order
// of titles and lists alike.
constexpr InventoryType kTabs[] = {InventoryType::Item, InventoryType::Equip, InventoryType::Shard, InventoryType::Gem};
constexpr float kSlide = 264, kSlideSeconds = 0.3f;

// The result of the search is dereferenced without a test for the end, so each type in kTabs must
// have a section in the bag.
const InventoryData& SectionOf(InventoryType type) {
  return *std::ranges::find(InventoryUtil::Instance().GetInventoryOrdered(), type, &InventoryData::type);
}

// The same thing as the bag holds it now: a bag that was read again has other objects.
ItemPtr FindInBag(const IBaseItem& wanted) {
  // Searches the sections of all types, since the chosen entry may belong to a tab that isn't
  // open.
  for (const InventoryData& section : InventoryUtil::Instance().GetInventoryOrdered()) {
    for (const ItemPtr& entry : section.collection.items) {
      // An id alone isn't taken as a match: an entry of another class with the same id is passed
      // over.
      if (entry->UItemID() == wanted.UItemID() && typeid(*entry) == typeid(wanted)) return entry;
    }
  }
  return nullptr;
}

void MarkReady(GridItem& cell) {
  if (auto* piece = dynamic_cast<PieceGridItem*>(&cell)) piece->EnableNotify(false);  // one mark is enough
  // The list reuses its cells, so a cell may already carry a mark from an earlier entry. It is
  // looked up before one is made, and set to on or off each time.
  Object* mark = cell.GetObject().Child("ReadyMark");
  if (!mark) mark = &Layout::Create("ReadyMark", cell.GetObject());
  mark->SetActive(IsReadyNow(*cell.gridItem()));
}

}  // namespace

// A pressed cell, a changed bag and OnSet all end in Choose, which keeps the selection mark, the
// panel and the list in step. A change of tab only redraws the list and leaves the choice alone,
// so the panel can show an entry of another tab. Each change of the bag replaces the chosen object
// by the one the bag holds now.
class InventoryScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

 protected:
  // The selection mark is a member of the item, so it is taken off while other screens' lists could show it.
  void OnEnable() override;
  void OnDisable() override { Mark(false); }

 private:
  void Mark(bool isMarked) const {
    if (chosen) chosen->isSelected = isMarked;
  }
  void ForceReload();
  void ShowList();
  void Choose(const ItemPtr& entry);
  void ShowHiddenDetail(bool show);
  void SellItem(const std::shared_ptr<BaseItem>& item, int count);

  ItemPtr chosen;
  bool detailShowed = false;
  Bound<TabBar> tabParent{"tabParent"};
  Bound<RecycleList> inventoryWrapList{"inventoryWrapList"};
  Bound<Label> inventoryCount{"inventoryCount"}, gemCount{"gemCount"}, shardCount{"shardCount"};
  Bound<InventoryDetail> inventoryDetail{"inventoryDetail"};
  Bound<Object> hint{"hint"}, plusItem{"plusItem"};
};
REGISTER_LAYOUT(InventoryScene);

void InventoryScene::Bind(Binder& b) {
  b.Handle("PlusClicked", [](Widget&) { BagService::OfferSlots(); });
  inventoryDetail->sellCallback = [this](const auto& item, int count) { SellItem(item, count); };
  // Only a change of tab resets the list. A press or a changed bag redraws it through ShowList
  // alone.
  tabParent->changed.Add(this, [this](int) {
    ShowList();
    inventoryWrapList->Reset();
  });
}

void InventoryScene::OnSet(const ScreenData&) {
  Watch(*this, InventoryUtil::Instance().changed, [this] { ForceReload(); });
  std::vector<std::string> titles;
  for (const InventoryType type : kTabs) titles.push_back(SectionOf(type).section);
  tabParent->Show(titles, tabParent->Index());
  // An earlier choice is kept when the screen is set again. ForceReload then looks it up and also
  // copes with null.
  if (!chosen) chosen = SectionOf(kTabs[tabParent->Index()]).collection.GetItemAtIndex(0);
  ForceReload();
}

void InventoryScene::OnEnable() {
  ScreenController::OnEnable();
  Mark(true);
}

void InventoryScene::ForceReload() {
  InventoryUtil& bag = InventoryUtil::Instance();
  inventoryCount->SetText(RoomText(bag.GetInventoryCount(), BaseUser::Instance().max_bag_objects));
  SetShining(*plusItem, bag.isMaxBag());
  gemCount->SetText(fmt::format("{}/∞", bag.GetGemCount()));
  shardCount->SetText(fmt::format("{}/∞", bag.GetShardCount()));
  // An entry that was sold or used up isn't found. Choose then gets null, and the panel makes way
  // for the hint.
  Choose(chosen ? FindInBag(*chosen) : nullptr);
}

void InventoryScene::ShowList() {
  ShowItems(*inventoryWrapList, SectionOf(kTabs[tabParent->Index()]).collection.items,
            [this](GridItem& cell) { Choose(cell.gridItem()); }, {.dress = MarkReady});
}

void InventoryScene::Choose(const ItemPtr& entry) {
  // The mark has to come off before chosen is replaced, because Mark works on the member;
  // otherwise the old item would stay marked. The list is redrawn last, when the new mark is set.
  Mark(false);
  chosen = entry;
  Mark(true);
  inventoryDetail->SetData(chosen);
  ShowHiddenDetail(chosen != nullptr);
  ShowList();
}

void InventoryScene::SellItem(const std::shared_ptr<BaseItem>& item, int count) {
  // Worked out before the sale, while the item is still as the player saw it; the callback comes
  // later. Selling 3 at 200 each gives 600, and TimesClamped guards large products.
  const GiftItem earned{.type = GiftItemType::Silver, .number = TimesClamped(count, BagService::SellPrice(*item))};
  BagService::Instance().Sell(item, count,
                              IfAlive(this, [this, earned] { FlyToChips({earned}, inventoryDetail->GetObject()); }));
}

void InventoryScene::ShowHiddenDetail(bool show) {
  // Stores the new state and compares it with the old one, so a repeated call doesn't restart the
  // slide.
  if (std::exchange(detailShowed, show) == show) return;
  Object& panel = inventoryDetail->GetObject();
  // A slide still running the other way would pull against the new one, and its last step could
  // switch off a panel that has just been shown again.
  StopTweens(panel);
  StopTweens(*hint);
  // Needed for both directions: the panel has to be active to be seen sliding out. The last step
  // switches it off once it is at -264.
  panel.SetActive(true);
  MoveYTo(panel, show ? 0 : -kSlide, kSlideSeconds).By(Ease::InOutQuad).Then([&panel, show] { panel.SetActive(show); });
  FadeTo(panel, show ? 1 : 0, kSlideSeconds).By(Ease::InOutQuad);
  FadeTo(*hint, show ? 0 : 1, kSlideSeconds);
}
