#pragma once
// A tutorial: its steps, and how far the player is. The scripts derive from it.

#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "features/tutorial/TutoStep.h"

class TutoListStep {
 public:
  static constexpr int kNumbers = 1000;  // Each tutorial owns so many progress numbers.

  virtual ~TutoListStep() = default;
  virtual bool CanSkip() const { return false; }
  virtual void CreateTuto() = 0;

  const TutoStep* GetCurrentStep() const;  // Null once the tutorial is finished.
  bool IsFinish() const { return stepIndex < 0 || stepIndex >= Count(); }
  void FinishTuto() { stepIndex = Count(); }
  void NextStart();     // Goes to the start of the next block, or to the last step if there is none.
  void GetLastStart();  // Moves a position restored from the server to the step at which the player resumes.
  void PassBlock();     // Goes to the start of the next block, or finishes the tutorial.
  // The player has left the block's way, or can't go on. The block begins again if its end still lies ahead,
  // or if its screen has never filled itself.
  void GiveUpBlock(bool isUnfilled);
  // The step's screen hasn't come. Goes back to the block's last button on a screen that is in front, or ahead to the
  // next one, or to the one that led into the block. Returns false if there is none.
  bool FindWay(const std::function<bool(const std::string& sceneName)>& isInFront);

  // The progress that the server keeps.
  int stepIndexServer() const { return tutoId * kNumbers + stepIndex; }
  int stepIndexServerFinished() const { return tutoId * kNumbers + Count(); }

  std::vector<TutoStep> stepList;
  int stepIndex = -1;
  int tutoId = 0;
  bool hasLeftOut = false;  // A block had to give way before its end, and the player hasn't been told yet.

 protected:
  int BlockStart() const;  // The start of the present step's block, or -1 before the first block.
  void Add(std::initializer_list<TutoStep> steps) { stepList.insert(stepList.end(), steps); }
  // A step's tap callback calls one of these two to choose the step that comes next.
  void ContinueAt(std::string_view label);
  void RepeatBlock() { stepIndex = BlockStart(); }  // and home, where it begins, may open at once

 private:
  int Count() const { return static_cast<int>(stepList.size()); }
  const TutoStep& At(int index) const { return stepList[static_cast<size_t>(index)]; }
  int StartFrom(int index) const;  // The first block start at or after `index`, or Count().
  bool IsBlockDone() const;
  bool MayReturnTo(int index);

  int cameFrom = -1;           // The button that led into the middle of another block.
  std::map<int, int> returns;  // How often the player was led back to a step.
};
