#include "features/tutorial/TutoManager.h"

#include "combat/screens/BattleNews.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/World.h"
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
  // The step waits for a screen that would have opened with an answer, and that answer was lost. At home the next block
  // begins.
  GameClient::Instance().endedUnknown.Add(this, [this] {
    const TutoStep* step = currentListStep ? currentListStep->GetCurrentStep() : nullptr;
    if (step && step->type == TStepType::WaitScene && !step->isStart) Screens().GoHome();
  });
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
  PassAbsentOpening(*currentListStep);
  RunStep();
}

void TutoManager::ShowNewFeature(int level, int nextLevel) {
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
  if (sceneName == screens.m_HomeSceneName) PassCurrentTuto();
}

// A tutorial that can't be skipped lets go of a player who backs out of a screen, or it would take over the next
// result, whatever battle that belongs to.
void TutoManager::OnReturn(const std::string& sceneName) {
  const ScreenManager& screens = Screens();
  if (screens.SceneIsPopup(sceneName) || std::exchange(lastScreen, sceneName) == sceneName) return;
  const TutoStep* step = currentListStep ? currentListStep->GetCurrentStep() : nullptr;
  if (!step || currentListStep->CanSkip()) return;
  if (step->sceneName != screens.m_HomeSceneName && !screens.IsSceneInAnyStack(step->sceneName)) PassCurrentTuto();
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
  if (step) ShowStep(*step);
  else currentListStep = nullptr;
}

void TutoManager::ShowStep(const TutoStep& step) {
  if (step.type == TStepType::GoToHome) {
    Screens().Screen(Screens().m_HomeSceneName);
    return NextStep();
  }
  if (step.type != TStepType::WaitScene) return ManualShowStep(step, currentListStep->CanSkip());
  // A screen that opens without a motion is there before the tap has ended.
  if (step.sceneName == currentScene && (hasMoved || step.isStart)) NextStep();
}

void TutoManager::ManualShowStep(const TutoStep& step, bool canSkip) {
  ClearTutoViewer();
  currentTutoViewer = Layout::Create("TutoViewer", World::Root()).Get<TutoViewer>();
  currentTutoViewer->ShowStep(step, canSkip);
}

void TutoManager::NextStep() {
  if (!currentListStep) return;
  ++currentListStep->stepIndex;
  RunStep();
}

void TutoManager::PassCurrentTuto() {
  ClearTutoViewer();
  if (!currentListStep) return;
  currentListStep->GiveUpBlock();
  RunStep();
}

void TutoManager::ForceFinishTutoList() {
  if (!currentListStep) return;
  currentListStep->FinishTuto();
  RunStep();
}

void TutoManager::ClearTutoViewer() {
  if (currentTutoViewer) currentTutoViewer->GetObject().Destroy();
}
