/*
 * Turns rewards into cells. The helpers format the count, GiftCell::Show keeps a copy of the gift
 * and fills icon and count, and the kinds of cell differ in the text they hand to it. OnClick
 * reads the kept gift, so a cell has to be filled before a press can show its details. UIListGift
 * builds such cells anew for a whole list, in one of two grids.
 */
#include "ui/cells/GiftCells.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "model/tables/DataManager.h"
#include "ui/DHelper.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"

REGISTER_LAYOUT(SuKienGiftItem);
REGISTER_LAYOUT(GiftItemGrid);
REGISTER_LAYOUT(GiftGridItemKN);
REGISTER_LAYOUT(UIListGift);

namespace {

// A cell has room for "x1.250k", but not for "x1.250.000".
std::string CellCount(int count) {
  constexpr int kMillion = 1'000'000;
  // The division drops the remainder, so 1.999.999 becomes "1.999k".
  return count < kMillion || count >= 10 * kMillion ? CountText(count) : Grouped(count / 1000) + "k";
}

// Experience comes as one card, whatever it is worth.
std::string AmountText(const GiftItem& gift, const char* times = "x") {
  // The plus replaces whatever prefix the caller chose, even an empty one.
  return (gift.type == GiftItemType::EXP ? "+" : times) + CellCount(gift.number);
}

}  // namespace

std::string GiftName(const GiftItem& gift) {
  const std::string name = DataManager::Instance().GetNameOfItem(gift);
  return name == "undefine" ? Text("gift_unknown") : name;
}

void GiftCell::Show(const GiftItem& shown, const std::string& countText) {
  gift = shown;
  icon->SetData(gift);
  count->SetText(countText);
}

void GiftCell::OnClick() { GiftItemDetailTooltip::DefaultTooltip(GetObject()).Show(gift, GetObject()); }

void SuKienGiftItem::Bind(Binder& b) { b.Click("OnClick", &SuKienGiftItem::OnClick); }

void SuKienGiftItem::SetItem(const GiftItem& i) { Show(i, AmountText(i)); }

void GiftItemGrid::Bind(Binder& b) { b.Click("OnClick", &GiftItemGrid::OnClick); }

void GiftItemGrid::SetData(const GiftItem& data) {
  // A template without a name label gets the bare count, even below 1; one with a name leaves such
  // a count blank.
  if (!nameLb) return Show(data, AmountText(data, ""));
  Show(data, data.number < 1 ? std::string() : AmountText(data));
  nameLb->SetText(GiftName(data));
}

void GiftGridItemKN::SetContent(const GiftItem& shown) { Show(shown, AmountText(shown, "")); }

void UIListGift::SetData(const std::vector<GiftItem>& list) {
  constexpr size_t kFitInOneLine = 4;
  const bool isLong = list.size() > kFitInOneLine;
  notifyLb->SetActive(list.empty());
  gridCenter->GetObject().SetActive(!isLong && !list.empty());
  scroll->GetObject().SetActive(isLong);
  Grid& grid = isLong ? *gridLeft : *gridCenter;
  // Only the grid in use is emptied. An empty list takes the centre one, so its old cells go too.
  grid.GetObject().DestroyChildren();
  for (size_t i = 0; i < list.size(); ++i) {
    Object& cell = Layout::Create(isLong ? "SuKienGiftItem" : "GiftItemNamed", grid.GetObject());
    cell.name = fmt::format("{:02}", i);
    if (isLong) cell.Get<SuKienGiftItem>()->SetItem(list[i]);
    else cell.Get<GiftItemGrid>()->SetData(list[i]);  // with its name
  }
  grid.Reposition();
  scroll->SetContentLength(gridLeft->Height());
  scroll->Reset();
}
