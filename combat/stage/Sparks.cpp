/*
 * Draws the passing effects of a fight from two lists: particle bursts, and flights, which are
 * single sprites that move, resize and mostly fade between two states. The calls for blows, dust,
 * bolts and the like just add entries. OnFrame ages them and drops those that are over, and Draw
 * paints the flights in the order they were added, with the bursts on top.
 */
#include "combat/stage/Sparks.h"

#include <numbers>

#include "combat/stage/Nature.h"
#include "engine/Random.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"

REGISTER_WIDGET(Sparks);

namespace {

float AngleOf(Vec2 way) { return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>; }

}  // namespace

void Sparks::Burst(Vec2 place, ParticleStyle style) {
  Particles& burst = bursts.emplace_back(std::move(style));
  burst.origin = place;
  burst.Play();
}

void Sparks::Blow(Vec2 place, const Nature& nature, bool toTheRight, bool isCritical) {
  // Angles count from the right, anticlockwise: 25 is up to the right and 155 its mirror image.
  // The sparks spread 60 to either side.
  const float away = toTheRight ? 25 : 155, power = isCritical ? 1.6f : 1;
  Burst(place, {.sprite = nature.bits,
                .burst = isCritical ? 10 : 5,
                .life = {0.3f, 0.6f},
                .angle = {away - 60, away + 60},
                .speed = {160, 340 * power},
                .gravity = {0, -nature.weight},
                .size = {16, 26 * power},
                .sizes = {1, 1, 0},
                .colors = {Color()},
                .spin = {-300, 300}});
  const Vec2 cut = Vec2{190, 26} * power;
  // The random part changes sign with the side, so both sides mirror each other: -25 to 45 to the
  // right, 135 to 205 to the left.
  const float angle = away + Random::ForShow().Range(-50.0f, 20.0f) * (toTheRight ? 1 : -1);
  // The cut stays in place, growing from half its length to 1.3 times while it thins to 4.
  flights.push_back({"stage_bolt", Color(), place, place, {cut.x * 0.5f, cut.y}, {cut.x * 1.3f, 4}, 0.22f, angle});
  if (isCritical) flights.push_back({"rays", Color(), place, place, {110, 110}, {240, 240}, 0.35f, 0, true, false});
}

void Sparks::Dust(Vec2 feet, int puffs) {
  Burst(feet, {.sprite = "fx_smoke",
               .burst = puffs,
               .area = {50, 8},
               .life = {0.35f, 0.65f},
               .angle = {5, 175},
               .speed = {30, 90},
               .size = {30, 54},
               .sizes = {0.5f, 1, 1.2f},
               .colors = {Color().WithAlpha(0.7f), Color().WithAlpha(0)}});
}

void Sparks::Ring(Vec2 feet, Color tint) {
  flights.push_back({"stage_ring", tint, feet, feet, {60, 20}, {220, 74}, 0.7f});
}

void Sparks::Gather(Vec2 feet, Vec2 chest, Color tint) {
  Burst(feet, {.sprite = "fx_spark_white",
               .rate = 50,
               .duration = 0.6f,
               .area = {120, 20},
               .angle = {88, 92},
               .speed = {160, 320},
               .size = {12, 28},
               .colors = {Color(), tint, tint},
               .isGlowing = true});
  Ring(feet, tint);
  // Each streak has a sector of 30 degrees and strays up to 18 into it, so neighbours stay at
  // least 12 apart and the circle has no large gaps.
  constexpr int kStreaks = 12;
  for (int i = 0; i < kStreaks; ++i) {
    const float turn =
        (static_cast<float>(i) + Random::ForShow().Range(0.0f, 0.6f)) * 2 * std::numbers::pi_v<float> / kStreaks;
    const Vec2 way{std::cos(turn), std::sin(turn)};
    // Streaks run inwards from 230 to 56 around the chest. A negative age is a delay: Draw skips
    // the flight until it reaches 0. The last ends within 0.26 + 0.34 = 0.6 s, together with the
    // rising sparks.
    flights.push_back({.sprite = "stage_bolt",
                       .tint = Mix(tint, Color(), 0.3f),
                       .from = chest + way * 230,
                       .to = chest + way * 56,
                       .size = {150, 20},
                       .endSize = {30, 8},
                       .seconds = 0.34f,
                       .angle = AngleOf(way * -1),
                       .fades = false,
                       .age = -Random::ForShow().Range(0.0f, 0.26f)});
  }
}

void Sparks::Bolt(Vec2 from, Vec2 to, const Nature& nature, float size, float seconds) {
  const float angle = AngleOf(to - from);
  const Vec2 tail = Vec2{130, 44} * size, head = Vec2{36, 36} * size;
  // Sets the trail back along the path by 0.35 of its length, 45.5 at size 1, so that the head
  // leads it. The minimum of 1 avoids a division by zero when both ends coincide.
  const Vec2 behind = (from - to) * (tail.x * 0.35f / std::max((from - to).Length(), 1.0f));
  // Flights are drawn in list order, so the trail comes first, then the glow, and the element's
  // sprite on top.
  flights.push_back({"stage_bolt", nature.Tint(), from, to + behind, tail * 0.4f, tail, seconds, angle, false, false});
  flights.push_back({"fx_glow", nature.Tint(), from, to, head * 1.7f, head * 1.7f, seconds, 0, false});
  flights.push_back({nature.bits, Color(), from, to, head, head, seconds, angle + 90, false, false});
}

void Sparks::Ghost(Vec2 feet) {
  Dust(feet, 8);
  flights.push_back(
      {"stage_ghost", Color(), feet + Vec2{0, 40}, feet + Vec2{0, 190}, {30, 32}, {66, 70}, 1.2f, 0, true, false});
}

void Sparks::Beam(Vec2 feet) {
  const Color gold = Theme::GetColor("pale_gold");
  Gather(feet, feet + Vec2{0, 70}, gold);
  // The pillar is 440 high with its middle 210 above the feet, so its base lies 10 below them. It
  // narrows while it fades.
  flights.push_back({"stage_pillar", gold, feet + Vec2{0, 210}, feet + Vec2{0, 210}, {170, 440}, {90, 440}, 0.9f});
}

void Sparks::Twinkle(Vec2 place, Color tint) {
  Burst(place, {.sprite = "fx_spark_white", .burst = 4, .life = {0.25f, 0.45f}, .colors = {Color(), tint}});
}

void Sparks::OnFrame(float seconds) {
  for (Particles& burst : bursts) burst.Advance(seconds);
  for (Flight& flight : flights) flight.age += seconds;
  std::erase_if(bursts, [](const Particles& burst) { return burst.IsOver(); });
  // Finished flights go before the next Draw, which keeps their part below 1 there.
  std::erase_if(flights, [](const Flight& flight) { return flight.age >= flight.seconds; });
}

void Sparks::Draw(Painter& painter) {
  const Transform outer = painter.transform;
  for (const Flight& flight : flights) {
    if (flight.age < 0) continue;
    // Fading flights start fast and slow down; the others move evenly, as a bolt should. Opacity
    // falls with the square of the part, so halfway through a flight still has 0.75 of it.
    const float part = flight.age / flight.seconds, way = flight.fades ? Eased(Ease::OutCubic, part) : part;
    painter.transform = Transform::Make(Mix(flight.from, flight.to, way), {1, 1}, flight.angle).Then(outer);
    painter.isGlowing = flight.isGlowing;
    painter.Draw(Sprites::Get(flight.sprite), Rect::Around({}, Mix(flight.size, flight.endSize, way)),
                 flight.tint.WithAlpha(flight.tint.a * (flight.fades ? 1 - part * part : 1)));
  }
  // The bursts, and whatever is painted next, need the caller's transform back without the last
  // flight's turn or glow.
  painter.transform = outer;
  painter.isGlowing = false;
  for (const Particles& burst : bursts) burst.Draw(painter);
}
