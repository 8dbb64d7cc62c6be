/*
 * Draws the fighter's share of hit points over a white trail that waits 0.45 seconds after a loss
 * and then shrinks by 1.2 bar lengths a second.
 */
#include "combat/stage/VirtualHealthBar.h"

#include "combat/rules/fighters/SlotItem.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

REGISTER_WIDGET(VirtualHealthBar);

void VirtualHealthBar::Read(const Element& element) { filled = element.Text("fill", filled); }

void VirtualHealthBar::Show(const SlotItem& fighter) {
  const float share = fighter.hp > 0 ? static_cast<float>(fighter.hp) / static_cast<float>(fighter.maxHp) : 0;
  if (share < value) rest = 0.45f;
  value = share;
}

void VirtualHealthBar::OnFrame(float seconds) {
  rest -= seconds;
  // The trail does not fall below the value, so healing lifts it at once.
  trail = std::max(value, rest > 0 ? trail : trail - seconds * 1.2f);
}

void VirtualHealthBar::Draw(Painter& painter) {
  // The base class draws twice, with its fields swapped for the moment: first the background with
  // the white trail, then the true value without a background, which would cover the trail. All
  // fields are restored afterwards.
  const float share = std::exchange(value, trail > value ? trail : 0);
  const std::string fill = std::exchange(filled, "progress_white");
  ProgressBar::Draw(painter);
  value = share;
  filled = fill;
  const std::string ground = std::exchange(back, {});
  ProgressBar::Draw(painter);
  back = ground;
}
