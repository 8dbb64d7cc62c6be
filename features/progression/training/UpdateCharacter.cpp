// Cultivation: the outcome is paid for first, then looked at, and saved or thrown away.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/progression/TrainingService.h"
#include "features/progression/training/HeroStand.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/DataManager.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/Costs.h"
#include "ui/growth/Pedestal.h"

namespace {

// The sign is written apart from the absolute value: -85 gives "[FF7A6B]-85[-]". No change counts
// as a gain and gives a green "+0".
std::string ChangeText(int change) {
  return fmt::format("[{}]{}{}[-]", change < 0 ? "FF7A6B" : "6BF55F", change < 0 ? "-" : "+",
                     Grouped(std::abs(change)));
}

class CultivationRow : public Component {
 public:
  void Show(const BaseCharacter& hero, size_t index) {
    // The same index is used for the names, stats, cultivated values and caps, so all four have to
    // keep the order of kMainStats.
    const int cultivated = CultivatedOf(hero)[index], cap = CapsOf(hero)[index];
    nameLb->SetText(GetNamePromoteType(kMainStats[index]));
    CountTo(*stat, StatsOf(hero)[index]);
    // The cap is copied into the lambda because the text is made anew while the number counts,
    // after Show has returned.
    CountTo(*value, cultivated, [cap](int shown) { return Grouped(shown) + "/" + Grouped(cap); });
    // A cap of 0 is raised to 1 so that the share has a divisor.
    bar->SetShare(cultivated, std::max(cap, 1));
  }

  Bound<Label> change{"change"};

 private:
  Bound<Label> nameLb{"nameLb"}, stat{"stat"}, value{"value"};
  Bound<ProgressBar> bar{"bar"};
};
REGISTER_LAYOUT(CultivationRow);

}  // namespace

// The pending outcome is kept by TrainingService and not here, and Show derives the stage from it.
// Without one the cultivation buttons are offered. An outcome without a known change shows
// question marks, and one with a change shows the differences. In both of these cases the panel to
// save or drop it is up.
class UpdateCharacter : public TrainingScreen {
 public:
  void Bind(Binder& b) override;

 private:
  void OnChosen() override;
  void Show() override;
  void Cultivate(int times);
  void ShowOutcome();
  void ConfirmCallback();
  void DropPreview();

  // The rows stand in the order of kMainStats, since Show hands each one its position as the index
  // of its stat.
  BoundRow<CultivationRow, kMainStats.size()> rows{"hp", "attack", "defense", "hp_regeneration"};
  Bound<Toggle> normalCheck{"normalCheck"}, advanceCheck{"advanceCheck"};
  Bound<CostRow> costs{"costs"};
  Bound<Label> owned{"owned"}, modeHint{"modeHint"}, question{"question"};
  Bound<Object> upgradeObj{"upgradeObj"}, confirmObj{"confirmObj"}, up1TimeBtn{"up1TimeBtn"};
};
REGISTER_LAYOUT(UpdateCharacter);

void UpdateCharacter::Bind(Binder& b) {
  TrainingScreen::Bind(b);
  b.Handle("updateOneTime", [this](Widget&) { Cultivate(1); });
  b.Handle("updateTenTime", [this](Widget&) { Cultivate(10); });
  b.Handle("update100Time", [this](Widget&) { Cultivate(100); });
  b.Click("ConfirmCallback", &UpdateCharacter::ConfirmCallback).Click("cancelCallback", &UpdateCharacter::DropPreview);
  // The price and the hint depend on the mode, so a switch runs the whole Show again.
  advanceCheck->changed.Add(this, [this](bool) { Show(); });
}

// Each newly chosen hero starts in the normal mode.
void UpdateCharacter::OnChosen() { normalCheck->Set(true); }

void UpdateCharacter::Show() {
  const TrainingService::Outcome* outcome = TrainingService::Instance().OutcomeFor(*hero);
  const bool isSeen = outcome && outcome->change;
  // The rows show what KeptOf leaves of the change and not the raw change. While none is known, it
  // is given zeros.
  const MainStats kept = KeptOf(*hero, isSeen ? *outcome->change : MainStats());
  for (size_t i = 0; i < rows.size(); ++i) {
    rows[i]->Show(*hero, i);
    // A stat at its cap reads as full unless the outcome moves it: at 200 of 200 a kept change of
    // 0 shows ui_toi_da, but -5 shows as -5.
    const bool staysAtCap = kept[i] == 0 && CultivatedOf(*hero)[i] >= CapsOf(*hero)[i];
    const std::string change = isSeen ? ChangeText(kept[i]) : outcome ? "?" : "";
    rows[i]->change->SetText(staysAtCap ? Text("ui_toi_da") : change);
  }
  upgradeObj->SetActive(!outcome);
  confirmObj->SetActive(outcome);
  question->SetText(Text(isSeen ? "training_preview" : "training_unseen"));
  // The price shown is for one time, though the other buttons cultivate 10 or 100 times.
  const std::vector<GiftItem> price = CultivationCosts(1, advanceCheck->IsOn());
  costs->Show(price);
  const char* mode = advanceCheck->IsOn() ? "training_high_hint" : "training_normal_hint";
  // When each stat stands at its cap, that hint takes the place of the one for the mode.
  modeHint->SetText(Text(CultivatedOf(*hero) == CapsOf(*hero) ? "training_caps_hint" : mode));
  // The rest names the first item of the price and needs at least one.
  if (price.empty()) return;
  const std::string name = DataManager::Instance().GetNameOfItem(price[0]);
  owned->SetText(fmt::format("{}{}: {}", Text("ui_con"), name, Grouped(Owned(price[0]))));
  SetShining(*up1TimeBtn, CanCultivate(*hero));
}

void UpdateCharacter::Cultivate(int times) {
  // IfAlive covers a closed screen, but the player may also have chosen another hero before the
  // answer. The effects would then play on the wrong one.
  const auto show = [this, cultivated = hero] {
    if (hero == cultivated) ShowOutcome();
  };
  TrainingService::Instance().Cultivate(hero, times, advanceCheck->IsOn(), IfAlive(this, show));
}

void UpdateCharacter::ShowOutcome() {
  Show();
  // Show has filled in the texts by now, so they can pop in one after another, at 0.08, 0.16, 0.24
  // and 0.32.
  for (float delay = 0; const Ref<CultivationRow>& row : rows) PopIn(row->change->GetObject(), delay += 0.08f);
  stand->model->Play("Attack2");
  Audio::Play("dice");
}

void UpdateCharacter::ConfirmCallback() {
  const auto saved = [this](const BaseCharacter&) {
    Show();
    stand->model->Glow();
  };
  TrainingService::Instance().SaveCultivation(hero, IfAlive(this, saved));
}

void UpdateCharacter::DropPreview() {
  TrainingService::Instance().DropCultivation();
  // DropCultivation takes no callback, so the screen is drawn again at once.
  Show();
}
