// Raises a hero's level by feeding it experience cards and heroes of the lowest quality.

#include <algorithm>

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/NumberText.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/progression/TrainingService.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "ui/cells/Picks.h"
#include "ui/cells/ShowItems.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/growth/ExpBar.h"

// mergeCharacters is the state the methods share: the heroes picked as food for the hero on show.
// A click changes it, UpdateCharInfo turns its experience into a preview of level, stats and rice,
// and UpLevelClicked hands it to the service.
class UpLevelCharacter : public TrainingScreen {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnDisable() override { mergeCharacters.Clear(); }

 private:
  // Food picked for one hero is not carried over to the next.
  void OnChosen() override { mergeCharacters.Clear(); }
  void Show() override;
  void UpdateGrid();
  void UpdateCharInfo();
  void WarnOfRaisedFood();
  void CharClicked(const HeroPtr& pressed);
  HeroPtr Neighbour(int step) const;
  void UpLevelClicked();

  Picks<BaseCharacter, &BaseCharacter::heroNumber> mergeCharacters;
  Bound<Object> nextChar{"NextChar"}, prevChar{"PrevChar"}, VaoGiangHo{"VaoGiangHo"}, bottomObj{"bottomObj"};
  Bound<Object> maxLevel{"maxLevel"}, upLevelBtn{"UpLevelBtn"};
  Bound<Label> currentLevel{"currentLevel"}, ExpPlusTxt{"ExpPlusTxt"}, riceLabel{"riceLabel"};
  Bound<Label> warningLb{"warningLb"};
  Bound<ExpBar> expBar{"expProgressBar"};
  Bound<StatList> stats{"stats"};
  Bound<RecycleList> wrapContent{"wrapContent"};
};
REGISTER_LAYOUT(UpLevelCharacter);

void UpLevelCharacter::Bind(Binder& b) {
  TrainingScreen::Bind(b);
  b.Click("UpLevelClicked", &UpLevelCharacter::UpLevelClicked);
  b.Handle("onNextChar", [this](Widget&) { Choose(Neighbour(1)); });
  b.Handle("onPrevChar", [this](Widget&) { Choose(Neighbour(-1)); });
  b.Handle("StoryBtnClicked", [](Widget&) { OpenFeature("StoryScene"); });
}

void UpLevelCharacter::Show() {
  // Neighbour gives null past either end of the list, so an arrow that leads nowhere is hidden.
  nextChar->SetActive(Neighbour(1) != nullptr);
  prevChar->SetActive(Neighbour(-1) != nullptr);
  maxLevel->SetActive(hero->level >= HeroLevelCap());
  // This limit is not the one that maxLevel uses. A hero at HeroLevelCap() but below
  // MaxLevelUser() shows both the notice and the bottom panel.
  bottomObj->SetActive(hero->level < BaseConfig::Instance().MaxLevelUser());
  // The grid goes first because it drops picks that are no longer food. UpdateCharInfo sums up the
  // picks and would otherwise count them still.
  UpdateGrid();
  UpdateCharInfo();
}

// The arrows pass over heroes who could be fed to others. From such a hero they lead to either end of the list.
HeroPtr UpLevelCharacter::Neighbour(int step) const {
  auto others = CharacterUtil::Instance().GetCharOrdered().ConvertType<BaseCharacter>();
  std::erase_if(others, [](const HeroPtr& one) { return one->color == kPlainColor || one->level > HeroLevelCap(); });
  const auto count = std::ssize(others);
  // For a hero who is not in the filtered list, find stops at the end and own equals count.
  const auto own = std::ranges::find(others, hero->uCharID, &BaseCharacter::uCharID) - others.begin();
  // With three heroes and own at 2, a step of 1 gives 3, which is out of range and returns null. A
  // hero outside the list gets 0 for a step forward and 2 for a step back. An empty list gives
  // null both ways.
  const auto index = own < count ? own + step : step > 0 ? 0 : count - 1;
  return index >= 0 && index < count ? others[static_cast<size_t>(index)] : nullptr;
}

void UpLevelCharacter::UpdateGrid() {
  const std::vector<HeroPtr> food = FoodFor(*hero);
  mergeCharacters.KeepOnly(food);
  VaoGiangHo->SetActive(food.empty());
  // The lambda keeps its own copy of food, since cells are dressed again after this method has
  // returned, as when CharClicked refreshes the list.
  const auto dress = [food](GridItem& cell) {
    // Each cell must hold an item from food, because the index is used unchecked to read the hero
    // below.
    const auto index = std::ranges::find(food, cell.gridItem()) - food.begin();
    cell.button->GetObject().name = fmt::format("Btn{}", index);
    const BaseCharacter& one = *food[static_cast<size_t>(index)];
    cell.SetCaption(Text("training_exp", Grouped(ExpAsFood(one))));
    static_cast<HeroGridItem&>(cell).EnableWarning(one.CharUpdated());
  };
  const auto pressed = [this](GridItem& cell) {
    CharClicked(std::static_pointer_cast<BaseCharacter>(cell.gridItem()));
  };
  ShowItems(*wrapContent, food, pressed, {.dress = dress});
}

void UpLevelCharacter::UpdateCharInfo() {
  const int exp = ExpAsFood(mergeCharacters.All()), cap = HeroLevelCap();
  // The curve gives the experience needed for the next level, and 0 from the cap on: with a cap of
  // 30, level 29 asks for LevelToExp(30) and level 30 gets 0. The cap is captured by value because
  // CharClicked uses the bar again after this method has ended.
  expBar->Show(hero->level, hero->currentExp,
               [cap](int level) { return level < cap ? CharacterUtil::LevelToExp(level + 1) : 0; });
  expBar->Preview(exp);
  // Without picks the hero's own level is taken and not the bar's, so leftover experience alone
  // never shows as a rise.
  const int level = exp > 0 ? expBar->With(exp).level : hero->level;
  // The new level turns red once it reaches the cap. A hero of level 12 fed up to a cap of 15
  // reads "LV.12 › LV.15" with the second part in red.
  const std::string next = " › " + GreenOrRed(level < cap, fmt::format("LV.{}", level));
  currentLevel->SetText(fmt::format("LV.{}{}", hero->level, level > hero->level ? next : ""));
  ExpPlusTxt->SetText(exp > 0 ? Text("training_exp", Grouped(exp)) : "");

  // The level is raised on a copy, so the hero keeps its real stats while food is being picked.
  const BaseCharacter raised = Preview([level](BaseCharacter& copy) { RaiseLevel(copy, level); });
  std::vector<StatChange> rows = StatChanges(StatsOf(*hero), StatsOf(raised));
  const CharacterAttribute& now = hero->attribute;
  // Values and rows are matched by position only. This order has to stay that of the rows from
  // StatsOf, and there must be at least four of them.
  for (size_t i = 0; const float core : {now.coreHP, now.coreAttack, now.coreDefense, now.coreHPRegeneration})
    rows[i++].name += fmt::format(" (1 {} + {})", Text("ui_cap"), NumberText(core));
  stats->Show(std::move(rows));

  const GiftItem rice = RiceFor(*hero, exp);
  const std::string owned = Grouped(BaseUser::Instance().rice), color = Missing(rice) > 0 ? "FF6767" : "FFFFFF";
  // The price in rice depends on the picked experience, so without picks only the owned amount is
  // shown.
  riceLabel->SetText(exp > 0 ? fmt::format("[{}]{}[-]/{}", color, Grouped(rice.number), owned) : owned);
  SetShining(*upLevelBtn, exp > 0 && Missing(rice) == 0);
  WarnOfRaisedFood();
}

void UpLevelCharacter::WarnOfRaisedFood() {
  std::vector<HeroPtr> raised = mergeCharacters.All();
  std::erase_if(raised, [](const HeroPtr& one) { return !one->CharUpdated(); });
  // The label's parent is switched before the early return, so a warning disappears when the last
  // raised hero is unpicked.
  warningLb->GetObject().Parent()->SetActive(!raised.empty());
  if (raised.empty()) return;
  const BaseCharacter& first = *raised.front();
  // A single raised hero is named with level and star, while several are only counted.
  warningLb->SetText(raised.size() == 1 ? Text("training_eats_raised", first.fullName(), first.level, first.star)
                                        : Text("training_eats_many_raised", static_cast<int>(raised.size())));
}

// The first pick is always allowed below the cap: experience that was left over may reach it alone, and needs a meal to
// turn into levels.
void UpLevelCharacter::CharClicked(const HeroPtr& pressed) {
  constexpr const char* kCapped = "ui_msg_thang_cap_thuyen_vien";
  if (hero->level >= HeroLevelCap()) return ShowNoticePopup(Text(kCapped));
  // Taking a pick back is not "one more", so it stays possible when the picks already reach the
  // cap.
  const bool isOneMore = !mergeCharacters.IsEmpty() && !mergeCharacters.Has(pressed);
  // The check looks at the picks so far, without the pressed hero. A pick may therefore overshoot
  // the cap, but once the picks lead to it, the next one is refused.
  if (isOneMore && expBar->With(ExpAsFood(mergeCharacters.All())).level >= HeroLevelCap())
    return ShowNoticePopup(Text(HeroLevelCap() == kLowestLevelCap ? "msg_cap1_chi_tang_thuyen_vien_len5" : kCapped));
  mergeCharacters.Toggle(pressed);
  // A pick does not change which heroes are food, so dressing the cells again is enough and
  // UpdateGrid is not needed.
  wrapContent->Refresh();
  UpdateCharInfo();
}

void UpLevelCharacter::UpLevelClicked() {
  // The picks are not cleared here. UpdateGrid drops the ones that are gone at the next Show.
  TrainingService::Instance().UpLevel(hero, mergeCharacters.All(), ShowingTheChange());
}
