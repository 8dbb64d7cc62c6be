/*
 * Lists the gifts left once gold and counts below one are dropped, in a grid no wider than they
 * need.
 */
#include "features/inventory/furnace/LuyenHoaRewards.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "ui/cells/GiftCells.h"

REGISTER_LAYOUT(LuyenHoaRewards);

// The full width is read here, before SetItems first narrows the grid, and is its upper limit
// afterwards.
void LuyenHoaRewards::Bind(Binder&) { widest = grid->size.x; }

void LuyenHoaRewards::SetItems(std::vector<GiftItem> items) {
  std::erase_if(items, [](const GiftItem& gift) { return gift.type == GiftItemType::Gold || gift.number < 1; });
  hint->SetActive(items.empty());
  // A few stand in the middle.
  grid->size.x = std::clamp(static_cast<float>(items.size()) * grid->itemSize, grid->itemSize, widest);
  grid->OnResize();
  grid->Fill(items, [](GiftItemGrid& cell, const GiftItem& gift) { cell.SetData(gift); });
  grid->Reset();
}
