// The tooltip of a reward that is a treasure. It grows with the number of bonds.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Grid.h"
#include "features/inventory/treasures/TreasureSheet.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataManager.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/tooltips/TooltipContent.h"

class AccesTooltipContent : public TooltipContent {
 public:
  void SetContent(const ScreenData& data) override {
    constexpr float kHeadHeight = 112;
    const auto* gift = data.As<GiftItem>();
    const AccessoryItem* treasure = gift ? DataManager::Instance().GetAccessoryById(gift->itemId) : nullptr;
    // Data that is no gift, or an itemId that the table doesn't know, leaves the tooltip as it
    // was.
    if (!treasure) return;
    accessoryItem->SetData(*gift);
    sheet.Show(*treasure);
    // The sheet must be filled first, as the height is read from its grid. At least one cell's
    // height is kept: with a grid of 0 and a cell of 88 the height is 200, and top goes to 100.
    const float height = kHeadHeight + std::max(sheet.charGrid->Height(), sheet.charGrid->cell.y);
    Get<Widget>()->size.y = height;
    top->position.y = height / 2;
  }

 private:
  TreasureSheet sheet;
  Bound<RecruitGiftItem> accessoryItem{"accessoryItem"};
  Bound<Object> top{"top"};
};
REGISTER_LAYOUT(AccesTooltipContent);
