// Shows a treasure. It opens with a TreasurePtr: one that the player owns, or a copy of one of the tables.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "features/inventory/treasures/TreasureService.h"
#include "features/inventory/treasures/TreasureSheet.h"
#include "features/inventory/treasures/TreasureStand.h"
#include "model/items/AccessoryItem.h"

class AccessoryDetailPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    const auto treasure = data.ValueOf<TreasurePtr>();
    if (!treasure) return;
    stand->Show(*treasure);
    story->SetText(treasure->desc);
    sheet.Show(*treasure);
  }

 protected:
  TreasureSheet sheet;

 private:
  Bound<TreasureStand> stand{"stand"};
  Bound<Label> story{"story"};
};
REGISTER_LAYOUT(AccessoryDetailPopup);

// The screen with tabs opens this one, which has a line of text for each bond in place of a portrait.
struct AccessoryInfoPopup : AccessoryDetailPopup {
  AccessoryInfoPopup() { sheet.showsPortraits = false; }
};
REGISTER_LAYOUT(AccessoryInfoPopup);
