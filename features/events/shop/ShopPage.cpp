/*
 * Fills a page with offer cells and sizes them to the height of the scroll view around it. A tap
 * on a cell leaves the page as an OfferChoice through the chosen signal.
 */
#include "features/events/shop/ShopPage.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/events/shop/ShopItem.h"
#include "features/events/shop/ShopService.h"
#include "ui/scroll/MyScrollViewControl.h"

REGISTER_LAYOUT(ShopPage);

void ShopPage::Show(const ShopTableObject& table, const std::vector<ShopItemObject>& listed, OfferChoice selected) {
  lineDesc->SetText(table.desc);
  // The key and the selection are captured by value, so filling a cell later doesn't depend on the
  // table passed in.
  offers->Fill(listed, [=, this, key = table.keyEvent](ShopItem& cell, const ShopItemObject& offer) {
    const OfferChoice choice{key, offer.idGift};
    cell.GetObject().scale = {cellScale, cellScale};
    cell.Layout(offer, choice == selected);
    cell.callback = [this, choice] { chosen(choice); };
  });
}

void ShopPage::Fill(MyScrollViewControl& view) {
  view.resized.Add(this, [this, &view] { Fit(view.size.y); });
  Fit(view.size.y);
}

void ShopPage::Fit(float height) {
  constexpr float kHeading = 26, kRow = 204, kHigh = 660;
  // A height of 700 gives (700 - 26) / 612, about 1.1, so three cells of that scale span the width
  // of the row and each line is about 225 high. The scale stops at 1.3, from a height of about
  // 822.
  cellScale = height < kHigh ? 1 : std::min(1.3f, (height - kHeading) / (3 * kRow));
  lineDesc->GetObject().position.y = (height - kHeading) / 2;
  offers->size.y = height - kHeading;
  offers->perLine = height < kHigh ? 4 : 3;
  offers->itemSize = kRow * cellScale;
  offers->OnResize();
}
