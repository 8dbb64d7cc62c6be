#pragma once
// Chooses a number from 1 to the most there can be: a slider between a minus and a plus, which run on when held.
//   <CountSlider id="count"/>      count->Show(stack.quantity);

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;
class Slider;

class CountSlider : public Component {
 public:
  // The number for a place of the knob, from 0 to 1. Results are brought within 1 and `most`.
  using Rule = int (*)(float place, int most);

  void Bind(Binder& b) override;
  void Show(int newMost);    // begins at the most
  void Shrink(int newMost);  // the knob stays where it is
  void Set(int wanted);
  int Count() const { return count; }

  Rule rule = [](float place, int most) { return static_cast<int>(place * static_cast<float>(most)); };
  Signal<int> changed;

 private:
  void Step(int way, bool isDown);
  Routine RunOn(int way);
  void Choose(int wanted);

  int count = 1, most = 1;
  Bound<Slider> slider{"slider"};
  Bound<Button> lessBtn{"lessBtn"}, moreBtn{"moreBtn"};
};
