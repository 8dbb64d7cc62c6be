/*
 * Lists the amulets that the player owns, in order of their ids, and hands the chosen one to
 * whoever opened the popup. OnSet takes the place and the callback from the given data, filters
 * and sorts the bag's amulets, and fills the list. Each row gets its own callback, which reports
 * the amulet and then closes the popup.
 */
#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/equipment/popups/AmuletPopupData.h"
#include "model/items/AmuletItem.h"
#include "model/items/GiftItem.h"
#include "model/player/BaseUser.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/popups/Sheet.h"

class AmuletItemUI : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("Choose", [this](Widget&) { callback(); });
  }

  void SetContent(const AmuletItem& amulet, EquipPos pos) {
    tTex->SetData({GiftItemType::Amulet, amulet.itemId, 1});
    lName->SetText(SurroundWithColor(amulet.name, amulet.color));
    lValue->SetText(amulet.GetValueAsString(pos) + " · " + Text("gear_sockets", amulet.max_slot));
    lQuantity->SetText(FormatRatioQuantity(amulet.quantity, amulet.require()));
  }

  std::function<void()> callback;

 private:
  Bound<RecruitGiftItem> tTex{"tTex"};
  Bound<Label> lName{"lName"}, lValue{"lValue"}, lQuantity{"lQuantity"};
};
REGISTER_LAYOUT(AmuletItemUI);

class AmuletPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& given) override;

 private:
  AmuletPopupData data;
  Bound<RecycleList> grid{"grid"};
};
REGISTER_LAYOUT(AmuletPopup);

void AmuletPopup::OnSet(const ScreenData& given) {
  data = given.ValueOf<AmuletPopupData>();
  auto amulets = BaseUser::Instance().bag.ConvertType<AmuletItem>();
  std::erase_if(amulets, [](const auto& amulet) { return amulet->quantity < 1; });
  std::ranges::sort(amulets, {}, [](const auto& amulet) { return amulet->ItemID(); });
  // Content and callback are set together on each fill, so a row that is used again never reports
  // its former amulet. The callback holds the shared pointer, which keeps the amulet alive while
  // the row can be pressed.
  grid->Fill(amulets, [this](AmuletItemUI& row, const std::shared_ptr<AmuletItem>& amulet) {
    row.SetContent(*amulet, data.pos);
    row.callback = [this, amulet] {
      if (data.callback) data.callback(amulet);
      OnCloseBtnTapped();
    };
  });
  constexpr float kNone = 2, kMost = 5.5f;  // in lines: the room for the words of an empty list, and what is in sight
  // With rows 100 long, an empty list gets 200, and a long one stops at 550 and scrolls.
  FitSheet(*grid, amulets.empty() ? kNone * grid->itemSize : std::min(grid->ContentLength(), kMost * grid->itemSize));
  grid->Reset();
}
