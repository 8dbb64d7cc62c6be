/*
 * Books a battle at a gate, or a sweep, and then plays its result. Apply sets up the widgets for a
 * win or a defeat and works out where the experience bar starts, while RecModel still holds the
 * battle. Present then shows the crew and, after a win, waits until the lucky gifts and other
 * screens no longer cover it, before stars, experience, silver, food and gifts follow. After a
 * defeat it stops early, and the buttons lead to screens that can strengthen the team.
 */
#include "combat/screens/after/FinishCombatScene.h"

#include "combat/rules/records/RecModel.h"
#include "combat/screens/BattleNews.h"
#include "combat/screens/after/LuckyBoxPopup.h"
#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Vacancy.h"
#include "model/player/BaseUser.h"
#include "model/story/GateItem.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/ExpBar.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"

REGISTER_LAYOUT(FinishCombatScene);

namespace {

// What it takes to leave a level stands in the row of the level above it. 0 means that there is no
// such row, so the level is the last one.
int ExpToLeave(int level) {
  const ConfigLevel* next = BaseConfig::Instance().ExpOfUserLevel(level + 1);
  return next ? next->exp : 0;
}

struct Standing {
  int level, exp;
};
// Before the battle. If the line has broken at its end, the player was read anew and holds the gain already.
Standing StandingBefore(const ResultItem& result) {
  const BaseUser& user = BaseUser::Instance();
  Standing stood{user.level, user.current_exp};
  // The gain is already in the player only if both level and experience match the result.
  // Otherwise the player still stands where they stood before, and nothing is taken off. The last
  // level has no bar to wind back either.
  const bool isCounted = result.isWin && user.level == result.level && user.current_exp == result.current_exp;
  if (!isCounted || ExpToLeave(user.level) == 0) return stood;
  // Takes the gain off and walks down the levels while the rest is negative. At level 5 with 30
  // experience, a gain of 100 leaves -70; if leaving level 4 takes 80, the player stood at level 4
  // with 10.
  stood.exp = AddClamped(stood.exp, -std::max(result.add_exp, 0));
  while (stood.exp < 0 && stood.level > 1) stood.exp += ExpToLeave(--stood.level);
  // At level 1 the walk ends, even if something is still missing.
  stood.exp = std::max(stood.exp, 0);
  return stood;
}

// Drops from high above into its socket.
void LandStar(Object& star) {
  constexpr float kFall = 0.2f;
  star.SetActive(true);
  star.scale = {3, 3};
  star.alpha = 0;
  FadeTo(star, 1, kFall);
  // Growing opaque and shrinking take equally long, so the burst and the sound come just as the
  // star is fully there. The callback holds a reference, so the star must outlive its fall.
  ScaleTo(star, 1, kFall).By(Ease::InQuad).Then([&star] {
    Burst(star);
    Audio::Play("star");
  });
}

}  // namespace

void FinishCombatScene::Bind(Binder& b) {
  b.Click("VacancyBtnClicked", &FinishCombatScene::VacancyBtnClicked)
      .Click("HMenuBtnClicked", &FinishCombatScene::HMenuBtnClicked)
      .Click("EquipBtnClicked", &FinishCombatScene::EquipBtnClicked)
      .Click("HeroBtnClicked", &FinishCombatScene::HeroBtnClicked);
}

void FinishCombatScene::Apply() {
  // Read first, because RaisePlayer at the end passes on the new level and experience.
  const Standing stood = StandingBefore(result);
  expSlider->Show(stood.level, stood.exp, ExpToLeave);
  expSlider->levelled.Add(this, [this](int level) { ShowLevel(level); });
  victory->SetActive(result.isWin);
  infoWidget->SetActive(result.isWin);
  title->SetActive(!result.isWin);
  loseWidget->SetActive(!result.isWin);
  Advise();
  // A win without fighters is a sweep: there is no crew to show, so a chest appears.
  sweepChest->GetObject().SetActive(result.isWin && result.items.empty());
  victory->Find("bannerRays")->SetActive(!result.items.empty());  // the chest of a sweep has rays of its own
  noGifts->SetActive(result.gifts.empty());
  if (!result.isWin) return;

  // OnSet resets RecModel right after Apply, so the gate must hear of the victory here. Its answer
  // is kept until Leave, which then takes GateScene off the stack.
  if (const auto& gate = RecModel::Instance().gateItem) backToMapScene = gate->RecordVictory(result.star);
  BattleNews::Instance().RaisePlayer(result.level, result.current_exp);
}

// Tenfold speed stays on from battle to battle, and can lose one before a slow player has struck a blow.
void FinishCombatScene::Advise() {
  const bool wasTooFast = result.isOutOfTime && RecModel::Instance().speedmatch;
  // Either the button or the advice shows, never both. A vacant place is offered first, unless the
  // time ran out at tenfold speed; then the advice about the speed takes its place.
  vacancyBtn->SetActive(!wasTooFast && FirstVacantPlace().has_value());
  adviceLb->GetObject().SetActive(!vacancyBtn->IsActive());
  if (!result.isOutOfTime) return;
  title->GetBelow<Label>()->SetText(Text("msg_het_time"));
  adviceLb->SetText(Text(wasTooFast ? "spoils_time_out_x10" : "spoils_time_out"));
}

void FinishCombatScene::OnStart() {
  ResultScreen::OnStart();
  // Present is already running by now. It still waits for the first popup, since luckyBox starts
  // at 0 and IsCovered compares it with the number of gifts.
  if (result.isWin) ShowLuckyBox(0);
}

Routine FinishCombatScene::Present() {
  PopIn(result.isWin ? *victory : *title);
  // Run, not awaited: the crew comes in alongside the rest of the show.
  Run(ShowCrew());
  if (!result.isWin) co_return;

  // Lucky gifts and the news of a feature that opened would hide the show.
  while (!IsSkipped() && IsCovered()) co_await EndOfFrame();
  if (result.items.empty()) sweepChest->Open();
  co_await ShowStars();
  expSlider->Gain(result.add_exp);
  CountUp(*expLb, 0, result.add_exp, [](int exp) { return "+" + Grouped(exp); });
  CountUp(*silverLb, 0, result.silverBonus);
  co_await Pause(0.1f);
  CountUp(*foodLb, 0, result.foodBonus);
  co_await Pause(0.3f);
  giftGrid->Land(result.gifts);
  // A skip before this point came before Gain and Land had started anything, so what they have
  // just begun is brought to its end now.
  if (IsSkipped()) OnSkip();
  co_await Pause(0.6f);
}

bool FinishCombatScene::IsCovered() const {
  const ScreenManager& screens = *ScreenManager::Instance();
  // The first condition also bridges the moments when no popup is open but the next is still to
  // come.
  return luckyBox < result.luckyGifts.size() || screens.IsBusy() || screens.TopScene() != SceneName();
}

Routine FinishCombatScene::ShowStars() {
  // A win shows at least one star, even if the result says 0, and never more than kMostStars. The
  // grid must have a child for each star shown.
  for (int i = 0; i < std::clamp(result.star, 1, GateItem::kMostStars); ++i) {
    co_await Pause(0.28f);
    LandStar(*starGrid->Children()[static_cast<size_t>(i)]->Child("star"));
  }
}

void FinishCombatScene::ShowLevel(int level) {
  levelLb->SetText(Text("spoils_level_up", level));
  // One gain can pass several levels. From the second on the sign is already up, so it only gets
  // the new number and another burst.
  if (onUpLevel->IsActive()) return Burst(*onUpLevel);
  onUpLevel->SetActive(true);
  PopIn(*onUpLevel);
  Burst(*onUpLevel, {1, 0.85f, 0.4f, 1}, 240);
  Audio::Play("levelup");
}

void FinishCombatScene::ShowLuckyBox(size_t index) {
  // Set before the check, so that after the last gift luckyBox equals their number, which lets
  // Present go on. With two gifts it runs through 0, 1 and 2.
  luckyBox = index;
  if (index >= result.luckyGifts.size()) return;
  const GiftItem& gift = result.luckyGifts[index];
  // Each popup opens the next one when it closes. The Ref is checked because this screen may be
  // gone by then.
  const auto next = [self = Ref<FinishCombatScene>(this), index] {
    if (self) self->ShowLuckyBox(index + 1);
  };
  ScreenManager::Instance()->PopUp("LuckyBoxPopup", LuckyBoxPopupData{Text("ui_qua_su_kien"), gift.desc, gift, next});
}

void FinishCombatScene::OnSkip() {
  expSlider->Skip();
  giftGrid->Skip();
}

void FinishCombatScene::Leave() {
  if (backToMapScene) ScreenManager::Instance()->RemoveSceneFromStack("GateScene");
  ResultScreen::Leave();
}

// Leads to the first of the team whom the player can raise now, or else to its first hero.
void FinishCombatScene::HMenuBtnClicked() {
  const auto team = BaseUser::Instance().myteam.ConvertType<BaseCharacter>();
  // Without heroes there is no front to fall back on below.
  if (team.empty()) return;
  const auto growing =
      std::ranges::find_if(team, [](const auto& hero) { return CanLevelUp(*hero) || CanStarUp(*hero); });
  OpenSceneName("CharacterDetail", growing != team.end() ? *growing : team.front());
}

void FinishCombatScene::VacancyBtnClicked() { OpenSceneName(WayToFillPlace()); }

// The way back from there doesn't lead to the defeat again.
void FinishCombatScene::OpenSceneName(const std::string& sceneName, ScreenData data) {
  ScreenManager& screens = *ScreenManager::Instance();
  // Added before OpenFeature, so that a screen which appears at once isn't missed. Until the
  // wanted screen is shown, this one stays on the stack. The name is copied, since the reference
  // may be to a string that ends with the call.
  screens.onSceneShown.Add(
      this,
      [this, &screens, sceneName](const std::string& shown) {
        if (shown == sceneName) screens.RemoveSceneFromStack(std::string(SceneName()));
      },
      "help");
  OpenFeature(sceneName, std::move(data));
}
