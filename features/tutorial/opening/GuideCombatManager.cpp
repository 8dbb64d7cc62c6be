/*
 * Runs the guided battle as a chain of eight lessons. Once the teams are loaded, the battle
 * starts, and each lesson is shown through TutoManager. `currentStep` moves on in three ways: by
 * the action of a tapped step, by a held turn whose blows have landed, and by a new turn of the
 * player after the first wave. At the end the progress is saved and the player goes home.
 */
#include "features/tutorial/opening/GuideCombatManager.h"

#include "combat/hud/HeroControl.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/stage/BattleAssets.h"
#include "combat/stage/Slot.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Widget.h"
#include "features/tutorial/TutoManager.h"
#include "features/tutorial/opening/Cast.h"
#include "features/tutorial/opening/GuideBattle.h"
#include "model/player/BaseUser.h"
#include "resources/HomeEntry.h"
#include "ui/rewards/Moment.h"

REGISTER_LAYOUT(GuideCombatManager);

namespace {

constexpr const char* kScene = "GuideCombatScene";
constexpr size_t manaStep = 4;  // the step of the swipe, whose blows drop the first mana

std::string Voice(const char* name) { return fmt::format("Sounds/NewbieIG/{}", name); }

TutoStep PointAt(Object* target) { return {.sceneName = kScene, .targetBtnObj = target, .isAloft = true}; }

}  // namespace

void GuideCombatManager::OnStart() {
  HideOptions();
  // The steps have to exist before the battle starts, because its first turn shows one at once.
  CreateSteps();
  Run(LoadResource());
}

GuideBattle& GuideCombatManager::Guided() const { return static_cast<GuideBattle&>(*battle); }

// `battle` stays null until the loading is over, so whatever may run earlier has to check it. The
// record gets its match before the rules are built on it.
Routine GuideCombatManager::LoadResource() {
  const std::shared_ptr<MatchItem> match = GuideBattle::MakeMatch();
  std::vector<std::shared_ptr<TeamItem>> teams = match->enemys;
  teams.push_back(match->myTeam);
  co_await LoadUnderOverlay(*this, std::move(teams), "boongtau");

  record.SetMatch(match);
  battle = std::make_unique<GuideBattle>(record, *this);
  if (!battle->Start()) co_return DoFinishMatch();
}

void GuideCombatManager::CreateSteps() {
  const auto button = [this](size_t place, const char* name) { return controls[place]->GetObject().Find(name); };
  const auto next = [this] { ShowNextTuto(); };
  TutoStep swipe = PointAt(nullptr);
  // The swipe has no target to tap: it ends when the blows land.
  swipe.needTouch = false;
  steps = {
      TutoStep::Lock(kScene, 0.5f).Says("msg_hay_tap_luyen_truoc_khi_ra_khoi", Voice("0")).Then(next),
      PointAt(button(0, "AttackBtn")).Says("msg_nhan_vao_tv_de_tan_cong", Voice("1")).Then(next),
      PointAt(button(1, "AttackBtn")).Says("msg_nhan_vao_tv_de_tan_cong", Voice("1")),
      PointAt(&Team1[0]->SelectBtn->GetObject()).Says("msg_nhan_vao_muc_tieu_de_tan_cong", Voice("2")).Then(next),
      swipe.Says("msg_miet_ngang_de_cung_tan_cong", Voice("3")).First([this] { ShowSwipeGuide(); }),
      TutoStep::Lock(kScene, 0)
          .Says("msg_tich_luy_no_khi_de_dung_tuyet_chieu", Voice("tooptip"))
          .First([this] { ShowManaGuide(); })
          .Then([this] {
            ManaGuide->SetActive(false);
            Guided().Resume();
          }),
      PointAt(button(0, "SkillBtn")).Says("msg_du_no_dung_tuyet_chieu", Voice("4")).Then([this] { WatchSkill(); }),
      PointAt(button(1, "AttackBtn")),
  };
  // The battle sets the pace, so no step may lead to the next by itself.
  for (TutoStep& step : steps) step.autoNext = false;
}

void GuideCombatManager::ShowPlayersTurn(bool begins) {
  MatchManager::ShowPlayersTurn(begins);
  if (!begins) return TutoManager::Instance().ClearTutoViewer();
  // A turn in a later wave continues the lessons, while a turn in the first wave starts them from
  // the beginning.
  if (battle->roundIndex > 0) return ShowNextTuto();
  currentStep = 0;
  ShowTutoStep();
}

void GuideCombatManager::ShowNextTuto() {
  // The index may run past the end in later turns. Then nothing is shown and the player fights on
  // alone.
  if (++currentStep < steps.size()) ShowTutoStep();
}

void GuideCombatManager::ShowTutoStep() { TutoManager::Instance().ManualShowStep(steps[currentStep]); }

void GuideCombatManager::ShowSwipeGuide() {
  SwipeGuide->SetActive(true);
  // The hand glides to the mirrored place, from -100 to 100 for example, over and over.
  MoveXTo(*swipeHand, -swipeHand->position.x, 1.1f).By(Ease::InOutCubic).Repeat();
  // The turn is held before the swipe is made. Otherwise the enemies could strike before the
  // lesson about mana, whose tap calls Resume.
  Guided().HoldTurn([this] {
    SwipeGuide->SetActive(false);
    ShowNextTuto();
  });
}

void GuideCombatManager::ShowManaGuide() {
  ManaGuide->SetActive(true);
  const Object* bar = controls[0]->GetObject().Find("manaSlider");
  // The bar lies elsewhere in the tree, so its place is converted through world coordinates.
  ManaGuide->position = GetObject().LocalPoint(bar->WorldPoint());
}

// Lets the player watch the skill without an overlay. If it defeats the whole wave, the turn ends, and with it the next
// lesson.
void GuideCombatManager::WatchSkill() {
  Guided().HoldTurn([this] {
    // Shown before Resume: if that ends the turn, ShowPlayersTurn clears the lesson again. The
    // other way round, it would stay over the enemies' turn.
    ShowNextTuto();
    Guided().Resume();
  });
}

void GuideCombatManager::OnFrame(float seconds) {
  if (battle) MatchManager::OnFrame(seconds);
}

// After the lesson of the swipe, the player may fight freely whenever no lesson shows.
bool GuideCombatManager::IsLeftAlone() const { return currentStep > manaStep && !TutoManager::Instance().Viewer(); }
bool GuideCombatManager::WantsHint() const { return IsLeftAlone() && MatchManager::WantsHint(); }

void GuideCombatManager::OnSwipeDetected(Swipe direction) {
  // In the lesson of the swipe `currentStep` is still 4, so IsLeftAlone is false and the visible
  // guide is what lets the swipe through.
  if (!battle || !IsAttackSwipe(direction) || !(SwipeGuide->IsActive() || IsLeftAlone())) return;
  SwipeGuide->SetActive(false);
  TutoManager::Instance().ClearTutoViewer();
  Audio::Play("swipe");
  Guided().AttackTogether();
}

void GuideCombatManager::DoFinishMatch() {
  // Saved whether the battle is won or lost, and before the celebration, which the player may not
  // wait for.
  BaseUser::Instance().UpdateStepGuide(1);  // whoever leaves the game from now on comes back to the home screen
  if (!battle->IsWon()) return GoHome();
  Celebrate({.title = Text("ui_chien_thang"),
             .heroId = kHaiVan,
             .text = Text("tuto_first_victory"),
             .ended = IfAlive(this, [this] { GoHome(); })});
}

// Home takes the place of the stage at once, so not in the middle of the stage's frame.
void GuideCombatManager::GoHome() { MainQueue::PostNextFrame(this, HomeEntry::Open); }

void GuideCombatManager::OnDestroy() {
  // The step on show may point at objects of this scene, so it must go with them. At the program's
  // end the manager may already be gone, hence the question.
  if (TutoManager::Exists()) TutoManager::Instance().ClearTutoViewer();
  battle = nullptr;  // it uses the record, which ends with this object
}
