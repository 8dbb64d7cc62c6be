// The rewards for levels: three floors of a lighthouse, up which the player's pennant climbs.

#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/pages/Cells.h"
#include "features/activities/hub/pages/HubPage.h"
#include "features/activities/hub/pages/KyNgoItemUI.h"
#include "model/player/BaseUser.h"
#include "ui/cells/HeapCell.h"
#include "ui/effects/Motion.h"
#include "ui/popups/GiftPopup.h"

namespace {

constexpr float kFloor = 172;  // units from one tier up to the next

// One tier of the tower. Ribbon, button and the text for missing levels all follow isReached,
// which the controller works out; the gifts look the same either way.
class EnrollTier : public Component {
 public:
  void Show(const CheckGiftEnroll::Tier& tier, bool isReached) {
    label->SetText(Text("harbor_receive_by_level", tier.level));
    ribbon->SetSprite(isReached ? "ribbon_gold" : "ribbon_night");
    ShowGifts(tier.itemsKyNgo);
    btn->SetInteractable(isReached);
    // The gap is counted from the player's level at the time of drawing: a tier for level 20 shows
    // 5 to a player of level 15.
    missingLb->SetText(isReached ? Text("hub_level_reached")
                                 : Text("hub_levels_missing", tier.level - BaseUser::Instance().level));
  }

  Bound<Button> btn{"btn"};

 private:
  void ShowGifts(const std::vector<KyNgoItem>& items) {
    // One fit is shared by the row and the heap, so both are laid out by the same count and cell
    // size.
    const RowFit fit(items.size(), {252, 84}, {.cell = {84, 84}, .smallest = 0.7f});
    FillCells(*row, fit.shown, "KyNgoItemUI", [&](Object& cell, size_t i) {
      cell.Get<KyNgoItemUI>()->SetContent(items[i]);
      fit.Put(cell, i);
    });
    std::vector<GiftItem> gifts;
    for (const KyNgoItem& item : items) gifts.push_back(item.gift);
    heap->Show(gifts, fit);
  }

  Bound<HeapCell> heap{"heap"};
  Bound<Label> label{"label"}, missingLb{"missingLb"};
  Bound<Image> ribbon{"ribbon"};
  Bound<Object> row{"row"};
};
REGISTER_LAYOUT(EnrollTier);

class EnrollController : public HubPage {
 private:
  void Refresh() override {
    const auto& tiers = Hub().enroll.tiers;
    const int level = BaseUser::Instance().level, reached = Hub().enroll.Reached(level);
    FillCells(*floors, tiers.size(), "EnrollTier", [&](Object& cell, size_t floor) {
      // Lower leaves the claimed cell pushed aside at alpha 0 and those above it a floor down, so
      // place and alpha are set anew here.
      cell.position = {0, kFloor * static_cast<float>(floor)};
      cell.alpha = 1;
      EnrollTier& tier = *cell.Get<EnrollTier>();
      // Reached gives a count: with 2 reached, floors 0 and 1 are shown as reached and floor 2 is
      // not.
      tier.Show(tiers[floor], std::cmp_less(floor, reached));
      tier.btn->GetObject().name = fmt::format("Btn{}", floor + 1);
      tier.btn->clicked.Add(
          this, [this, floor, level = tiers[floor].level] { ClickBtn(floor, level); }, "claim");
    });
    allTaken->SetActive(tiers.empty());
    levelLb->SetText(Text("harbor_receive_by_level", level));
    // A refresh can come while the pennant still climbs; the old tween must end first, or two
    // would move it at once.
    StopTweens(*pennant);
    MoveYTo(*pennant, kFloor * Height(level), 0.7f);
    if (tiers.empty()) Say(Text("hub_levels_top"));
    else Say(Text(reached > 0 ? "hub_levels_ready" : "hub_levels_talk", tiers.front().level));
  }

  // In floors: 0 beside the first tier, and half a floor lower at the foot of the tower.
  static float Height(int level) {
    const auto& tiers = Hub().enroll.tiers;
    const int reached = Hub().enroll.Reached(level);
    // With no tier ahead there is nothing to measure towards, so the pennant stays at the last
    // floor: 2 for three tiers.
    if (reached == std::ssize(tiers))
      return static_cast<float>(tiers.empty() ? CheckGiftEnroll::kTiers - 1 : reached - 1);
    const int below = reached > 0 ? tiers[static_cast<size_t>(reached - 1)].level : 0;
    // Keeps the span at 1 or more, so that the division below never divides by zero.
    const int above = std::max(below + 1, tiers[static_cast<size_t>(reached)].level);
    const float part = static_cast<float>(level - below) / static_cast<float>(above - below);
    // With tiers at 10 and 20, level 15 gives 0 + 0.5 = 0.5. Below the first tier the span is
    // halved: level 5 gives (0.5 - 1) / 2 = -0.25, and level 0 gives -0.5.
    return reached > 0 ? static_cast<float>(reached - 1) + part : (part - 1) / 2;
  }

  void ClickBtn(size_t floor, int level) {
    Hub().ClaimLevel(level, IfShown([this, floor](const std::vector<GiftItem>& gifts) { Play(Lower(floor, gifts)); }));
  }

  // The claimed tier leaves, and those above it come down by a floor.
  Routine Lower(size_t floor, std::vector<GiftItem> gifts) {
    // The gifts are taken by value, since this routine runs on over many frames after the answer
    // that brought them has returned.
    Object& claimed = CellOf(*floors, floor, "EnrollTier");
    Audio::Play("claim");
    Burst(claimed, {1, 0.85f, 0.4f, 1}, 220);
    Cheer();
    co_await Glide(0.45f, [&](float part) {
      claimed.position.x = 260 * Eased(Ease::InBack, part);
      claimed.alpha = 1 - part * part;
    });
    // Each tier above goes from its own floor to the one below: floor 2 falls from 344 to 172.
    co_await Glide(0.35f, [&](float part) {
      for (size_t i = floor + 1; i < floors->Children().size(); ++i)
        floors->Children()[i]->position.y = kFloor * (static_cast<float>(i) - Eased(Ease::OutBounce, part));
    });
    ShowGiftPopup(gifts);
  }

  Bound<Object> floors{"floors"}, pennant{"pennant"}, allTaken{"allTaken"};
  Bound<Label> levelLb{"levelLb"};
};
REGISTER_LAYOUT(EnrollController);

}  // namespace
