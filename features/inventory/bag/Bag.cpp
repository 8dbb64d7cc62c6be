// The bag as the VIP screen shows it: a plain grid with filters, and gems on a page of their own.

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/bag/BagService.h"
#include "features/inventory/bag/InfoItemBag.h"
#include "model/items/GemItem.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "ui/cells/ShowItems.h"
#include "ui/widgets/TabBar.h"

// Shows the bag as one grid whose content follows the page and the filter. A change of page,
// filter or inventory ends in ShowAllItemBag, which redraws the list, the count, the selection and
// the gem panel together. On the first page a tap opens a popup for the item. On the gem page it
// stores the gem and redraws, so `gem` and `gemPlace` carry the selection from one redraw to the
// next.
class BagController : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;
  void OnHide() override { SelectOnly(BaseUser::Instance().bag.items); }

 private:
  bool IsGemPage() const { return pages->Index() == 1; }
  std::vector<ItemPtr> Listed() const;
  void ShowPage();
  void ShowAllItemBag();
  void ChooseItem(const ItemPtr& item);

  ItemPtr gem;  // The gem whose details are shown.
  size_t gemPlace = 0;
  Bound<TabBar> pages{"pages"}, filters{"filters"};
  Bound<RecycleList> grid{"grid"};
  Bound<Label> QuantitySlot{"QuantitySlot"};
  Bound<InfoItemBag> infoItemBag{"Inventory"};
  Bound<Object> hint{"hint"};
};
REGISTER_LAYOUT(BagController);

void BagController::Bind(Binder&) {
  pages->changed.Add(this, [this](int) { ShowPage(); });
  filters->changed.Add(this, [this](int) {
    ShowAllItemBag();
    grid->Reset();
  });
}

void BagController::OnSet(const ScreenData&) {
  Watch(*this, InventoryUtil::Instance().changed, [this] { ShowAllItemBag(); });
  pages->Show({Text("ui_nguyen_lieu"), Text("ui_ngoc")});
  ShowPage();
}

void BagController::ShowPage() {
  // Has to come before ShowAllItemBag: a gem still selected would not be found among the items of
  // the first page, and the search for a neighbour would then hand a non-gem to the gem panel.
  gem = nullptr;
  if (IsGemPage()) filters->Show({Text("ui_tat_ca")});
  else filters->Show({Text("ui_tat_ca"), Text("ui_trang_bi"), Text("bag_others"), Text("ui_phu_linh")});
  ShowAllItemBag();
  grid->Reset();
}

std::vector<ItemPtr> BagController::Listed() const {
  // In the order of the tabs set by ShowPage: index 2 is bag_others and picks ItemType::Item. None
  // takes whatever is not a gem.
  constexpr ItemType kFilters[] = {ItemType::None, ItemType::Equip, ItemType::Item, ItemType::Amulet};
  const ItemType wanted = IsGemPage() ? ItemType::Gem : kFilters[filters->Index()];
  std::vector<ItemPtr> listed;
  for (const auto& item : BaseUser::Instance().bag.OrderBag()) {
    if (wanted == ItemType::None ? item->type_items != ItemType::Gem : item->type_items == wanted)
      listed.push_back(item);
  }
  return listed;
}

void BagController::ShowAllItemBag() {
  std::vector<ItemPtr> listed = Listed();
  QuantitySlot->SetText(
      fmt::format("{} {}/{}", Text("shop_count"), listed.size(), BaseUser::Instance().max_bag_objects));
  // A stack that was composed away hands its place to its neighbour.
  if (gem && std::ranges::find(listed, gem) == listed.end()) {
    // If the last of five stacks goes, gemPlace is 4 and four are left, so min(4, 3) picks the new
    // last one.
    gem = listed.empty() ? nullptr : listed[std::min(gemPlace, listed.size() - 1)];
  }
  // Kept on each redraw, because a stack that is gone can't be asked for its former place.
  gemPlace = static_cast<size_t>(std::ranges::find(listed, gem) - listed.begin());
  infoItemBag->Show(std::static_pointer_cast<GemItem>(gem));
  hint->SetActive(!gem);
  SelectOnly(BaseUser::Instance().bag.items, gem.get());
  // Added after the count is written, so that the cell for more room isn't counted as an item.
  if (!IsGemPage()) listed.push_back(std::make_shared<NullItem>());
  ShowItems(*grid, std::move(listed), [this](GridItem& cell) { ChooseItem(cell.gridItem()); },
            {.plusPressed = [] { BagService::Instance().OfferSlotsFromGrid(); }, .plusLayout = "PlusBagItem"});
}

void BagController::ChooseItem(const ItemPtr& item) {
  if (!IsGemPage())
    return ScreenManager::Instance()->PopUp("ItemInfoBagPopup", std::static_pointer_cast<BaseItem>(item));
  gem = item;
  ShowAllItemBag();
}
