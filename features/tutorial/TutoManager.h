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

  void Run();  // Called at home. Resumes the saved tutorial, and from then on announces what each new level opens.
  void ManualRun(int tIndex);  // Starts that tutorial from its first step, in place of the present one.
  void ShowNewFeature(int level, int nextLevel);
  void ManualShowStep(const TutoStep& step, bool canSkip = false);  // Also shows steps that belong to no list.

  // A screen calls this with its own name when it has filled itself. That counts for as long as it stays open.
  void OnUpdateAction(std::string actionName) { actions.insert(std::move(actionName)); }
  bool HasHappened(const std::string& actionName) const { return actions.contains(actionName); }
  bool LeadsTo(std::string_view sceneName) const;  // Whether the present step belongs to that screen.

  // For the overlay and the scripts.
  void BeginTap();  // Called before the target gets the tap.
  void NextStep();
  void PassCurrentTuto();  // Goes on with the next block.
  void GiveUp();           // The present block begins again, or gives way.
  void TryAgain();         // Nothing has come of the last tap, so the hand goes back to it.
  std::string WordsOf(const TutoStep& step);
  void ForceFinishTutoList();
  void ClearTutoViewer();

  const TutoListStep* List() const { return currentListStep.get(); }  // Null while no tutorial runs.
  TutoViewer* Viewer() const { return currentTutoViewer; }

 private:
  void OnChangeScene(const std::string& sceneName);
  void OnReturn(const std::string& sceneName);
  void RunStep();
  void ShowStep(const TutoStep& step);
  void LeadHome();

  std::unique_ptr<TutoListStep> currentListStep;
  Ref<TutoViewer> currentTutoViewer;
  std::string currentScene;
  std::string lastScreen;  // The screen that was on top last; popups don't count.
  std::set<std::string> actions;
  bool hasTapped = false;      // Whether the player has followed the hand since the tutorial was begun or resumed.
  bool hasMoved = false;       // Whether a screen has come to the top since the last tap.
  bool hasLostAnswer = false;  // Since the last tap. What it was for may have happened or not.
  bool hasRun = false;
};
