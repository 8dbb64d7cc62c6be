/*
 * Shows one gem with its quantity and values, and hands the gem shown last to BagService when the
 * button is pressed.
 */
#include "features/inventory/bag/InfoItemBag.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "model/items/AmuletItem.h"
#include "model/items/GemItem.h"
#include "ui/cells/WrapContentRowItem.h"

REGISTER_LAYOUT(InfoItemBag);

void InfoItemBag::Bind(Binder& b) {
  b.Handle("GhepManh", [this](Widget&) { BagService::Instance().ComposeFromGrid(*gem); });
}

void InfoItemBag::Show(std::shared_ptr<GemItem> shown) {
  gem = std::move(shown);
  // Switched off before the early return, so without a gem the labels keep their old text out of
  // sight.
  GetObject().SetActive(gem != nullptr);
  if (!gem) return;
  view->ShowAlone(gem);
  Name->SetText(gem->name);
  Count->SetText(Text("bag_count", gem->quantity));
  Uses->SetText(AmuletItem::GetAmuletCellValuesAsString(gem->values));
}
