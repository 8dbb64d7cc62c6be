/*
 * Fills in the hooks of InventoryDetail for a panel that lives in a popup. To ask for the count of
 * a sale it keeps the callback in `sell` and slides the slider in; the confirm button then calls
 * it with the slider's count. `isSelling` tells which of the two texts and button rows is on show.
 * Ways to other screens go through Leave, which hands them to the closing of the host scene.
 */
#include "features/inventory/bag/BagItemDetail.h"

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/NumberText.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "features/inventory/bag/ItemUse.h"
#include "model/heroes/CharacterPiece.h"
#include "model/items/EquipItem.h"
#include "model/items/InventoryUtil.h"
#include "model/items/OtherItem.h"
#include "resources/ShortCut.h"
#include "ui/widgets/CountSlider.h"

REGISTER_LAYOUT(BagItemDetail);

namespace {

using enum ItemTypeOther;

constexpr float kSliderHeight = 124, kSlideSeconds = 0.2f;

struct IdRange {
  int first, last;
  ItemTypeOther use;
};
// Both ends belong to a range: 24 and 25 give THANGCAPKYNANG, while 23 lies in no range and gives
// None.
constexpr IdRange uses[] = {{1, 1, CHIEUMO},           {13, 13, CHIEUMO},        {14, 14, TANGSAOVOHIEP},
                            {15, 21, THANGCAPTRANGBI}, {22, 22, THANGCAPKYNANG}, {24, 25, THANGCAPKYNANG},
                            {26, 26, BOIDUONG},        {27, 27, DOTPHA},         {39, 58, JSONVALUE},
                            {60, 65, CHIAVANG},        {66, 69, JSONVALUE},      {76, 76, JSONVALUE}};

}  // namespace

void BagItemDetail::Bind(Binder& b) {
  InventoryDetail::Bind(b);
  b.Handle("MaxCallback", [this](Widget&) { sliderBar->Set(item->quantity); });
  b.Handle("SellCallback", [this](Widget&) { ShowSale(false); });
  b.Handle("SellCallback2", [this](Widget&) { sell(sliderBar->Count()); });
  // Place 0 gives 1 and place 1 gives `most`. With 11 in stock, 0.5 gives 1 + 0.5 * 10 = 6;
  // fractions are cut off.
  sliderBar->rule = [](float place, int most) { return static_cast<int>(1 + place * static_cast<float>(most - 1)); };
  sliderBar->changed.Add(this, [this](int count) { OnSliderChanged(count); });
}

void BagItemDetail::OnCreate() {
  Watch(*this, InventoryUtil::Instance().changed, [this] {
    if (!item) return;
    // A stack that is used up closes the host popup, with nothing to follow.
    item->quantity > 0 ? SetData(item) : Leave({});
  });
}

std::string BagItemDetail::Describe(const BaseItem& shown) const {
  const auto* equipment = dynamic_cast<const EquipItem*>(&shown);
  if (!equipment) return shown.desc;
  return fmt::format("{} +{} {}", equipment->GetAttributeString(), NumberText(equipment->GetValue()),
                     DescribeFittings(*equipment));
}

ItemTypeOther BagItemDetail::UseOf(const BaseItem& shown) const {
  // The ranges hold ids of this type only; a gem with id 15 must not match them.
  if (shown.type_items != ItemType::Item) return None;
  for (const IdRange& range : uses) {
    if (shown.itemId >= range.first && shown.itemId <= range.last) return range.use;
  }
  return None;
}

void BagItemDetail::OnShown() { ShowSale(false); }

// The slider is there for a sale, and all the time for what is opened.
void BagItemDetail::ShowSale(bool isShown) {
  const auto* thing = dynamic_cast<const BaseItem*>(item.get());
  // Set first, because OnSliderChanged picks its text by this flag.
  isSelling = isShown;
  confirmSellBtnl->SetActive(isSelling);
  buttonGrid->SetActive(!isSelling);
  sliderObj->SetActive(isSelling || (thing && UseOf(*thing) == JSONVALUE));
  sliderBar->Show(item->quantity);
  // A slide still under way from an earlier call would pull against the new one.
  StopTweens(*scrollWidget);
  MoveYTo(*scrollWidget, sliderObj->IsActive() ? kSliderHeight : 0, kSlideSeconds).By(Ease::InOutQuad);
}

void BagItemDetail::OnSliderChanged(int count) {
  if (!isSelling) return numberChar->SetText(fmt::format("{} {} {}.", Text("ui_su_dung"), count, item->name));
  const int silver = TimesClamped(count, BagService::SellPrice(static_cast<const BaseItem&>(*item)));
  numberChar->SetText(Text("msg_ban_item_nhan_bac", count, item->name, Grouped(silver)));
}

void BagItemDetail::AskCount(bool isSale, Counted counted) {
  // For a use the count is taken as the slider stands. A sale has to show the slider first and
  // gets its count from the confirm button.
  if (!isSale) return counted(sliderBar->Count());
  sell = std::move(counted);
  ShowSale(true);
}

void BagItemDetail::Compose(const std::shared_ptr<CharacterPiece>& piece) {
  if (piece->quantity < piece->require_quantity) return ShowNoticePopup(Text("missing_piece"));
  InventoryDetail::Compose(piece);
}

// Recruiting takes the place of the screen below the popup.
void BagItemDetail::GoTo(const std::shared_ptr<BaseItem>& used, ItemTypeOther kind) {
  // The lambda holds the item itself, since the panel may be gone when it runs.
  if (kind != CHIEUMO || !IsFeatureOpen("RecruitScene"))
    return Leave([used, kind] { GoToUse(*used, kind, LevelCheck::Off); });
  Leave([] { ScreenManager::Instance()->Close(false, [] { ScreenManager::Instance()->Screen("RecruitScene"); }); });
}

void BagItemDetail::Leave(std::function<void()> way) {
  // The scene is found from the controller above, so the panel can close whichever popup hosts it.
  ScreenManager::Instance()->CloseScene(GetObject().GetAbove<ScreenController>()->SceneName(), false, std::move(way));
}
