// How many units of an offer the player wants, and what they cost.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/treasury/ShopGuildBuyPopupData.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/DataManager.h"
#include "ui/growth/Costs.h"
#include "ui/offers/GiftStrip.h"
#include "ui/offers/Points.h"
#include "ui/widgets/CountSlider.h"

class ShopGuildBuyPopup : public GuildScreen {
 public:
  void Bind(Binder& b) override {
    b.Click("ClickBtnBuy", &ShopGuildBuyPopup::ClickBtnBuy);
    // Turns the slider's place into a whole number, with halves going to the even one: place 0.5
    // gives 2 of 5 (from 2.5) and 4 of 7 (from 3.5).
    slider->rule = [](float place, int most) { return static_cast<int>(RoundHalfEven(double{place} * most)); };
    slider->changed.Add(this, [this](int) { OnChangeSlider(); });
  }

  void OnSet(const ScreenData& data) override {
    itemShop = data.ValueOf<ShopGuildBuyPopupData>();
    const ShopItemModel& offer = itemShop.items;
    gifts->Show(offer.gifts);
    // The first gift lends the offer its name, and an offer without gifts has a blank one.
    nameLb->SetText(offer.gifts.empty() ? "" : DataManager::Instance().GetNameOfItem(offer.gifts.front()));
    ownedLb->SetText(Text("treasury_prestige_held", Grouped(Prestige())));
    slider->Show(offer.number_in_day);
  }

 private:
  static int Prestige() { return GuildUtil::Own().reputation_using_point; }
  // Multiplied in 64 bits and then capped: 1,000 units at 3,000,000 would overflow an int, so the
  // price becomes INT32_MAX.
  int Price() const {
    return static_cast<int>(std::min<int64_t>(int64_t{itemShop.items.price} * slider->Count(), INT32_MAX));
  }

  void OnChangeSlider() {
    qty->SetText(std::to_string(slider->Count()));
    buyBtn->Show(Points::Guild, Price(), Prestige());
  }

  void ClickBtnBuy() {
    // Compared again at the press, since the prestige may have changed while the popup was open.
    // The callback is emptied before it is called, so a second press cannot order twice.
    if (Prestige() < Price()) ShowAlertPopup("", Text("shop_guild_4"));
    else if (itemShop.callback) std::exchange(itemShop.callback, {})(slider->Count());
    // Closes after a refusal too, so another try starts from the shop's list.
    OnCloseBtnTapped();
  }

  ShopGuildBuyPopupData itemShop;
  Bound<GiftStrip> gifts{"gifts"};
  Bound<Label> nameLb{"nameLb"}, qty{"qty"}, ownedLb{"ownedLb"};
  Bound<CountSlider> slider{"slider"};
  Bound<PriceButton> buyBtn{"buyBtn"};
};
REGISTER_LAYOUT(ShopGuildBuyPopup);
