// Picks a hero for a place, or empties it. The opener hears of it once the popup has closed.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "model/heroes/HeroWorth.h"
#include "ui/cells/ShowItems.h"
#include "ui/popups/HeroListPopupData.h"

// Holds the request in mydata from OnSet until a hero or the unslot button is tapped. Both ways
// out move it into the function given to CloseScene, so a second tap during the closing finds no
// callback and tells nobody.
class HeroListPopup : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnUnSlotClick", &HeroListPopup::OnUnSlotClick); }

  void OnSet(const ScreenData& data) override {
    mydata = data.ValueOf<HeroListPopupData>();
    unslotBtn->SetActive(mydata.unslotCallback != nullptr);
    // The hint stands in for the button: it shows when the place can't be emptied and there is at
    // least one hero to pick.
    hint->SetActive(!mydata.unslotCallback && !mydata.items.empty());
    // The 1 is written as well as the 0.4, or a cell that has shown a card would stay dim for the
    // next hero.
    const auto dimCards = [](GridItem& cell) { cell.GetObject().alpha = IsCard(cell.gridItem()) ? 0.4f : 1; };
    ShowItems(*wrapContent, mydata.items, [this](GridItem& cell) { OnItemClick(cell.gridItem()); },
              {.dress = dimCards});
    wrapContent->Reset();
  }

 private:
  // Dims the cell and refuses the tap by the same test, so the two can't disagree.
  static bool IsCard(const ItemPtr& hero) { return hero->ItemIDInt() == kExpCardId; }

  void OnItemClick(const ItemPtr& hero) {
    // A card leaves the popup open and mydata untouched, so the player can still pick a hero.
    if (IsCard(hero)) return ShowNoticePopup(Text("msg_the_EXP_ko_the_lap_vao_doi"));
    ScreenManager::Instance()->CloseScene(SceneName(), false, [chosen = std::exchange(mydata, {}), hero] {
      if (chosen.callback) chosen.callback(chosen.slotIndex, hero);
    });
  }

  void OnUnSlotClick() {
    ScreenManager::Instance()->CloseScene(SceneName(), false, [chosen = std::exchange(mydata, {})] {
      if (chosen.unslotCallback) chosen.unslotCallback(chosen.slotIndex);
    });
  }

  HeroListPopupData mydata;
  Bound<RecycleList> wrapContent{"wrapContent"};
  Bound<Object> unslotBtn{"unslotBtn"}, hint{"hint"};
};
REGISTER_LAYOUT(HeroListPopup);
