/*
 * Keeps a count between 1 and the most, in step with a slider and two buttons. A moved knob goes
 * through the rule to Choose, while the buttons go through Set, which also moves the knob. Both
 * ways end in Choose, which clamps the count and raises `changed`, even if the number is the same.
 */
#include "ui/widgets/CountSlider.h"

#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Slider.h"

REGISTER_LAYOUT(CountSlider);

void CountSlider::Bind(Binder&) {
  slider->changed.Add(this, [this](float place) { Choose(rule(place, most)); });
  lessBtn->pressed.Add(this, [this](bool isDown) { Step(-1, isDown); });
  moreBtn->pressed.Add(this, [this](bool isDown) { Step(1, isDown); });
}

void CountSlider::Show(int newMost) {
  most = std::max(1, newMost);
  Set(most);
}

void CountSlider::Shrink(int newMost) {
  most = std::max(1, newMost);
  Choose(rule(slider->Get(), most));
}

void CountSlider::Set(int wanted) {
  Choose(wanted);
  // The knob must move without its signal: 3 of 5 stands at 2 / 4 = 0.5, which the default rule
  // would turn back into 2. A most of 1 would divide by zero, so the knob goes to the end.
  slider->SetQuietly(most == 1 ? 1 : static_cast<float>(count - 1) / static_cast<float>(most - 1));
}

void CountSlider::Choose(int wanted) {
  count = std::clamp(wanted, 1, most);
  changed(count);
}

void CountSlider::Step(int way, bool isDown) {
  // Press and release both end the run under way; RunOn has no end of its own.
  StopRoutines();
  if (!isDown) return;
  Set(AddClamped(count, way));
  Run(RunOn(way));
}

// Crosses the whole range in a second.
Routine CountSlider::RunOn(int way) {
  co_await Seconds(0.4f);
  const int from = count;
  for (const double since = Clock::Real();; co_await NextFrame()) {
    // Counted from the start of the run, so the pace doesn't depend on the frame rate: with a most
    // of 200, a quarter of a second adds 50.
    Set(AddClamped(from, way * static_cast<int>(std::min(1.0, Clock::Real() - since) * most)));
  }
}
