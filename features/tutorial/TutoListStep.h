#pragma once
// A tutorial: its steps, and how far the player is. The scripts derive from it.

#include <initializer_list>
#include <vector>

#include "features/tutorial/TutoStep.h"

class TutoListStep {
 public:
  static constexpr int kNumbers = 1000;  // of progress, for each tutorial

  virtual ~TutoListStep() = default;
  virtual bool CanSkip() const { return false; }
  virtual void CreateTuto() = 0;

  const TutoStep* GetCurrentStep() const;  // none once it is finished
  bool IsFinish() const { return stepIndex < 0 || stepIndex >= Count(); }
  void FinishTuto() { stepIndex = Count(); }
  void NextStart();     // to the next block; without one, to the last step
  void GetLastStart();  // from a restored position to where the player goes on
  // The player can't go on with this block. A needed one begins again, any other gives way to the next, and the last
  // one ends the tutorial.
  void GiveUpBlock();

  // The progress that the server keeps.
  int stepIndexServer() const { return tutoId * kNumbers + stepIndex; }
  int stepIndexServerFinished() const { return tutoId * kNumbers + Count(); }

  std::vector<TutoStep> stepList;
  int stepIndex = -1;
  int tutoId = 0;

 protected:
  void Add(std::initializer_list<TutoStep> steps) { stepList.insert(stepList.end(), steps); }
  // For the callback of a tap: they choose the step that follows it.
  void ContinueAt(std::string_view label);
  void RepeatBlock() { stepIndex = BlockStart() - 1; }

 private:
  int Count() const { return static_cast<int>(stepList.size()); }
  const TutoStep& At(int index) const { return stepList[static_cast<size_t>(index)]; }
  int StartFrom(int index) const;  // the first block that begins there or later; Count() without one
  int BlockStart() const;          // of the present step; -1 before the first block
};
