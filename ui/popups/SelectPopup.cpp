/*
 * Shows one list, or several behind tabs, and answers with the tapped item. OnSet keeps a copy of
 * the data, sets the heading, hides the rest and starts a timer; ReloadData then arranges the tabs
 * and the list area. UpdateWrapData fills the list for the current tab, both then and whenever the
 * tab changes.
 */
#include "ui/popups/SelectPopup.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/ShowItems.h"
#include "ui/widgets/TabBar.h"

REGISTER_LAYOUT(SelectPopup);

namespace {
constexpr float kContentDelay = 0.5f;  // seconds; filling the list while the popup opens would make it stutter
}

void SelectPopup::Bind(Binder&) {
  tabs->changed.Add(this, [this](int) { UpdateWrapData(); });
}

void SelectPopup::OnSet(const ScreenData& data) {
  const auto* given = data.As<SelectPopupData>();
  if (!given) return;
  popupData = *given;
  // With several lists the titles serve as tab captions, so the heading falls back to the general
  // text.
  const bool hasTitle = popupData.items.size() <= 1 && !popupData.title.empty() && !popupData.title.front().empty();
  titleLb->SetText(hasTitle ? popupData.title.front() : Text("ui_chon"));
  for (Widget* part : std::initializer_list<Widget*>{tabs, wrapContent, noData}) part->GetObject().SetActive(false);
  const auto fill = [this] { ReloadData(); };
  // A fill still waiting from an earlier OnSet is dropped, so the list is filled once, from the
  // newest data.
  Cancel("content");
  AfterReal(kContentDelay, fill, "content");
}

void SelectPopup::ReloadData() {
  // Gives each list a title: surplus ones go, missing ones become empty.
  popupData.title.resize(popupData.items.size());
  const bool hasTabs = popupData.items.size() > 1;
  tabs->GetObject().SetActive(hasTabs);
  if (hasTabs) tabs->Show(popupData.title, tabs->Index());  // a kept popup opens on the tab of the last time
  // Without tabs the list reaches up to the title.
  const float height = hasTabs ? 584 : 624;
  for (Widget* part : std::initializer_list<Widget*>{well, wrapContent}) {
    part->size.y = height - (part == well.Get() ? 0 : 16);
    // Keeps the lower edge at -324 for both heights: 584 is centred at -32 and 624 at -12, so only
    // the upper edge moves.
    part->GetObject().position.y = height / 2 - 324;
    part->OnResize();
  }
  UpdateWrapData();
}

void SelectPopup::UpdateWrapData() {
  const auto tab = static_cast<size_t>(popupData.items.size() > 1 ? tabs->Index() : 0);
  // A tab beyond the lists, or no lists at all, counts as an empty list and brings up the noData
  // text.
  const std::vector<ItemPtr> items = tab < popupData.items.size() ? popupData.items[tab] : std::vector<ItemPtr>();
  const std::string title = tab < popupData.title.size() ? popupData.title[tab] : std::string();
  noData->GetObject().SetActive(items.empty());
  wrapContent->GetObject().SetActive(!items.empty());
  noData->SetText(title.empty() ? Text("ui_ko_co_du_lieu") : Text("ui_khong_co") + " " + title);
  ShowItems(*wrapContent, items, [this](GridItem& cell) { ItemClicked(cell.gridItem()); });
  wrapContent->Reset();
}

void SelectPopup::ItemClicked(const ItemPtr& item) {
  if (!popupData.callback) return;
  // The argument is a reference; this copy keeps the item alive whatever closing does to its cell.
  const ItemPtr chosen = item;
  OnCloseBtnTapped();
  // The callback is emptied before it runs, so another tap stops at the check above and can't
  // answer twice.
  std::exchange(popupData.callback, {})(chosen, popupData.selectType);
}
