// The gallery's page of growth and reward.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "ui/growth/Costs.h"
#include "ui/growth/ExpBar.h"
#include "ui/growth/Pedestal.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/Moment.h"
#include "ui/rewards/RewardRow.h"

namespace {

class GalleryGrowth : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Click("OpenChest", &GalleryGrowth::OpenChest)
        .Click("Cheer", &GalleryGrowth::Cheer)
        .Click("Feed", &GalleryGrowth::Feed);
  }

  void OnSet(const ScreenData&) override {
    model->ShowHero(6);
    chest->Set(Chest::State::Ready);
    // Level 11 takes 1100 and level 19 takes 1900; from 20 on the function returns 0.
    exp->Show(11, 400, [](int level) { return level < 20 ? level * 100 : 0; });
    exp->Preview(kMeal);
    stats->Show(changes);
    costs->Show({{GiftItemType::Item, 14, 3}, {GiftItemType::HeroPiece, 6, 20}, {GiftItemType::Food, 0, 50}});
    feed->Show({GiftItemType::Silver, 0, 1200});
    // Joins the two halves of the chest's show: OpenChest only lets the rewards land, and the
    // flight follows from this event.
    rewards->landed.Add(
        this, [this] { rewards->Fly(); }, "fly");
  }

 private:
  // Shared by the preview and by Feed, so the bar gains what it announced. Added to 400 at level
  // 11 it makes 2500, which pays the 1100 and 1200 of two levels and leaves 200 in level 13.
  static constexpr int kMeal = 2100;

  void OpenChest() {
    // The rewards wait for the chest's callback instead of landing at the tap.
    chest->Open([this] {
      rewards->Land(
          {{GiftItemType::Silver, 0, 125'000}, {GiftItemType::Gold, 0, 50}, {GiftItemType::HeroPiece, 24, 5}});
    });
  }
  void Cheer() { Celebrate({.title = "Thuyền viên mới", .heroId = 24, .text = "Cả tàu reo mừng!", .stats = changes}); }
  void Feed() {
    // Asks for the price the button shows; if the player can't pay, nothing on the page moves.
    if (!CanPay({feed->Price()})) return;
    exp->Gain(kMeal);
    stats->CountUp();
    model->Glow();
  }

  // Shown by both the list and the celebration. It holds a rise, one with decimals and a unit, a
  // fall from 120 to 112, and a value without a second one.
  const std::vector<StatChange> changes = {
      {"Sinh lực", 12'540, 13'980}, {"Bạo kích", 42.75, 45, "%"}, {"Tốc độ", 120, 112}, {"Phòng thủ", 310}};
  Bound<Pedestal> model{"model"};
  Bound<Chest> chest{"chest"};
  Bound<ExpBar> exp{"exp"};
  Bound<StatList> stats{"stats"};
  Bound<CostRow> costs{"costs"};
  Bound<RewardRow> rewards{"rewards"};
  Bound<PriceButton> feed{"feed"};
};
REGISTER_LAYOUT(GalleryGrowth);

}  // namespace
