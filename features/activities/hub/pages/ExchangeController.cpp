// The black market: gold goes on one pan of the scales, and silver or rice on the other.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/activities/hub/pages/Cells.h"
#include "features/activities/hub/pages/HubPage.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/Chip.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"

namespace {

using Market = CheckGiftExchange;

class MarketOffer : public Component {
 public:
  // The yield is the same for each swap of a kind, while the price and the count of swaps are
  // asked of the market's present state.
  void Show(const Market& market, SwapKind kind) {
    const char* count = kind == SwapKind::Silver ? "harbor_market_swap_silver" : "harbor_market_swap_meat";
    quantity->SetText("+" + Grouped(Market::Yield(kind).number));
    info->SetText(Text(count, market.Swaps(kind), market.sumExchange));
    btn->Show({.type = GiftItemType::Gold, .number = market.Price(kind)});
  }

  Bound<Image> goods{"goods"};
  Bound<PriceButton> btn{"btn"};

 private:
  Bound<Label> quantity{"quantity"}, info{"info"};
};
REGISTER_LAYOUT(MarketOffer);

// A chest on the slider has three looks: open once claimed, closed with a gold caption and the
// effect while it can be claimed, and plainly closed before that.
class MarketChest : public Component {
 public:
  void Show(const Market& market, size_t milestone) {
    const bool canClaim = market.CanClaim(milestone);
    image->SetSprite(market.isClaimed[milestone] ? "ruong16_open" : "ruong16_close");
    caption->SetText(Text("hub_swaps", Market::kMilestones[milestone]));
    caption->color = canClaim ? Theme::GetColor("gold") : Color();
    ef->SetActive(canClaim);
    btn->GetObject().name = fmt::format("{}lan", Market::kMilestones[milestone]);
  }

  Bound<Button> btn{"btn"};

 private:
  Bound<Image> image{"image"};
  Bound<Label> caption{"caption"};
  Bound<Object> ef{"ef"};
};
REGISTER_LAYOUT(MarketChest);

class ExchangeController : public HubPage {
 public:
  // The two offers stay for the life of the page, so their buttons are wired once here; the chests
  // are cells and get their handlers in Refresh.
  void Bind(Binder&) override {
    for (const SwapKind kind : {SwapKind::Silver, SwapKind::Rice})
      Offer(kind).btn->GetButton().clicked.Add(this, [this, kind] { Swap(kind); });
  }

 private:
  MarketOffer& Offer(SwapKind kind) const { return kind == SwapKind::Silver ? *silver : *rice; }

  void Refresh() override {
    const Market& market = Hub().exchange;
    for (const SwapKind kind : {SwapKind::Silver, SwapKind::Rice}) Offer(kind).Show(market, kind);
    Say(Text("harbor_market_swap_desc", BaseUser::Instance().vip, market.sumExchange, market.sumExchange));
    Slider->SetShare(market.Total(), Market::kMilestones.back());
    FillCells(*chests, Market::Chests().size(), "MarketChest", [&](Object& cell, size_t i) {
      // Chests stand on the same scale as the bar, whose full length is the last milestone: on a
      // bar 400 wide, milestone 10 of 40 stands at 100.
      cell.position.x = Slider->size.x * static_cast<float>(Market::kMilestones[i]) / Market::kMilestones.back();
      cell.Get<MarketChest>()->Show(market, i);
      cell.Get<MarketChest>()->btn->clicked.Add(
          this, [this, &cell, i] { ShowInfoItemChoDen(cell, i); }, "milestone");
    });
    // Weigh ends with both loads lying on the pans, so they are hidden and the beam is levelled
    // here for the next swap.
    goldLoad->SetActive(false);
    goodsLoad->GetObject().SetActive(false);
    Tip(0);
  }

  // The scales move only once the store has answered, and not if the player has left the page by
  // then.
  void Swap(SwapKind kind) {
    Hub().Swap(kind, IfShown([this, kind] { Play(Weigh(kind)); }));
  }

  // A press claims the chest if it can be claimed. Otherwise, too early or already claimed, it
  // only tells what the chest holds.
  void ShowInfoItemChoDen(Object& chest, size_t milestone) {
    if (Hub().exchange.CanClaim(milestone)) return Hub().ClaimMilestone(milestone, IfShown(ShowGiftPopup));
    const GiftItem gift = Market::Chests()[milestone];
    const std::string name = DataManager::Instance().GetGiftInfo(gift).name;
    const std::string holds = fmt::format("{} {} {}", Text("ui_gom"), Grouped(gift.number), name);
    GiftItemDetailTooltip::DefaultTooltip(chest).Show(SimpleTextTooltipData{gift, name, holds}, chest);
  }

  // The pans hang upright from the ends of the beam.
  void Tip(float degrees) {
    // The pans get the opposite angle to cancel the beam's: with the beam at 12 they stand at -12.
    beam->angle = degrees;
    goldPan->angle = goodsPan->angle = -degrees;
  }

  Routine Drop(Ref<Object> load) {
    load->SetActive(true);
    co_await Glide(0.2f, [&](float part) {
      // The load falls ever faster, from 90 through 67.5 at half time to 0, and is fully visible
      // after a third of the way.
      load->position.y = 90 * (1 - part * part);
      load->alpha = std::min(1.0f, 3 * part);
    });
  }

  // Gold falls first and tips the beam to 12 degrees, then the goods fall and bring it back to 0.
  // The order matters, as each swing starts from the angle at which the last one ended.
  Routine Weigh(SwapKind kind) {
    constexpr float kTipped = 12;
    // One load object serves both kinds, so it takes the picture of the chosen offer before it is
    // shown.
    goodsLoad->SetSprite(Offer(kind).goods->SpriteName());
    co_await Drop(goldLoad);
    Audio::Play("coin");
    co_await Glide(0.25f, [this](float part) { Tip(kTipped * Eased(Ease::OutBack, part)); });
    co_await Drop(&goodsLoad->GetObject());
    Audio::Play("equip");
    // The elastic ease overshoots, so the beam swings past level a few times before it rests.
    co_await Glide(0.55f, [this](float part) { Tip(kTipped * (1 - Eased(Ease::OutElastic, part))); });
    Burst(*goodsLoad->GetObject().Parent());
    FlyToChips(std::vector<GiftItem>(1, Market::Yield(kind)), goodsLoad->GetObject());
    Cheer();
  }

  Bound<MarketOffer> silver{"silver"}, rice{"rice"};
  Bound<ProgressBar> Slider{"Slider"};
  Bound<Object> chests{"chests"}, beam{"beam"}, goldPan{"goldPan"}, goodsPan{"goodsPan"}, goldLoad{"goldLoad"};
  Bound<Image> goodsLoad{"goodsLoad"};
};
REGISTER_LAYOUT(ExchangeController);

}  // namespace
