#include "features/tutorial/TutoListStep.h"

#include <algorithm>

const TutoStep* TutoListStep::GetCurrentStep() const { return IsFinish() ? nullptr : &At(stepIndex); }

int TutoListStep::StartFrom(int index) const {
  index = std::clamp(index, 0, Count());
  while (index < Count() && !At(index).isStart) ++index;
  return index;
}

int TutoListStep::BlockStart() const {
  int index = std::min(stepIndex, Count() - 1);
  while (index >= 0 && !At(index).isStart) --index;
  return index;
}

void TutoListStep::GiveUpBlock() {
  const int start = BlockStart();
  const bool isUnderWay = stepIndex > start + 1;  // a block whose first step can't be shown would be repeated for ever
  if (start >= 0 && At(start).isNeeded && isUnderWay) GetLastStart();
  else if (StartFrom(stepIndex + 1) < Count()) NextStart();
  else FinishTuto();
}

void TutoListStep::ContinueAt(std::string_view label) {
  stepIndex = static_cast<int>(std::ranges::find(stepList, label, &TutoStep::label) - stepList.begin()) - 1;
}

void TutoListStep::NextStart() {
  const int start = StartFrom(stepIndex);
  stepIndex = start > stepIndex && start < Count() ? start : Count() - 1;
}

void TutoListStep::GetLastStart() {
  if (stepIndex < 1 || stepIndex >= Count() - 1) return;
  int mark = stepIndex;
  while (mark < Count() && !At(mark).isStart && !At(mark).isEnd) ++mark;
  // The block's end still lies ahead, so the block isn't done and is played again.
  while (mark >= 0 && mark < Count() && !At(mark).isStart) --mark;
  if (mark >= 0) stepIndex = mark;
}
