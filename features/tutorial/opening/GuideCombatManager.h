#pragma once
// A new captain's first battle, which teaches by doing: a tap, a target, a swipe, mana, a skill. The server hears
// nothing of it.

#include "combat/managers/MatchManager.h"
#include "combat/rules/records/RecModel.h"
#include "engine/scene/Bound.h"
#include "features/tutorial/TutoStep.h"

class GuideBattle;

class GuideCombatManager : public MatchManager {
 public:
  void ShowPlayersTurn(bool begins) override;

 protected:
  void OnStart() override;
  void OnFrame(float seconds) override;
  void OnDestroy() override;
  bool WantsHint() const override;
  void OnSwipeDetected(Swipe direction) override;
  void DoFinishMatch() override;

 private:
  Routine LoadResource();
  GuideBattle& Guided() const;
  bool IsLeftAlone() const;
  void CreateSteps();
  void ShowNextTuto();
  void ShowTutoStep();
  void ShowSwipeGuide();
  void ShowManaGuide();
  void WatchSkill();
  void GoHome();

  RecModel record;
  std::vector<TutoStep> steps;
  size_t currentStep = 0;
  Bound<Object> SwipeGuide{"SwipeGuide"}, swipeHand{"swipeHand"}, ManaGuide{"ManaGuide"};
};
