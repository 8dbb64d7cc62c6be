// The treasury's donation box: an urn that the guild's silver of the day fills, and the chests along its bar.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/guild/treasury/ShopGuildService.h"
#include "features/guild/widgets/OfferingCard.h"
#include "model/guild/GuildUtil.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/popups/BoxNotifyPopup.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/Chip.h"
#include "ui/widgets/Countdown.h"

namespace {

constexpr float kPouring = 0.8f;  // seconds that coins fall into the urn

ShopGuildService& Service() { return ShopGuildService::Instance(); }
const TuBaoBonModel& Model() { return Service().tuBaoBon; }

// Round amounts have texts of their own, by their tens of thousands.
std::string AmountText(std::string_view prefix, int silver) {
  // An amount of 500,000 with the prefix "ui_van_" looks for the key "ui_van_50"; without such a
  // text the number is written out in groups.
  const std::string key = fmt::format("{}{}", prefix, silver / 10'000);
  return TextTable::Has(key) ? Text(key) : Grouped(silver);
}

// A chest on the bar. It keeps a copy of its data, but works out its status from the model both
// when drawn and when pressed.
class BoxShopGuildItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("OnClick", &BoxShopGuildItem::OnClick); }

  void SetData(const DonationGift& shown) {
    chest = shown;
    const TuBaoBonModel::Status status = Model().StatusOf(chest);
    box->kind = chest.opensAt >= 10'000'000 ? "gold" : chest.opensAt >= 5'000'000 ? "silver" : "bronze";
    // Chests from 20,000,000 on, where the bar ends, are drawn 15 percent larger.
    box->size = Vec2{88, 77} * (chest.opensAt >= 20'000'000 ? 1.15f : 1);
    // Half the height is added so that chests of both sizes stand on the same line: a height of 77
    // gives 50.5.
    box->GetObject().position.y = 12 + box->size.y / 2;
    box->Set(Chest::StateOf(status == TuBaoBonModel::kClaimed, status == TuBaoBonModel::kClaimable));
    price->SetText(AmountText("ui_van_", chest.opensAt));
  }

 private:
  void OnClick() {
    // Only the effects depend on this cell still being there; the service records the claim in any
    // case.
    const auto received = IfAlive(this, [this](const GiftModel& gifts) {
      Audio::Play("claim");
      Burst(box->GetObject());
      FlyToChips(gifts.list, box->GetObject());
    });
    const auto claim = [id = chest.id_gift, received](bool) { Service().ReceiveGift(id, received); };
    ScreenManager::Instance()->PopUp(
        "BoxNotifyPopup", BoxNotifyPopupData{Text("ui_qua_tu_bao_bon"), Model().StatusOf(chest), chest.gifts, claim});
  }

  DonationGift chest;
  Bound<Chest> box{"box"};
  Bound<Label> price{"price"};
};

// Redraws the box whenever the service or the guild reports a change. Such signals come for many
// reasons, so ShowTotal compares totals before it animates and UpdateGridBox reuses its cells.
class TuBaoBonTab : public Component {
 protected:
  void OnStart() override {
    Watch(*this, Service().changed, [this] { ReLoadData(); });
    Watch(*this, GuildUtil::Instance().changed, [this] { ReLoadData(); });
    ReLoadData();
  }
  void OnEnable() override {
    if (!Service().firstUpdateDonate) Service().UpdateData();
  }

 private:
  void ReLoadData() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild || !Service().firstUpdateDonate) return;
    joinLb->SetText(Text("treasury_donors", Model().number_member_join, guild->num_member));
    turnsLb->SetText(Text("ui_hom_nay_con_lan", Model().turn_donate_in_day));
    // When the day runs out the box is read anew, which brings the new day's totals, turns and
    // end.
    timeLb->Until(Model().remainTime, [] { Service().UpdateData(); });
    ShowTotal(Model().total_donation_inday);
    UpdateGridBox();
    UpdateGridButtons();
  }

  void ShowTotal(int total) {
    const int before = std::exchange(shownTotal, total);
    // Without this, each unrelated signal would start the count and the bar's movement again.
    if (total == before) return;
    CountTo(*totalLb, total);
    // Two animations would fight over the bar, so the old one ends first and the new one sets out
    // from the place reached so far.
    filling.Stop();
    filling = Animate(*this, slider->Get(), TuBaoBonModel::PlaceOnBar(total), kPouring, [this](float place) {
      constexpr float kLowest = 84, kRise = 80;  // of the silver in the urn
      slider->Set(place);
      // The root lifts the heap quickly at first: at a quarter of the bar it has already risen
      // half its way, to 84 + 40 = 124.
      heap->position.y = kLowest + kRise * std::sqrt(place);
    });
    // Coins fall only for silver that was added while the tab was showing a total: not on the
    // first drawing, where before is -1, nor when a new day lowers the total.
    if (before < 0 || total < before) return;
    coins->Play();
    Pulse(*urn, 1.05f, 0.3f).Wait(kPouring / 2);
    Audio::Play("coin");
  }

  void UpdateGridBox() {
    const std::vector<DonationGift>& chests = Model().listGift;
    // Cells are made anew only when the number of chests differs; otherwise they are filled again
    // in place.
    if (gridBox->Children().size() != chests.size()) {
      gridBox->DestroyChildren();
      for (size_t i = 0; i < chests.size(); ++i) {
        Layout::Create("BoxShopGuildItem", *gridBox).name = fmt::format("item_{}", i);
      }
    }
    for (size_t i = 0; i < chests.size(); ++i) {
      Object& cell = *gridBox->Children()[i];
      // Measured from the middle of the bar: a chest at 5,000,000 has place 1/3, so on a bar 600
      // wide it sits at -100.
      cell.position.x = (TuBaoBonModel::PlaceOnBar(chests[i].opensAt) - 0.5f) * slider->size.x;
      cell.Get<BoxShopGuildItem>()->SetData(chests[i]);
    }
  }

  void UpdateGridButtons() {
    // A copy, which the fill callback takes along, so cells drawn later do not read a list that
    // has been replaced meanwhile.
    const std::vector<DonationSilver> options = Model().listSilver;
    const bool hasTurns = Model().turn_donate_in_day > 0;
    gridButtons->Fill(static_cast<int>(options.size()), [=, this](Object& cell, int place) {
      const DonationSilver& option = options[static_cast<size_t>(place)];
      OfferingCard& card = *cell.Get<OfferingCard>();
      card.Show({.place = place,
                 .title = AmountText("ui_van_bac_", option.Silver()),
                 .note = Text("ui_tang_uy_tin", option.prestige),
                 .price = {.type = GiftItemType::Silver, .number = option.Silver()},
                 .isOpen = hasTurns},
                [this, option] { OnClickBtnDonation(option); });
      card.GetPriceButton().GetButton().SetInteractable(hasTurns);
    });
  }

  void OnClickBtnDonation(const DonationSilver& option) {
    // Ignores a press while the thanks for the last donation are still pending, so one donation's
    // effects end before the next is sent.
    if (IsWaiting("thank")) return;
    const auto donated = [this, silver = option.Silver()](const DonationResult& result) {
      const auto thank = [=] { Thank(silver, result); };
      // Holds the thanks back until the coins have fallen into the urn.
      After(kPouring, thank, "thank");
    };
    Service().DonateSilver(option, IfAlive(this, donated));
  }

  static void Thank(int silver, const DonationResult& result) {
    ShowGoodNews(Text("ui_da_quyen_gop_bac", Grouped(silver)));
    if (!result.up_level) return;
    Audio::Play("levelup");
    ShowGoodNews(Text("donation_silver", result.level_guild));
  }

  // Below any real total, so the first drawing counts as a change, yet brings no coins.
  int shownTotal = -1;
  Tween filling;
  Bound<Countdown> timeLb{"timeLb"};
  Bound<Label> joinLb{"joinLb"}, totalLb{"totalLb"}, turnsLb{"turnsLb"};
  Bound<ProgressBar> slider{"slider"};
  Bound<Object> gridBox{"gridBox"}, urn{"urn"}, heap{"heap"};
  Bound<RecycleList> gridButtons{"gridButtons"};
  Bound<ParticleView> coins{"coins"};
};

}  // namespace

REGISTER_LAYOUT(BoxShopGuildItem);
REGISTER_LAYOUT(TuBaoBonTab);
