// The tavern: nine dishes are shown, covered and shuffled, and the player lifts one cover after the other.

#include "core/Confirm.h"
#include "engine/Random.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/pages/Cells.h"
#include "features/activities/hub/pages/HubPage.h"
#include "resources/TextureManager.h"
#include "ui/DHelper.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"
#include "ui/rewards/RewardRow.h"

namespace {

// Three by three, around the middle of the table.
Vec2 PlaceOf(size_t card) {
  // The row comes from whole division, so card 0 lies at (-196, 154), card 4 at (0, 0) and card 8
  // at (196, -154).
  return {196 * (static_cast<float>(card % 3) - 1), 154 * (1 - static_cast<float>(card / 3))};
}

// One dish with its cover. Whether it is open decides three things together: which of the two
// faces shows, whether it takes a press, and where the cover is.
class FamourbarItemUI : public Component {
 public:
  void SetContent(const GiftItem& dish, bool isOpen, int price) {
    Name->SetText(GiftName(dish));
    Quantity->SetText("x" + CountText(dish.number));
    TextureManager::Instance().ShowItemImage(*Texture, dish);
    // A price of 0 reads as free and hides the coin; a higher one shows the number beside it.
    Coin->SetText(price > 0 ? std::to_string(price) : Text("free"));
    coinIcon->SetActive(price > 0);
    Info->SetActive(isOpen);
    Goj->SetActive(!isOpen);
    Btn->SetInteractable(!isOpen);
    Uncover(isOpen ? 1 : 0);
  }

  // 0 is covered and 1 is lifted clear and invisible; at 0.5 the cover is 15 units aside, 40 up
  // and still at alpha 0.75.
  void Uncover(float part) {
    cloche->position = Vec2{30, 80} * part;
    cloche->angle = -30 * part;
    cloche->alpha = 1 - part * part;
  }

  Bound<Button> Btn{"Btn"};

 private:
  Bound<Object> Goj{"Goj"}, Info{"Info"}, cloche{"cloche"}, coinIcon{"coinIcon"};
  Bound<Label> Name{"Name"}, Quantity{"Quantity"}, Coin{"Coin"};
  Bound<Picture> Texture{"Texture"};
};
REGISTER_LAYOUT(FamourbarItemUI);

// A round begins with the dishes on show in mixed places. FirtClick shuffles and covers them, then
// each press goes through SetChooseItem and Pick to Reveal. The two flags and the order last for
// one round and are cleared when the store is renewed.
class FamourbarController : public HubPage {
 public:
  void Bind(Binder& b) override { b.Click("FirtClick", &FamourbarController::FirtClick); }

 private:
  void OnCreate() override {
    HubPage::OnCreate();
    Hub().renewed.Add(this, [this] {
      isFinishFirtClick = isSoSUser = false;
      // Refresh mixes only when the count differs, so without this a new set of the same size
      // would keep the old order.
      order.clear();
    });
  }

  // An empty answer means the booth is open; any other text blocks the page and is shown as the
  // reason.
  std::string WhyLocked() const override {
    constexpr auto kBooth = KyNgoEnterEnum::Tuulau;
    return BaseKyNgo::IsOpen(kBooth) ? "" : Text("bc_lock_nhahang", BaseKyNgo::LevelToOpen(kBooth));
  }

  void Refresh() override {
    const CheckGiftFamourbar& tavern = Hub().famourbar;
    const auto& dishes = tavern.itemsKyNgo;
    // The dishes lie open only before the shuffle and while none has been taken, so a player who
    // returns after a pick finds them covered.
    const bool isOnShow = !isFinishFirtClick && tavern.isChechGift == 0 && tavern.Taken() == 0 && !dishes.empty();
    if (order.size() != dishes.size()) MixOrder(dishes.size());
    FillCells(*grid, dishes.size(), "FamourbarItemUI", [&](Object& cell, size_t i) {
      cell.position = PlaceOf(i);
      // Shuffle and Reveal turn and tilt the cards, so both angles are put back to 0.
      cell.turn = cell.angle = 0;
      // With the order 2, 0, 1 the first card shows dish 2. After the shuffle each card stands for
      // the dish of its own index, which is the index sent to the store.
      const KyNgoItem& dish = dishes[isOnShow ? order[i] : i];
      Card(i).SetContent(dish.gift, isOnShow || dish.isCheckUses, tavern.Price());
      Card(i).Btn->clicked.Add(
          this, [this, i] { SetChooseItem(i); }, "pick");
    });
    FirtGoj->SetActive(isOnShow);
    // This also holds for an empty table, where 0 >= 0, and so the text is chosen once more
    // inside.
    if (tavern.isChechGift >= tavern.Size()) Say(Text(dishes.empty() ? "hub_come_later" : "msg_5h_co_mon_moi_cho_nhe"));
    else Say(Text(tavern.isChechGift == 0 ? "msg_tang_free_mon_dau" : "harbor_restaurant_desc"));
  }

  FamourbarItemUI& Card(size_t i) const { return *CellOf(*grid, i, "FamourbarItemUI").Get<FamourbarItemUI>(); }

  // The dishes are shown in other places than those in which they will lie.
  void MixOrder(size_t count) {
    order.clear();
    // With i entries in the list, the next index can go in at any place from 0 to i, so each index
    // ends up in the order exactly once.
    for (size_t i = 0; i < count; ++i)
      order.insert(order.begin() + Random::ForShow().Range(0, static_cast<int>(i) + 1), i);
  }

  void FirtClick() {
    // Set before the show, because the refresh that follows it must draw the cards covered and not
    // on show again.
    isFinishFirtClick = true;
    FirtGoj->SetActive(false);
    Play(Shuffle(order.size()));
  }

  Routine Shuffle(size_t cards) {
    // A spread of 1 is each card's own place and 0 is the middle of the table. The closer the
    // cards, the more they fan out: at 0, card 0 leans -16 degrees and card 8 leans 16.
    const auto place = [&](float spread, float swirl) {
      for (size_t i = 0; i < cards; ++i) {
        Object& card = Card(i).GetObject();
        card.position = Transform::Make({}, {spread, spread}, swirl).Apply(PlaceOf(i));
        card.angle = (1 - spread) * 4 * (static_cast<float>(i) - 4);
      }
    };
    const auto turn = [&](float degrees) {
      for (size_t i = 0; i < cards; ++i) Card(i).GetObject().turn = degrees;
    };
    Audio::Play("swipe");
    co_await Glide(0.7f, [&](float part) { place(1 - Eased(Ease::InOutCubic, part), 0); });
    co_await Glide(0.25f, [&](float part) { turn(90 * part); });
    // The cards stand edge on at 90 degrees now, so the change from dish to cover is not seen.
    for (size_t i = 0; i < cards; ++i) Card(i).SetContent(GiftItem{GiftItemType::Silver}, false, 0);
    Audio::Play("dice");
    co_await Glide(0.75f, [&](float part) {
      // The cards turn face on in the first third, while they swirl round twice and spread to half
      // width and back.
      turn(-90 * std::max(0.0f, 1 - 3 * part));
      place(0.5f * Arc(part), 720 * part);
    });
    Audio::Play("swipe");
    co_await Glide(0.6f, [&](float part) { place(Eased(Ease::OutBack, part), 0); });
  }

  // The question stands above the dishes, so that a second tap on its yes lifts no other cover.
  void SetChooseItem(size_t position) {
    constexpr float kHeight = 265;
    // Only the press after the first dish asks. The flag is set as the question opens, so a player
    // who declines is not asked again in this round.
    if (Hub().famourbar.isChechGift != 1 || std::exchange(isSoSUser, true)) return Pick(position);
    Confirm(Text("bc_famourbar_warning"), IfShown([this, position] {
              if (isSoSUser) Pick(position);  // Otherwise a new day has brought other dishes meanwhile.
            }),
            kHeight);
  }

  void Pick(size_t position) {
    // The gift is read from the store when the answer arrives, not when the cover is pressed.
    Hub().PickDish(position,
                   IfShown([this, position] { Play(Reveal(position, Hub().famourbar.itemsKyNgo[position].gift)); }));
  }

  Routine Reveal(size_t position, GiftItem dish) {
    FamourbarItemUI& card = Card(position);
    Audio::Play("select");
    co_await Glide(0.4f, [&](float part) { card.GetObject().angle = 5 * part * std::sin(part * 28); });
    // The shake grows to 5 degrees and does not end on a zero of the sine, so the card is set
    // straight here.
    card.GetObject().angle = 0;
    // This also draws the cover as lifted; the last glide puts it back at 0 in its first step and
    // then lifts it.
    card.SetContent(dish, true, 0);
    LandReward(card.GetObject(), dish);
    Cheer();
    co_await Glide(0.4f, [&](float part) { card.Uncover(part); });
    FlyToChips(std::vector<GiftItem>(1, dish), card.GetObject());
  }

  Bound<Object> grid{"grid"}, FirtGoj{"FirtGoj"};
  std::vector<size_t> order;       // The order in which the dishes are shown before they are shuffled.
  bool isFinishFirtClick = false;  // The dishes have been shuffled.
  bool isSoSUser = false;          // The player has been warned that further dishes cost gold.
};
REGISTER_LAYOUT(FamourbarController);

}  // namespace
