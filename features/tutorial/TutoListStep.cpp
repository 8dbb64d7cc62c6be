/*
 * Keeps the player's position in a tutorial and decides where to go on when the expected path is
 * lost. Steps form blocks, each reaching from one isStart step to the next; an isEnd step marks
 * where a block's goal is met. GiveUpBlock and FindWay move the position within these blocks, and
 * both count their returns through MayReturnTo, so the player isn't led in circles for ever.
 */
#include "features/tutorial/TutoListStep.h"

#include <algorithm>

const TutoStep* TutoListStep::GetCurrentStep() const { return IsFinish() ? nullptr : &At(stepIndex); }

int TutoListStep::StartFrom(int index) const {
  // Clamping lets callers pass stepIndex + 1 even from -1 or from a finished tutorial.
  index = std::clamp(index, 0, Count());
  while (index < Count() && !At(index).isStart) ++index;
  return index;
}

int TutoListStep::BlockStart() const {
  int index = std::min(stepIndex, Count() - 1);
  while (index >= 0 && !At(index).isStart) --index;
  return index;
}

bool TutoListStep::IsBlockDone() const {
  // The present step counts as still ahead. With the end at 2 and the next block at 4, the block
  // isn't done at step 2 but is at step 3.
  const int next = StartFrom(stepIndex + 1);
  return std::none_of(stepList.begin() + std::min(stepIndex, next), stepList.begin() + next,
                      [](const TutoStep& step) { return step.isEnd; });
}

// What is refused again and again won't succeed.
bool TutoListStep::MayReturnTo(int index) {
  constexpr int kPatience = 2;
  const int start = BlockStart();
  // The count rises on each request: the first two returns to a step are granted, the third is
  // refused unless the present block is needed.
  return ++returns[index] <= kPatience || (start >= 0 && At(start).isNeeded);
}

void TutoListStep::PassBlock() { StartFrom(stepIndex + 1) < Count() ? NextStart() : FinishTuto(); }

void TutoListStep::GiveUpBlock(bool isUnfilled) {
  const int start = BlockStart();
  // For a block starting at 4, step 5 isn't under way yet, but step 6 is and may lead back to 4.
  const bool isUnderWay = start >= 0 && stepIndex > start + 1;  // a block whose first step can't be shown never will be
  const bool isDone = !isUnfilled && IsBlockDone();
  if (isUnderWay && !isDone && MayReturnTo(start)) {
    stepIndex = start;
  } else {
    hasLeftOut |= !isDone;
    PassBlock();
  }
}

bool TutoListStep::FindWay(const std::function<bool(const std::string&)>& isInFront) {
  const int next = StartFrom(stepIndex + 1);
  int found = -1;
  for (int i = std::max(BlockStart(), 0); i < next; ++i) {
    const bool isPossible = i != stepIndex && At(i).HasTarget() && isInFront(At(i).sceneName);
    // Steps behind overwrite one another, so the nearest wins; a step ahead counts only if nothing
    // was found before it. At step 6, with 4, 5 and 7 possible, the choice is 5.
    if (isPossible && (i < stepIndex || found < 0)) found = i;
  }
  if (found < 0 && cameFrom >= 0 && isInFront(At(cameFrom).sceneName)) found = cameFrom;
  if (found < 0) return false;
  // Going ahead is free, while going back uses up patience.
  if (found > stepIndex || MayReturnTo(found)) {
    stepIndex = found;
  } else {
    hasLeftOut = true;
    PassBlock();
  }
  return true;
}

void TutoListStep::ContinueAt(std::string_view label) {
  cameFrom = stepIndex;
  // Stops one short of the labelled step, so that the usual advance lands on it: a label at 7
  // gives 6.
  stepIndex = static_cast<int>(std::ranges::find(stepList, label, &TutoStep::label) - stepList.begin()) - 1;
}

void TutoListStep::NextStart() {
  const int start = StartFrom(stepIndex);
  stepIndex = start > stepIndex && start < Count() ? start : Count() - 1;
}

void TutoListStep::GetLastStart() {
  if (stepIndex < 1 || stepIndex >= Count() - 1) return;
  // Looks ahead for whichever comes first, an end or a start. With starts at 0 and 5 and an end at
  // 3, position 2 goes back to 0, while position 4 moves on to 5. If neither follows, the mark
  // reaches Count() and the tutorial is finished.
  int mark = stepIndex;
  while (mark < Count() && !At(mark).isStart && !At(mark).isEnd) ++mark;
  // The block's end still lies ahead, so the block isn't done and is played again.
  while (mark >= 0 && mark < Count() && !At(mark).isStart) --mark;
  if (mark >= 0) stepIndex = mark;
}
