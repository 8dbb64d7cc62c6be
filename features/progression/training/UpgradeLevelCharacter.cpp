// A breakthrough gives a hero more of each main stat, and raises the caps of its cultivation.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/progression/TrainingService.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/Costs.h"

// The hero is set against a preview copy one breakthrough further, and each list shows the
// difference between the two. A click only hands the hero to the service.
class UpgradeLevelCharacter : public TrainingScreen {
 public:
  void Bind(Binder& b) override;

 private:
  void Show() override;
  void ShowRank(const BaseCharacter& next);
  void DotPhaClicked();

  Bound<Label> rankNow{"rankNow"}, rankNext{"rankNext"}, nextName{"nextName"}, ranksLb{"ranksLb"};
  Bound<Label> heading{"heading"};
  Bound<ProgressBar> ranks{"ranks"};
  Bound<StatList> forces{"forces"}, stats{"stats"}, caps{"caps"};
  Bound<CostRow> itemRequireGrid{"itemRequireGrid"};
  Bound<Object> topObj{"topObj"}, upgradeLevelBtn{"upgradeLevelBtn"};
};
REGISTER_LAYOUT(UpgradeLevelCharacter);

void UpgradeLevelCharacter::Bind(Binder& b) {
  TrainingScreen::Bind(b);
  b.Click("DotPhaClicked", &UpgradeLevelCharacter::DotPhaClicked);
}

void UpgradeLevelCharacter::Show() {
  const bool isTop = HasTopBreakthrough(*hero);
  // At the top nothing is raised, so both sides are the same hero and the preview does not go
  // beyond the last breakthrough.
  const BaseCharacter next = isTop ? *hero : Preview(RaiseBreakthrough);
  ShowRank(next);
  heading->SetText(Text(isTop ? "ui_thuyen_vien_dat_gioi_han_dot_pha" : "ui_dot_pha_tang_gioi_han_bdd"));
  stats->Show(StatChanges(StatsOf(*hero), StatsOf(next)));
  // The caps are compared apart from the stats because they only limit what cultivation can add,
  // so a higher cap gives no strength by itself.
  caps->Show(StatChanges(CapsOf(*hero), CapsOf(next)));
  topObj->SetActive(isTop);
  // Grey is only a style here, and the click stays bound at the top.
  upgradeLevelBtn->Get<Button>()->SetStyle(isTop ? "grey" : "green");
  itemRequireGrid->Show(BreakthroughCosts(*hero));
  SetShining(*upgradeLevelBtn, CanBreakThrough(*hero));
}

void UpgradeLevelCharacter::ShowRank(const BaseCharacter& next) {
  const bool isTop = HasTopBreakthrough(*hero);
  const int highest = BaseConfig::Instance().NumOfLevelUpgrade();
  rankNow->SetText(fmt::format("+{}", hero->levelUpgrade));
  // At the top next is the hero itself and would repeat the current rank, so words take the place
  // of the number.
  rankNext->SetText(isTop ? Text("ui_toi_da") : fmt::format("+{}", next.levelUpgrade));
  nextName->SetText(isTop ? Text("ui_dat_gioi_han") : next.fullName());
  // The bar's divisor is kept at 1 or more in case the table has no breakthroughs. With 3 of 10
  // done it is filled to 30 percent.
  ranks->SetShare(hero->levelUpgrade, std::max(highest, 1));
  // The text gets the real highest number, even if it is 0.
  ranksLb->SetText(Text("training_breakthroughs", hero->levelUpgrade, highest));
  // Force gets a list of its own with a single row, in the same form of before and after as the
  // stats.
  forces->Show({{Text("ui_luc_chien"), static_cast<double>(hero->force), next.force}});
}

void UpgradeLevelCharacter::DotPhaClicked() { TrainingService::Instance().BreakThrough(hero, ShowingTheChange()); }
