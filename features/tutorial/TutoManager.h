#pragma once
// Runs one tutorial at a time: follows the screens, hands each step to the overlay, and tells the server how far the
// player is.

#include <memory>
#include <set>
#include <string>

#include "core/PerPlayer.h"

class TutoListStep;
class TutoViewer;
struct TutoStep;

class TutoManager : public PerPlayer<TutoManager> {
 public:
  TutoManager();
  ~TutoManager();

  void Run();                  // at home: goes on where the player stopped, and from now on announces what levels open
  void ManualRun(int tIndex);  // from its first step, in place of the present one
  void ShowNewFeature(int level, int nextLevel);
  void ManualShowStep(const TutoStep& step, bool canSkip = false);  // one that belongs to no list

  // A screen is ready to be pointed at. The action bears its name, and holds for as long as it is open.
  void OnUpdateAction(std::string actionName) { actions.insert(std::move(actionName)); }
  bool HasHappened(const std::string& actionName) const { return actions.contains(actionName); }
  bool LeadsTo(std::string_view sceneName) const;  // the present step waits on that screen

  // For the overlay and the scripts.
  void BeginTap() { hasMoved = false; }  // before the target hears of it
  void NextStep();
  void PassCurrentTuto();  // gives up the present block
  void ForceFinishTutoList();
  void ClearTutoViewer();

  const TutoListStep* List() const { return currentListStep.get(); }  // none while no tutorial runs
  TutoViewer* Viewer() const { return currentTutoViewer; }

 private:
  void OnChangeScene(const std::string& sceneName);
  void OnReturn(const std::string& sceneName);
  void RunStep();
  void ShowStep(const TutoStep& step);

  std::unique_ptr<TutoListStep> currentListStep;
  Ref<TutoViewer> currentTutoViewer;
  std::string currentScene;
  std::string lastScreen;  // that was on top, popups aside
  std::set<std::string> actions;
  bool hasMoved = false;  // a screen has come to the top since the last tap
  bool hasRun = false;
};
