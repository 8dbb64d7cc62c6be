#include "ui/rewards/RewardRow.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Touch.h"
#include "engine/sound/Audio.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"

REGISTER_WIDGET(RewardRow);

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
  for (size_t i = 0; i < gifts.size(); ++i) {
    // The holder takes place and size, so that the cell is free to spring.
    Object& cell = Layout::Create(isNamed ? "GiftItemNamed" : "RewardCell", GetObject().NewChild());
    cell.name = fmt::format("item_{}", i + 1);
    cell.Get<GiftItemGrid>()->SetData(gifts[i]);
  }
  OnResize();
}

void RewardRow::OnResize() {
  const Vec2 cell = isNamed ? Vec2{124, 134} : Vec2{104, 104};
  const int count = static_cast<int>(gifts.size());
  int lines = 1;
  float scale = 0;
  for (int tried = 1; tried <= count; ++tried) {
    const int across = (count + tried - 1) / tried;
    const float fits =
        std::min({1.0f, size.x / (cell.x * static_cast<float>(across)), size.y / (cell.y * static_cast<float>(tried))});
    if (fits > scale) std::tie(scale, lines) = std::pair(fits, tried);
  }
  const int perLine = (count + lines - 1) / lines;
  for (int i = 0; i < count; ++i) {
    const int line = i / perLine, inLine = std::min(perLine, count - line * perLine);
    Object& holder = *GetObject().Children()[static_cast<size_t>(i)];
    holder.scale = {scale, scale};
    holder.position =
        cell * (scale / 2) *
        Vec2{static_cast<float>(2 * (i % perLine) - inLine + 1), static_cast<float>(lines - 1 - 2 * line)};
  }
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
