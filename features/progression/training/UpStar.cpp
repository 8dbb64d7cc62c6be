// One more star, for the hero's own pieces.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/progression/TrainingService.h"
#include "features/progression/training/HeroStand.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/Costs.h"
#include "ui/popups/RecruitSuccessData.h"

namespace {

// StatsOf covers the main stats only, so the four rates are read straight from the attributes and
// added below them.
std::vector<StatChange> StarChanges(const BaseCharacter& before, const BaseCharacter& after) {
  using Stats = CharacterAttribute;
  std::vector<StatChange> rows = StatChanges(StatsOf(before), StatsOf(after));
  // The first entry is spelled out as a std::pair so that the type of the list can be deduced. The
  // entries in bare braces are then converted to it.
  for (const auto& [key, rate] : {std::pair("crit", &Stats::crit),
                                  {"enduring", &Stats::enduring},
                                  {"accuracy", &Stats::accuracy},
                                  {"dodges", &Stats::dodges}}) {
    rows.push_back(StatLine(key, before.attribute.*rate, after.attribute.*rate));
  }
  return rows;
}

}  // namespace

// Show compares the hero with a copy that has one more star, on two stands side by side. At the
// top star only nextStand stays, with the hero as it is.
class UpStar : public TrainingScreen {
 public:
  void Bind(Binder& b) override;

 private:
  void Show() override;
  void UpStarClicked();

  Bound<HeroStand> nextStand{"nextStand"};
  Bound<StatList> stats{"stats"};
  Bound<Label> levelObj{"levelObj"};
  Bound<CostRow> itemRequireGrid{"itemRequireGrid"};
  Bound<Object> topObj{"topObj"}, upStarBtn{"UpStarBtn"}, arrow{"arrow"};
};
REGISTER_LAYOUT(UpStar);

void UpStar::Bind(Binder& b) {
  TrainingScreen::Bind(b);
  b.Click("UpStarClicked", &UpStar::UpStarClicked);
}

void UpStar::Show() {
  const bool isTop = HasTopStar(*hero);
  // At the top there is no further star to preview, so the hero is compared with itself.
  const BaseCharacter next = isTop ? *hero : Preview(RaiseStar);
  nextStand->Show(next);
  stand->GetObject().SetActive(!isTop);
  arrow->SetActive(!isTop);
  // The second stand mirrors the first: with stand at -180 it goes to 180. At the top it moves to
  // the middle, as it is then alone. The place is set on every Show, since the next hero chosen
  // may need the other one.
  nextStand->GetObject().position.x = isTop ? 0 : -stand->GetObject().position.x;
  stats->Show(StarChanges(*hero, next));
  const int level = LevelForNextStar(*hero);
  // The level needed for the next star is green once the hero has it and red before.
  levelObj->SetText(isTop ? Text("msg_tv_da_dat_so_sao_cao_nhat")
                          : GreenOrRed(hero->level >= level, Text("msg_tv_dat_cap") + std::to_string(level)));
  topObj->SetActive(isTop);
  upStarBtn->Get<Button>()->SetStyle(isTop ? "grey" : "green");
  itemRequireGrid->Show(StarCosts(*hero));
  SetShining(*upStarBtn, CanStarUp(*hero));
}

void UpStar::UpStarClicked() {
  // The hero is captured at the click, so the success screen shows the one that was raised even if
  // another is chosen before the answer. UpStarSuccess expects a collection of exactly one.
  const auto show = [grown = hero](const BaseCharacter&) { OpenFeature("UpStarSuccess", RecruitSuccessData{{grown}}); };
  TrainingService::Instance().UpStar(hero, IfAlive(this, show));
}
