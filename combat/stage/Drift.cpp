/*
 * Computes the place, size, angle and alpha of many sprites from the clock in each frame, so no
 * motion is stored. Read picks random start values once, and Draw derives the rest from them. What
 * leaves the area on one side enters again on the other.
 */
#include "combat/stage/Drift.h"

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"

REGISTER_WIDGET(Drift);

void Drift::Read(const Element& element) {
  sprite = &Sprites::Get(element.Text("sprite"));
  color = Theme::GetColor(element.Text("color", "white"));
  way = element.Pair("way");
  grain = element.Pair("grain", {10, 20});
  sway = element.Pair("sway");
  tilt = element.Number("tilt");
  spin = element.Number("spin");
  twinkle = element.Number("twinkle");
  flap = element.Number("flap");
  isGlowing = element.Flag("glow");
  Random& random = Random::ForShow();
  const float count = element.Number("count", 1);
  for (float i = 0; i < count; ++i) {
    // Each thing gets its own strip across the width, so that they don't start in a cluster: with
    // a count of 5, the third starts between 0.4 and 0.6.
    const Vec2 start{(i + random.Range(0.0f, 1.0f)) / count, random.Range(0.0f, 1.0f)};
    things.push_back({start, random.Range(0.0f, 1.0f), random.Range(0.0f, 6.28f)});
  }
  // The far ones come first, so that nearer ones are painted over them.
  std::ranges::sort(things, {}, &Thing::near);
}

void Drift::Draw(Painter& painter) {
  // The clock is wrapped each hour, since a float loses its fine steps as it grows.
  const auto time = static_cast<float>(std::fmod(Clock::Real(), 3600));
  // Keeps the fraction and centres it: 1.3 becomes -0.2, and -0.1 becomes 0.4.
  const auto around = [](float share) { return share - std::floor(share) - 0.5f; };
  const Transform outer = painter.transform;
  painter.isGlowing = isGlowing;
  for (const Thing& thing : things) {
    // The farthest move at 0.6 times the given speed, the nearest at 1.4 times.
    const float own = time * (0.6f + 0.8f * thing.near), width = Mix(grain.x, grain.y, thing.near);
    const auto pulse = [&](float rate) {
      return rate > 0 ? 0.5f + 0.5f * std::sin(own * rate * 6.28f + thing.phase) : 1;
    };
    const Vec2 share{around(thing.start.x + way.x * own / size.x), around(thing.start.y + way.y * own / size.y)};
    const Vec2 place = share * size + sway * Vec2{std::sin(own + thing.phase), std::cos(own * 1.3f + thing.phase)};
    const float angle = tilt + spin * (own + thing.phase);
    painter.transform = Transform::Make(place, {1, 0.3f + 0.7f * pulse(flap)}, angle).Then(outer);
    // Whatever moves up or down fades near the edges, so that its jump to the other side isn't
    // seen. At a share of 0.45 its alpha is 0.6.
    const float atEdge = way.y != 0 ? std::min(1.0f, (0.5f - std::abs(share.y)) * 12) : 1;
    painter.Draw(*sprite, Rect::Around({}, sprite->size * (width / sprite->size.x)),
                 color.WithAlpha(pulse(twinkle) * atEdge));
  }
  painter.isGlowing = false;
  painter.transform = outer;
}
