// What the world's boss pays. Its data is a BossWorld::Info.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "model/rivals/BossTGService.h"
#include "ui/offers/RewardTiers.h"

class BossTGGiftsPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    const auto info = data.ValueOf<BossWorld::Info>();
    // The old rows go first because Add puts new ones into the table. The "none" label is set
    // after the last Add, so it shows only when none of the three lists has given the table a row.
    table->Clear();
    table->Add(Text("world_boss_2"), info.gift_finish_boss);
    table->Add(Text("world_boss_3"), info.server_finish_boss);
    // Only this list is given the player's own rank.
    table->Add(Text("world_boss_4"), info.lists, BossTGService::Instance().currentUser.pos);
    noneLb->SetActive(table->IsEmpty());
  }

 private:
  Bound<RewardTiers> table{"table"};
  Bound<Object> noneLb{"noneLb"};
};

REGISTER_LAYOUT(BossTGGiftsPopup);
