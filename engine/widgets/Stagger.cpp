/*
 * Fades objects in one after the other while each rises the last 18 units to its place, by means
 * of a passing component that takes itself off at the end.
 */
#include "engine/widgets/Stagger.h"

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float kStep = 0.03f, kLongest = 0.27f, kRise = 0.16f;  // seconds

// Changes the painter for all that is drawn below its object, and leaves the object's own values to its screen.
class Entrance : public Widget {
 public:
  void Begin(float delay) {
    start = Clock::Real() + delay;
    // An entrance that is begun again halfway must not be removed at the time set for its earlier
    // run.
    CancelAll();
    AfterReal(delay + kRise, [this] { GetObject().Remove(*this); });
  }

  void Draw(Painter& painter) override {
    const float part = Eased(Ease::OutQuad, std::clamp(static_cast<float>(Clock::Real() - start) / kRise, 0.0f, 1.0f));
    painter.alpha *= part;
    painter.transform = Transform::Make({0, (part - 1) * 18}, {1, 1}, 0).Then(painter.transform);
  }

 private:
  double start = 0;
};

}  // namespace

void Stagger(std::span<Object* const> objects) {
  // Up to 8 objects get the full 0.03; 26 objects get 0.27 / 27 = 0.01 each, so the last one still
  // starts before kLongest.
  const float step = std::min(kStep, kLongest / static_cast<float>(objects.size() + 1));
  float delay = 0;
  for (Object* object : objects) {
    auto* entrance = object->Get<Entrance>();
    (entrance ? *entrance : object->Add<Entrance>()).Begin(delay);
    delay += step;
  }
}
