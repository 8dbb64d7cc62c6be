// An event that trades things for things. For a legend the player first chooses which copy to give up.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/events/screens/EventScreen.h"
#include "model/items/EquipItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/GridItem.h"
#include "ui/cells/ShowItems.h"
#include "ui/offers/ClaimRow.h"
#include "ui/popups/GiftPopup.h"

namespace {

// What the popup is opened with. equipId names the kind of equipment, while uequipId, handed to
// the callback, names one copy of it in the bag.
struct LegendChoice {
  int equipId = 0;
  GiftItem reward;
  std::function<void(int uequipId)> chosen;  // when the popup has closed
};

// Lists the player's copies of one legend. A tap on a cell marks that copy and remembers its id;
// the button closes the popup and passes the id on. Nothing is traded here, as that is left to the
// callback.
class DoiThuongSelectItemPopup : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnChangeClicked", &DoiThuongSelectItemPopup::OnChangeClicked); }
  void OnSet(const ScreenData& data) override;
  // Without a second argument SelectOnly clears the marks, so that none outlasts the popup.
  void OnHide() override { SelectOnly(listEquip); }

 private:
  void EquipClicked(GridItem& cell);
  void OnChangeClicked();

  LegendChoice choice;
  std::vector<ItemPtr> listEquip;
  // Empty until a copy is tapped, and the button then only shows an alert.
  std::optional<int> selectedItem;
  Bound<RecycleList> listRowWrap{"listRowWrap"};
  Bound<Label> infoLb{"infoLb"}, rewardLb{"rewardLb"};
  Bound<SuKienGiftItem> reward{"reward"};
};

void DoiThuongSelectItemPopup::OnSet(const ScreenData& data) {
  choice = data.ValueOf<LegendChoice>();
  selectedItem.reset();
  infoLb->SetText(Text("events_legend_hint"));
  reward->SetItem(choice.reward);
  rewardLb->SetText(GiftName(choice.reward));
  const auto copies = BaseUser::Instance().bag.GetItemsWithId<EquipItem>(choice.equipId);
  listEquip.assign(copies.begin(), copies.end());
  SelectOnly(listEquip);
  ShowItems(*listRowWrap, listEquip, [this](GridItem& cell) { EquipClicked(cell); });
}

void DoiThuongSelectItemPopup::EquipClicked(GridItem& cell) {
  // The cast needs no check, because OnSet fills the list with EquipItem alone.
  const auto equip = std::static_pointer_cast<EquipItem>(cell.gridItem());
  selectedItem = equip->uequipID();
  infoLb->SetText(equip->GetEquipInfo());
  SelectOnly(listEquip, equip.get());
  // The marks have changed on the items, and the cells show it only after a refresh.
  listRowWrap->Refresh();
}

void DoiThuongSelectItemPopup::OnChangeClicked() {
  if (!selectedItem) return ShowAlertPopup("", Text("msg_ban_chua_chon_trang_bi"));
  // Callback and id are copied into the lambda, since it runs when the popup is closed and its
  // fields may be gone.
  ScreenManager::Instance()->CloseScene(SceneName(), false,
                                        [chosen = choice.chosen, id = *selectedItem] { chosen(id); });
}

// The id of the legend that an offer asks for; 0 when it asks for none.
int LegendAmong(const std::vector<GiftItem>& conditions) {
  const EquipItem* last = nullptr;
  for (const GiftItem& thing : conditions) {
    // If an offer asks for several pieces of equipment, the last one decides. An id that yields
    // null counts as no legend.
    if (thing.type == GiftItemType::Equip) last = DataManager::Instance().GetEquipById(thing.itemId);
  }
  return last && last->IsLegend() ? last->equipID() : 0;
}

// An offer without a legend is exchanged at once. With one, the exchange waits until the player
// has chosen the copy to give up, and closing the popup without a choice sends nothing.
void OnAcceptGift(const std::string& key, int idGift, const ClaimLine& offer) {
  const int legend = LegendAmong(offer.costs);
  if (legend == 0) return SuKienDataManager::Instance().Exchange(key, idGift, ShowGiftPopup);
  const auto chosen = [key, idGift, number = offer.gifts[0].number](int uequipId) {
    SuKienDataManager::Instance().ExchangeLegend(key, idGift, uequipId, number, ShowGiftPopup);
  };
  ScreenManager::Instance()->PopUp("DoiThuongSelectItemPopup", LegendChoice{legend, offer.gifts[0], InSession(chosen)});
}

void ShowOffer(ClaimRow& row, const std::string& key, const EventLine& offer) {
  const DataManager& data = DataManager::Instance();
  ClaimLine line = {.gifts = offer.gifts, .costs = offer.conditions, .caption = Text("ui_doi")};
  // A row shows and trades one gift. The resize also gives an offer without gifts a blank one, so
  // that gifts[0] is valid here and in OnAcceptGift.
  line.gifts.resize(1);
  line.title = GiftName(line.gifts[0]);
  const auto isOwned = [&](const GiftItem& thing) { return data.CheckItemQuantity(thing, thing.number); };
  // An offer that costs nothing is ready too, as all_of is true for an empty list.
  if (std::ranges::all_of(line.costs, isOwned)) line.state = ClaimState::Ready;
  // The quota is optional. Without one both comparisons are false and the offer has no limit; 3
  // adds the number left to the title; 0 overrides Ready, even if the player owns all that is
  // asked.
  if (offer.quota > 0) {
    line.title = Text("events_offer_left", line.title, Grouped(*offer.quota));
  } else if (offer.quota == 0) {
    line.state = ClaimState::Expired;
    line.caption = Text("ui_da_het");
  }
  // Key, id and line are captured by value, because the tap comes long after the offer's reference
  // has ended.
  row.Show(line, [key, id = offer.id_gift, line] { OnAcceptGift(key, id, line); });
}

class DoiThuongScene : public EventScreen {
 public:
  void OnFocus(bool isFocus) override {
    if (isFocus) wrapper->Refresh();  // the player may have fetched what was missing
  }

 private:
  void DisplayEvent() override {
    titleLb->SetText(Text("ui_doi_thuong"));
    banner->ShowTimeLeft(giftData.end_date);
    // Hidden until the event is loaded, so that an unread event doesn't look like one without
    // offers.
    wrapper->GetObject().SetActive(isLoaded);
    wrapper->Fill(giftData.lists, [this](ClaimRow& row, const EventLine& offer) { ShowOffer(row, Key(), offer); });
  }

  Bound<RecycleList> wrapper{"wrapper"};
};

}  // namespace

REGISTER_LAYOUT(DoiThuongScene);
REGISTER_LAYOUT(DoiThuongSelectItemPopup);
