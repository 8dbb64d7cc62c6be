/*
 * Moves a swarm of short-lived particles and draws it as one list of triangles. Play starts the
 * stream and throws the burst; each Advance then ages and moves what is flying, drops what has
 * outlived its life and emits what the stream owes. Draw only reads that state, so the swarm
 * stands still without Advance.
 */
#include "engine/drawing/Particles.h"

#include <numbers>

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"

namespace {

constexpr size_t kMost = 2000;

float Pick(ParticleStyle::Span span) { return Random::ForShow().Range(span.from, span.to); }

// The value at a share of the whole, between evenly spaced ones.
template <class T>
T Over(const std::vector<T>& values, float share, T none) {
  if (values.empty()) return none;
  const float at = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(values.size() - 1);
  const auto index = static_cast<size_t>(at);
  // Three values at share 0.75 give 1.5, halfway between the second and the third. Share 1 lands
  // on the last, which has no next one.
  return index + 1 < values.size() ? Mix(values[index], values[index + 1], at - static_cast<float>(index))
                                   : values.back();
}

}  // namespace

Particles::Particles(ParticleStyle newStyle) : style(std::move(newStyle)) {}

void Particles::Play() {
  // Particles of an earlier run fly on. Without a rate there is only the burst.
  isEmitting = style.rate > 0;
  emitted = due = 0;
  Emit(style.burst);
}

void Particles::StopEmitting() { isEmitting = false; }

void Particles::Clear() {
  StopEmitting();
  flying.clear();
}

bool Particles::IsOver() const { return !isEmitting && flying.empty(); }

void Particles::Emit(int count) {
  // What exceeds the limit is dropped, not kept for later.
  for (; count > 0 && flying.size() < kMost; --count) {
    const float angle = Pick(style.angle) * std::numbers::pi_v<float> / 180, pace = Pick(style.speed);
    const Vec2 away{Pick({-0.5f, 0.5f}) * style.area.x, Pick({-0.5f, 0.5f}) * style.area.y};
    // The least life keeps age / life in Draw from dividing by zero.
    flying.push_back({origin + away, Vec2{std::cos(angle), std::sin(angle)} * pace, 0,
                      std::max(Pick(style.life), 0.01f), Pick(style.size), Pick(style.rotation), Pick(style.spin)});
  }
}

void Particles::Advance(float seconds) {
  seconds *= speed;
  if (!(seconds > 0)) return;
  for (Particle& p : flying) {
    p.age += seconds;
    p.motion += style.gravity * seconds;
    p.place += p.motion * seconds;
    p.rotation += p.spin * seconds;
  }
  // Before emitting, to make room under the limit.
  std::erase_if(flying, [](const Particle& p) { return p.age >= p.life; });
  if (!isEmitting) return;
  // The last step counts only up to the duration: with 0.9 of 1 second gone, a step of 0.3 streams
  // for 0.1.
  const float streamed = style.duration > 0 ? std::min(seconds, style.duration - emitted) : seconds;
  due = std::min(due + streamed * style.rate, static_cast<float>(kMost));
  const int count = static_cast<int>(due);
  // The fraction waits for the next step: 2.5 due emits 2 and keeps 0.5.
  due -= static_cast<float>(count);
  Emit(count);
  emitted += seconds;
  if (style.duration > 0 && emitted >= style.duration) isEmitting = false;
}

void Particles::Draw(Painter& painter) const {
  if (flying.empty()) return;
  const Sprite& sprite = Sprites::Get(style.sprite);
  // Scales the longer side to 1, so a 40 by 20 sprite gives 0.5 and 0.25.
  const Vec2 half = sprite.size * (0.5f / std::max(sprite.size.x, sprite.size.y));
  // Kept from one to the next for their room.
  static std::vector<Vertex> vertices;
  static std::vector<int> indices;
  vertices.clear();
  indices.clear();
  for (const Particle& p : flying) {
    const float share = p.age / p.life, size = p.size * Over(style.sizes, share, 1.0f);
    const Color color = Over(style.colors, share, Color());
    if (size <= 0 || color.a <= 0) continue;
    const Transform place = Transform::Make(p.place, {size, size}, p.rotation);
    const int first = static_cast<int>(vertices.size());
    vertices.push_back({place.Apply({-half.x, half.y}), color, sprite.u0, sprite.v0});
    vertices.push_back({place.Apply({half.x, half.y}), color, sprite.u1, sprite.v0});
    vertices.push_back({place.Apply({half.x, -half.y}), color, sprite.u1, sprite.v1});
    vertices.push_back({place.Apply({-half.x, -half.y}), color, sprite.u0, sprite.v1});
    // Two triangles from four corners; the second particle's start at 4.
    for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
  }
  const bool wasGlowing = std::exchange(painter.isGlowing, style.isGlowing);
  painter.Triangles(sprite.texture.get(), vertices, indices);
  painter.isGlowing = wasGlowing;
}
