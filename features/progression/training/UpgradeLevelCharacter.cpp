// A breakthrough: more of each main stat, and more room for cultivation.

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/progression/TrainingService.h"
#include "features/progression/training/HeroStand.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/Costs.h"

class UpgradeLevelCharacter : public TrainingScreen {
 public:
  void Bind(Binder& b) override;

 private:
  void Show() override;
  void DotPhaClicked();

  Ref<HeroStand> nextStand;
  Ref<Label> heading;
  Ref<StatList> stats, caps;
  Ref<CostRow> itemRequireGrid;
  Ref<Object> topObj, upgradeLevelBtn;
};
REGISTER_LAYOUT(UpgradeLevelCharacter);

void UpgradeLevelCharacter::Bind(Binder& b) {
  TrainingScreen::Bind(b);
  b("nextStand", nextStand)("topObj", topObj)("heading", heading)("stats", stats)("caps", caps);
  b("itemRequireGrid", itemRequireGrid)("upgradeLevelBtn", upgradeLevelBtn);
  b.Click("DotPhaClicked", &UpgradeLevelCharacter::DotPhaClicked);
}

void UpgradeLevelCharacter::Show() {
  const bool isTop = HasTopBreakthrough(*hero);
  const BaseCharacter next = isTop ? *hero : Preview(RaiseBreakthrough);
  nextStand->Show(next);
  if (isTop) nextStand->charName->SetText(Text("ui_dat_gioi_han"));
  heading->SetText(Text(isTop ? "ui_thuyen_vien_dat_gioi_han_dot_pha" : "ui_dot_pha_tang_gioi_han_bdd"));
  stats->Show(StatChanges(StatsOf(*hero), StatsOf(next)));
  caps->Show(StatChanges(CapsOf(*hero), CapsOf(next)));
  topObj->SetActive(isTop);
  upgradeLevelBtn->Get<Button>()->SetStyle(isTop ? "grey" : "green");
  itemRequireGrid->Show(BreakthroughCosts(*hero));
  SetShining(*upgradeLevelBtn, CanBreakThrough(*hero));
}

void UpgradeLevelCharacter::DotPhaClicked() { TrainingService::Instance().BreakThrough(hero, ShowingTheChange()); }
