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
constexpr float kSmallest = 0.5f, kSmallestNamed = 0.8f;  // scales at which a cell can still be read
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
  Cancel("land");
  gifts = list;
  shown = gifts.size();
  GetObject().DestroyChildren();
  showsNames = isNamed;
  if (Fitting(static_cast<int>(gifts.size())).first < kSmallestNamed) showsNames = false;
  for (size_t i = 0; i < gifts.size(); ++i) {
    // The holder takes place and size, so that the cell is free to spring.
    Object& cell = Layout::Create(showsNames ? "GiftItemNamed" : "RewardCell", GetObject().NewChild());
    cell.name = fmt::format("item_{}", i + 1);
    cell.Get<GiftItemGrid>()->SetData(gifts[i]);
  }
  heap = nullptr;
  OnResize();
}

// The scale at which so many cells fit best, and in how many lines.
std::pair<float, int> RewardRow::Fitting(int count) const {
  const Vec2 cell = CellSize();
  std::pair<float, int> best = {0, 1};
  for (int lines = 1; lines <= count; ++lines) {
    const int across = (count + lines - 1) / lines;
    const float scale =
        std::min({1.0f, size.x / (cell.x * static_cast<float>(across)), size.y / (cell.y * static_cast<float>(lines))});
    if (scale > best.first) best = {scale, lines};
  }
  return best;
}

void RewardRow::OnResize() {
  const float smallest = std::min(kSmallest, Fitting(1).first);
  const int count = static_cast<int>(gifts.size());
  int places = count;
  while (places > 2 && Fitting(places).first < smallest) --places;
  const auto [scale, lines] = Fitting(places);
  const int perLine = (places + lines - 1) / std::max(1, lines);
  const auto put = [&, scale = scale, lines = lines](Object& holder, int place) {
    const int line = place / perLine, inLine = std::min(perLine, places - line * perLine);
    holder.scale = {scale, scale};
    holder.position =
        CellSize() * (scale / 2) *
        Vec2{static_cast<float>(2 * (place % perLine) - inLine + 1), static_cast<float>(lines - 1 - 2 * line)};
  };
  const bool hasHeap = places < count;
  const int shownOnes = hasHeap ? places - 1 : count;
  for (int i = 0; i < count; ++i) {
    Object& holder = *GetObject().Children()[static_cast<size_t>(i)];
    holder.SetActive(i < shownOnes);
    put(holder, std::min(i, places - 1));  // what is in the heap flies from there
  }
  if (hasHeap && !heap) {
    heap = Layout::Create("HeapCell", GetObject().NewChild()).Get<HeapCell>();
    heap->GetObject().position.y = showsNames ? 22 : 0;
  }
  if (!heap) return;
  heap->GetObject().Parent()->SetActive(hasHeap);
  if (!hasHeap) return;
  heap->Show(gifts, static_cast<size_t>(shownOnes));
  put(*heap->GetObject().Parent(), places - 1);
}

void RewardRow::Land(const std::vector<GiftItem>& list, float delay) {
  Show(list);
  shown = 0;
  for (const auto& holder : GetObject().Children()) holder->Children().front()->SetActive(false);
  const float step = std::min(0.16f, 0.6f / static_cast<float>(gifts.size() + 1));
  Every(
      delay, step, [this] { LandNext(); }, "land");
}

void RewardRow::LandNext() {
  if (shown < gifts.size()) {
    Object& cell = *GetObject().Children()[shown]->Children().front();
    cell.SetActive(true);
    LandReward(cell, gifts[shown]);
  }
  if (++shown >= gifts.size()) Skip();
}

void RewardRow::Skip() {
  if (!IsWaiting("land")) return;
  Cancel("land");
  for (const auto& holder : GetObject().Children()) holder->Children().front()->SetActive(true);
  landed();
}

void RewardRow::Fly() const {
  for (size_t i = 0; i < gifts.size(); ++i) FlyToChips({gifts[i]}, *GetObject().Children()[i]);
}
