// A try at the next level of a hero's skill. Each failure makes the next try luckier.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/progression/TrainingService.h"
#include "features/progression/training/HeroStand.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "ui/cells/HeroGridItem.h"
#include "ui/cells/ShowItems.h"
#include "ui/effects/AlertEffect.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/Costs.h"
#include "ui/growth/ListCharacters.h"
#include "ui/growth/Pedestal.h"
#include "ui/growth/SkillIcon.h"
#include "ui/scroll/ScrollingText.h"

// Everything on the screen is derived from the chosen hero each time Show runs. Skill levels count
// from 1 while dataLevelSkills counts from 0, so the text of level n is at n - 1 and that of the
// next level at n.
class UpSkillCharacter : public TrainingScreen {
 public:
  void Bind(Binder& b) override;

 private:
  void Show() override;
  void ShowHeroes();
  void ShowLevels();
  void ShowPrice();
  void UpdateBtnClicked();
  void ShowOutcome(bool succeeded);

  Bound<RecycleList> gridObject{"gridObject"};
  Bound<Label> skillName{"skillName"}, skillText{"skillText"}, currentLevel{"currentLevel"}, nextLevel{"nextLevel"};
  Bound<Label> materialName{"materialName"}, tileLabel{"tileLabel"};
  Bound<ScrollingText> currentText{"currentText"}, nextText{"nextText"};
  Bound<CostCell> itemRequire{"itemRequire"};
  Bound<ProgressBar> chance{"chance"};
  Bound<AlertEffect> alert{"alert"};
  Bound<SkillIcon> skillIcon{"skillIcon"};
  Bound<Object> bottomObj{"bottomObj"}, topObj{"topObj"}, upLevelBtn{"upLevelBtn"};
};
REGISTER_LAYOUT(UpSkillCharacter);

void UpSkillCharacter::Bind(Binder& b) {
  TrainingScreen::Bind(b);
  b.Click("UpdateBtnClicked", &UpSkillCharacter::UpdateBtnClicked);
}

void UpSkillCharacter::Show() {
  ShowHeroes();
  ShowLevels();
  ShowPrice();
}

void UpSkillCharacter::ShowHeroes() {
  auto heroes = CharacterUtil::Instance().GetCharOrdered().ConvertType<BaseCharacter>();
  // Heroes with a colour below 1 and the experience card are left out, so they cannot be chosen
  // from this list.
  std::erase_if(heroes, [](const HeroPtr& one) { return one->color < 1 || one->charID == kExpCardId; });
  const auto pressed = [this](GridItem& cell) { Choose(std::static_pointer_cast<BaseCharacter>(cell.gridItem())); };
  // The lambda reads hero when a cell is dressed, so cells that are dressed later mark the hero
  // chosen by then.
  const auto dress = [this](GridItem& cell) {
    ListCharacters::MarkIfChosen(cell, *hero);
    static_cast<HeroGridItem&>(cell).EnableLevelSkill(true);
  };
  ShowItems(*gridObject, heroes, pressed, {.dress = dress});
}

void UpSkillCharacter::ShowLevels() {
  const auto& levels = hero->dataLevelSkills;
  // A negative level becomes a huge number in this cast and fails the range check below, just as
  // one beyond the list does.
  const auto level = static_cast<size_t>(hero->levelSkill);
  // With five texts, level 3 shows levels[2] as current and levels[3] as next. HasTopSkill must be
  // true at the last text, because levels[level] is read whenever hasNext holds.
  const bool hasSkill = level >= 1 && level <= levels.size(), hasNext = hasSkill && !HasTopSkill(*hero);
  skillIcon->Show(hero->skillType);
  skillName->SetText(hasSkill ? hero->skillName : "");
  skillText->SetText(hasSkill ? hero->skillDesc() : Text("msg_ko_co_ky_nang"));
  currentLevel->SetText(hasSkill ? fmt::format("{} {}", Text("ui_hien_tai"), level) : "");
  currentText->SetText(hasSkill ? levels[level - 1] : "");
  nextLevel->SetText(hasNext ? fmt::format("{} {}", Text("ui_cap_sau"), level + 1) : "");
  // There are three cases: the next level's text, a note that the top is reached, or nothing for a
  // hero without a skill.
  nextText->SetText(hasNext ? levels[level] : hasSkill ? Text("msg_ky_nang_dat_cap_cao_nhat") : "");
}

void UpSkillCharacter::ShowPrice() {
  const std::vector<GiftItem> costs = SkillCosts(*hero);
  bottomObj->SetActive(!costs.empty());
  // No costs can mean a finished skill or no skill at all. Only the first shows the top panel, and
  // a hero without skill texts sees neither panel.
  topObj->SetActive(costs.empty() && !hero->dataLevelSkills.empty());
  // The lines below read costs[0] and the table row of the next level, so they need a level that
  // can still be bought.
  if (costs.empty()) return;
  itemRequire->Show(costs[0]);
  // A hero who has to gain a star first sees that condition in red in place of the material's
  // name.
  materialName->SetText(SkillWaitsForStar(*hero) ? GreenOrRed(false, Text("msg_tv_chua_dat_6sao"))
                                                 : DataManager::Instance().GetNameOfItem(costs[0]));
  // The chance is stored with the level to be reached: a try from level 3 to 4 reads the row of 4.
  const int percent = BaseConfig::Instance().LevelSkillAtLevel(hero->levelSkill + 1)->percent;
  const int luck = hero->percentUplevelSkill;
  // The closing bracket is written here, so the opening one has to come from the text ui_may_man.
  tileLabel->SetText(fmt::format("{} {}{}{}%)", Text("msg_ti_le_thanh_cong"), percent, Text("ui_may_man"), luck));
  // Luck adds to the base chance: 40 percent and 15 of luck fill the bar to 55 of 100, while the
  // label names the two apart.
  chance->SetShare(percent + luck, 100);
  SetShining(*upLevelBtn, CanSkillUp(*hero));
}

void UpSkillCharacter::UpdateBtnClicked() {
  // The lambda holds a bare this, so IfAlive has to keep the answer from reaching a screen that is
  // already gone.
  TrainingService::Instance().UpSkill(hero, IfAlive(this, [this](bool succeeded) { ShowOutcome(succeeded); }));
}

// Only the effects are played here, and no number is refreshed. The alert appears for both
// results, then success leaves with a glow and the rest is for failure.
void UpSkillCharacter::ShowOutcome(bool succeeded) {
  alert->Show(succeeded);
  if (succeeded) return stand->model->Glow();
  stand->model->Play("Hurt");
  Audio::Play("miss");
}
