#include "features/tutorial/TutoListStep.h"

#include <algorithm>

const TutoStep* TutoListStep::GetCurrentStep() const { return IsFinish() ? nullptr : &At(stepIndex); }

int TutoListStep::StartFrom(int index) const {
  index = std::clamp(index, 0, Count());
  while (index < Count() && !At(index).isStart) ++index;
  return index;
}

bool TutoListStep::HasLaterBlock() const { return StartFrom(stepIndex + 1) < Count(); }

void TutoListStep::NextStart() {
  const int start = StartFrom(stepIndex);
  stepIndex = start > stepIndex && start < Count() ? start : Count() - 1;
}

void TutoListStep::GetLastStart() {
  if (stepIndex < 1 || stepIndex >= Count() - 1) return;
  int mark = stepIndex;
  while (mark < Count() && !At(mark).isStart && !At(mark).isEnd) ++mark;
  // An end that lies ahead: its block isn't done, and is played again.
  while (mark >= 0 && mark < Count() && !At(mark).isStart) --mark;
  if (mark >= 0) stepIndex = mark;
}
