#include "features/tutorial/TutoManager.h"

#include "combat/screens/BattleNews.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "features/tutorial/FeatureItem.h"
#include "features/tutorial/TutoViewer.h"
#include "features/tutorial/scripts/Scripts.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"

namespace {

constexpr int kLastNewbieLevel = 4;
constexpr const char* kMenuAction = "MenuScene";

const bool isRunAtHome = HomeEntry::AtArrival([] { TutoManager::Instance().Run(); });

ScreenManager& Screens() { return *ScreenManager::Instance(); }

// The tutorial of a feature opens with a word on the result of a battle. Where there is no result, it starts at home.
void PassAbsentOpening(TutoListStep& list) {
  const TutoStep& first = list.stepList.front();
  if (list.stepIndex == 0 && !first.isStart && !Screens().IsSceneActive(first.sceneName)) list.NextStart();
}

}  // namespace

TutoManager::TutoManager() {
  currentScene = Screens().TopScene();
  Screens().onSceneFocus.Add(this, [this](const std::string& sceneName) { OnChangeScene(sceneName); });
  Screens().onSceneReturned.Add(this, [this](const std::string& sceneName) { OnReturn(sceneName); });
  Screens().onSceneShown.Add(this, [this](const std::string& sceneName) {
    if (!Screens().SceneIsPopup(sceneName)) lastScreen = sceneName;
  });
  GameClient::Instance().endedUnknown.Add(this, [this] { hasLostAnswer = true; });
}

TutoManager::~TutoManager() { ClearTutoViewer(); }

void TutoManager::Run() {
  if (std::exchange(hasRun, true)) return;
  BattleNews::Instance().levelGained.Add(this, [this](int from, int to) { ShowNewFeature(from, to); });
  OnUpdateAction(kMenuAction);  // the menu has come with the home screen, before anybody listened

  const BaseUser& user = BaseUser::Instance();
  const int tutoIndex = user.stepIndexServer / TutoListStep::kNumbers;
  if (tutoIndex == NewbieTuto::kId && user.level > kLastNewbieLevel) return;
  std::unique_ptr<TutoListStep> list = LoadListStep(tutoIndex);
  if (!list) return;
  list->stepIndex = user.stepIndexServer % TutoListStep::kNumbers;
  list->GetLastStart();
  PassAbsentOpening(*list);
  if (list->IsFinish()) return;

  currentListStep = std::move(list);
  const TutoStep& step = *currentListStep->GetCurrentStep();
  if (step.type != TStepType::WaitScene) return RunStep();
  if (step.sceneName != currentScene) return;
  ++currentListStep->stepIndex;
  ShowStep(*currentListStep->GetCurrentStep());
}

void TutoManager::ManualRun(int tIndex) {
  std::unique_ptr<TutoListStep> list = LoadListStep(tIndex);
  if (!list) return;
  currentListStep = std::move(list);
  currentListStep->stepIndex = 0;
  hasTapped = false;
  PassAbsentOpening(*currentListStep);
  RunStep();
  LeadHome();
}

// The guide goes first. At its end it announces what has opened meanwhile.
void TutoManager::ShowNewFeature(int level, int nextLevel) {
  if (currentListStep && currentListStep->tutoId == NewbieTuto::kId) return;
  std::vector<FeatureItem> items = FeatureItem::OpenedBetween(level, nextLevel);
  // The operator may have closed some of them.
  std::erase_if(items, [](const FeatureItem& item) { return !IsFeatureOpen(item.scene); });
  if (!items.empty()) Screens().PopUp("FeatureScene", std::move(items));
}

void TutoManager::OnChangeScene(const std::string& sceneName) {
  ScreenManager& screens = Screens();
  if (sceneName != screens.TopScene()) return;  // the menu is reported too, though it never lies on top
  currentScene = sceneName;
  hasMoved = true;

  const ScreenController* top = screens.GetCurrentController();
  const bool keepsMenu = screens.SceneIsPopup(sceneName) || (top && top->menuBars == MenuBars::Both);
  std::erase_if(actions, [&](const std::string& action) {
    return action == kMenuAction ? !keepsMenu : !screens.IsSceneInAnyStack(action);
  });
  if (MenuController* menu = screens.GetMenu()) {
    menu->menuShown.Add(
        this, [this] { OnUpdateAction(kMenuAction); }, kMenuAction);
  }

  const TutoStep* step = currentListStep ? currentListStep->GetCurrentStep() : nullptr;
  if (!step) return;
  if (step->sceneName == sceneName) {
    if (step->type == TStepType::WaitScene) NextStep();
    return;
  }
  // A player who comes home in the middle of a block has left its way.
  if (sceneName == screens.m_HomeSceneName) GiveUp();
}

// A tutorial that can't be skipped lets go of a player who backs out of a screen, or it would take over the next
// result, whatever battle that belongs to.
void TutoManager::OnReturn(const std::string& sceneName) {
  const ScreenManager& screens = Screens();
  if (screens.SceneIsPopup(sceneName) || std::exchange(lastScreen, sceneName) == sceneName) return;
  const TutoStep* step = currentListStep ? currentListStep->GetCurrentStep() : nullptr;
  if (!step || currentListStep->CanSkip()) return;
  if (step->sceneName != screens.m_HomeSceneName && !screens.IsSceneInAnyStack(step->sceneName)) GiveUp();
}

bool TutoManager::LeadsTo(std::string_view sceneName) const {
  const TutoStep* step = currentListStep ? currentListStep->GetCurrentStep() : nullptr;
  return step && step->sceneName == sceneName;
}

void TutoManager::RunStep() {
  ClearTutoViewer();
  const TutoStep* step = currentListStep->GetCurrentStep();
  BaseUser::Instance().UpdateStepGuide(step ? currentListStep->stepIndexServer()
                                            : currentListStep->stepIndexServerFinished());
  if (step) return ShowStep(*step);
  const bool wasGuide = currentListStep->tutoId == NewbieTuto::kId;
  currentListStep = nullptr;
  if (wasGuide) ShowNewFeature(0, BaseUser::Instance().level);
}

void TutoManager::ShowStep(const TutoStep& step) {
  if (step.type == TStepType::GoToHome) {
    Screens().Screen(Screens().m_HomeSceneName);
    return NextStep();
  }
  // A screen that opens without a motion is there before the tap has ended.
  const bool isOver = step.type == TStepType::WaitScene && step.sceneName == currentScene && (hasMoved || step.isStart);
  isOver ? NextStep() : ManualShowStep(step, currentListStep->CanSkip());
}

void TutoManager::ManualShowStep(const TutoStep& step, bool canSkip) {
  ClearTutoViewer();
  currentTutoViewer = Layout::Create("TutoViewer", World::Root()).Get<TutoViewer>();
  currentTutoViewer->ShowStep(step, canSkip);
}

void TutoManager::BeginTap() {
  hasTapped = true;
  hasMoved = hasLostAnswer = false;
}

void TutoManager::NextStep() {
  if (!currentListStep) return;
  ++currentListStep->stepIndex;
  RunStep();
}

void TutoManager::PassCurrentTuto() {
  if (!currentListStep) return;
  currentListStep->PassBlock();
  RunStep();
}

void TutoManager::GiveUp() {
  ClearTutoViewer();
  if (!currentListStep) return;
  const TutoStep* step = currentListStep->GetCurrentStep();
  const bool isUnfilled = step && step->type == TStepType::WaitAction && !HasHappened(step->actionName);
  currentListStep->GiveUpBlock(isUnfilled);
  RunStep();
  LeadHome();
}

// After a lost answer the lesson begins again at home, where it is passed over if it has succeeded after all. A step
// with a premise has already asked the model, so there the hand just goes back.
void TutoManager::TryAgain() {
  if (!currentListStep || !hasTapped) return;
  const auto isInFront = [](const std::string& sceneName) {
    const std::string top = Screens().TopScene();
    return top == sceneName || (top == "NoticePopup" && Screens().IsSceneActive(sceneName));
  };
  const TutoStep* step = currentListStep->GetCurrentStep();
  const bool isCertain = step && step->premise;
  if (!currentListStep->FindWay(isInFront)) return;
  if (std::exchange(hasLostAnswer, false) && !isCertain && currentListStep->CanSkip()) return Screens().GoHome();
  RunStep();
  LeadHome();
}

// Blocks begin at home.
void TutoManager::LeadHome() {
  const TutoStep* step = currentListStep ? currentListStep->GetCurrentStep() : nullptr;
  if (step && step->isStart && currentScene != Screens().m_HomeSceneName) Screens().GoHome();
}

std::string TutoManager::WordsOf(const TutoStep& step) {
  const bool wasLeftOut = currentListStep && std::exchange(currentListStep->hasLeftOut, false);
  return wasLeftOut ? Text("tuto_left_out") : step.talk;
}

void TutoManager::ForceFinishTutoList() {
  if (!currentListStep) return;
  currentListStep->FinishTuto();
  RunStep();
}

void TutoManager::ClearTutoViewer() {
  if (currentTutoViewer) currentTutoViewer->GetObject().Destroy();
}
