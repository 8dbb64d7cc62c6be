/*
 * Lays out a list of gifts as cells that fit the widget, at once or one after another on a timer.
 * Show builds a holder with a cell in it for each gift; Land begins with that finished row, hides
 * the cells and lets the "land" timer bring them back. The last tick and a press both end in Skip,
 * which lays the row out again and sends landed.
 */
#include "ui/rewards/RewardRow.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Touch.h"
#include "engine/sound/Audio.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/HeapCell.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"

REGISTER_WIDGET(RewardRow);

namespace {
constexpr float kSmallestNamed = 0.8f;  // the scale at which a name can still be read
}

void LandReward(Object& cell, const GiftItem& gift) {
  const Color quality = QualityColor(gift);
  PopIn(cell);
  if (quality == Color()) Burst(cell, {1, 0.85f, 0.4f, 1}, 70);
  else Burst(cell, quality, 110);
  Audio::Play(quality == Color() ? "coin" : "star");
}

void RewardRow::Read(const Element& element) { isNamed = element.Flag("named"); }

void RewardRow::OnCreate() {
  Touch::pressed.Add(this, [this](Widget*) { Skip(); });
}

void RewardRow::Show(const std::vector<GiftItem>& list) {
  // A landing that still runs would go on over the new cells. It ends here without sending landed.
  Cancel("land");
  gifts = list;
  shown = gifts.size();
  GetObject().DestroyChildren();
  showsNames = isNamed;
  // Fit reads showsNames, so this first try measures the cells with names. If they need a heap or
  // a scale below 0.8, the names go and OnResize fits the smaller cells.
  if (const RowFit fit = Fit(); fit.hasHeap || fit.scale < kSmallestNamed) showsNames = false;
  for (size_t i = 0; i < gifts.size(); ++i) {
    // The holder takes place and size, so that the cell is free to spring.
    Object& cell = Layout::Create(showsNames ? "GiftItemNamed" : "RewardCell", GetObject().NewChild());
    cell.name = fmt::format("item_{}", i + 1);
    cell.Get<GiftItemGrid>()->SetData(gifts[i]);
  }
  heap = nullptr;
  OnResize();
}

// The holders are made before the heap cell, so the index of a gift is also that of its holder.
Object& RewardRow::Cell(size_t index) const { return *GetObject().Children()[index]->Children().front(); }

RowFit RewardRow::Fit() const {
  if (showsNames) return {gifts.size(), size, {.cell = {124, 134}, .smallest = 0.5f, .hasLines = true, .picture = 22}};
  return {gifts.size(), size, {.cell = {104, 104}, .smallest = 0.5f, .hasLines = true}};
}

void RewardRow::OnResize() {
  const RowFit fit = Fit();
  for (size_t i = 0; i < gifts.size(); ++i) {
    Object& holder = *GetObject().Children()[i];
    holder.SetActive(i < fit.shown);
    fit.Put(holder, i);  // What is in the heap flies from there.
  }
  if (fit.hasHeap && !heap) heap = Layout::Create("HeapCell", GetObject()).Get<HeapCell>();
  if (heap) heap->Show(gifts, fit);
}

void RewardRow::Land(const std::vector<GiftItem>& list, float delay) {
  Show(list);
  shown = 0;
  for (size_t i = 0; i < gifts.size(); ++i) Cell(i).SetActive(false);
  if (heap) heap->GetObject().SetActive(false);
  // Two gifts come 0.16 s apart, eleven 0.05 s. The added 1 also keeps an empty list from dividing
  // by zero.
  const float step = std::min(0.16f, 0.6f / static_cast<float>(gifts.size() + 1));
  Every(
      delay, step, [this] { LandNext(); }, "land");
}

void RewardRow::LandNext() {
  if (shown < gifts.size()) {
    Cell(shown).SetActive(true);
    LandReward(Cell(shown), gifts[shown]);
  }
  // With an empty list the first tick gets here at once, so landed is still sent.
  if (++shown >= gifts.size()) Skip();
}

void RewardRow::Skip() {
  // The timer is the sign that a landing is under way: presses before or after it do nothing, and
  // landed is sent once for it.
  if (!IsWaiting("land")) return;
  Cancel("land");
  for (size_t i = 0; i < gifts.size(); ++i) Cell(i).SetActive(true);
  OnResize();  // The heap comes last.
  landed();
}

void RewardRow::Fly() const {
  for (size_t i = 0; i < gifts.size(); ++i) FlyToChips({gifts[i]}, *GetObject().Children()[i]);
}
