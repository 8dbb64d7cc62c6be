// Sells a thing of the screen "Bag". It opens with that thing, a std::shared_ptr<BaseItem>.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "model/items/EquipItem.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/widgets/CountSlider.h"

// Shows one item with a slider for the number to sell. OnSet fills the popup and then follows the
// bag: each change fetches the item again by its id and passes through the same ReloadData. The
// slider's signal updates the count and the sum, and the button sells whatever count the slider
// holds at that moment.
class ItemInfoBagPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void ReloadData();
  void UpdateCountSliderItem(int count);

  std::shared_ptr<BaseItem> item;
  Bound<WrapContentRowItem> view{"view"};
  Bound<CountSlider> sliderItem{"sliderItem"};
  Bound<Label> Name{"Name"}, nameUses{"nameUses"}, Uses{"Uses"}, Count{"Count"}, lCountItem{"lCountItem"};
  Bound<Label> lSumCostItem{"lSumCostItem"};
  Bound<Button> btnRight{"btnRight"};
};
REGISTER_LAYOUT(ItemInfoBagPopup);

void ItemInfoBagPopup::Bind(Binder& b) {
  b.Handle("BtnRightItem", [this](Widget&) {
    if (item) BagService::Instance().SellFromGrid(item, sliderItem->Count());
  });
  // The cast cuts off the fraction and the + 1 makes the count start at 1, not 0. With most at 10,
  // place 0 gives 1 and place 0.55 gives 5 + 1 = 6.
  sliderItem->rule = [](float place, int most) { return static_cast<int>(place * static_cast<float>(most)) + 1; };
  sliderItem->changed.Add(this, [this](int count) { UpdateCountSliderItem(count); });
}

void ItemInfoBagPopup::OnSet(const ScreenData& data) {
  item = data.ValueOf<std::shared_ptr<BaseItem>>();
  if (!item) return;
  // The id is captured by value because the callback replaces item and may leave it null.
  Watch(*this, InventoryUtil::Instance().changed, [this, uid = item->UItemID()] {
    // The bag may have been read anew, with other objects for the same things.
    item = BaseUser::Instance().bag.GetItemWithUId<BaseItem>(uid);
    // Has to come before ReloadData, which dereferences item. When the last unit is gone, the
    // popup closes.
    if (!item || item->quantity < 1) return OnCloseBtnTapped();
    ReloadData();
    sliderItem->Shrink(item->quantity);
  });
  ReloadData();
  sliderItem->Show(item->quantity);
}

void ItemInfoBagPopup::ReloadData() {
  view->ShowAlone(item);
  Name->SetText(item->name);
  // These are the values for a plain item. The branches below overwrite them for equipment and
  // amulets, and without this line nameUses would keep its former text.
  nameUses->SetText({});
  Uses->SetText(item->desc);
  Count->SetText(Text("bag_owned", Grouped(item->quantity)));
  if (const auto* equipment = dynamic_cast<const EquipItem*>(item.get())) {
    // The level is shown even at 0, as "(+0)", whereas InventoryDetail leaves it out.
    Name->SetText(fmt::format("{}(+{})", item->name, equipment->level));
    nameUses->SetText(fmt::format("{} +{}", equipment->GetAttributeString(), Grouped(equipment->value)));
  } else if (const auto* amulet = dynamic_cast<const AmuletItem*>(item.get())) {
    nameUses->SetText(Text("ui_du_bo") + ":");
    Uses->SetText(AmuletItem::GetAmuletCellValuesAsString(amulet->value.cell_open_5));
  }
  // An item without a price can still be viewed here, but the button doesn't respond.
  btnRight->SetInteractable(BagService::SellPrice(*item) > 0);
}

void ItemInfoBagPopup::UpdateCountSliderItem(int count) {
  lCountItem->SetText(Text("bag_count", count));
  // The slider can report a count while item is null, and the sum is then 0. Otherwise 4 units at
  // 50 each make 200.
  lSumCostItem->SetText(Grouped(item ? TimesClamped(count, BagService::SellPrice(*item)) : 0));
}
