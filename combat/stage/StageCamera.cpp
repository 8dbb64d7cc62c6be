/*
 * Moves the stage's own object to zoom, shift and shake it, and sets the clock's speed. Callers
 * only leave wishes; OnFrame draws nearer to them in real time, so the view behaves alike at each
 * game speed.
 */
#include "combat/stage/StageCamera.h"

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/scene/Application.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

REGISTER_WIDGET(StageCamera);

namespace {
constexpr float kSlowSeconds = 0.6f, kSlowSpeed = 0.22f, kSlowZoom = 1.2f;
constexpr float kHurry = 2;
}  // namespace

void StageCamera::LookAt(Vec2 place, float nearer) {
  focus = place;
  zoom = nearer;
}

void StageCamera::SetGameSpeed(float value) {
  gameSpeed = value;
  // A new speed ends a slow moment; OnFrame uses this to return to normal.
  slowLeft = 0;
  Clock::SetSpeed(value);
}

bool StageCamera::IsHurried() const { return gameSpeed > kHurry; }

void StageCamera::SlowMoment(Vec2 place) {
  if (IsHurried()) return;
  // At speed 2 the moment lasts 0.3 real seconds, with the clock at 0.44.
  slowLeft = kSlowSeconds / gameSpeed;
  slowFocus = place;
  Clock::SetSpeed(gameSpeed * kSlowSpeed);
}

void StageCamera::OnFrame(float) {
  Application::KeepAwake();  // a battle is watched, also while no hand moves
  const float real = Clock::RealFrameTime();
  if (slowLeft > 0 && (slowLeft -= real) <= 0) SetGameSpeed(gameSpeed);
  const bool isSlow = slowLeft > 0;
  // The cap at 1 keeps a long frame from overshooting the target.
  const float wanted = isSlow ? kSlowZoom : IsHurried() ? 1 : zoom, step = std::min(1.0f, real * 8);
  const float scale = Mix(GetObject().scale.x, wanted, step);
  // Scaling by s moves point p to p * s; adding p * (1 - s) puts it back, so the focus stays in
  // place.
  shift = Mix(shift, (isSlow ? slowFocus : focus) * (1 - wanted), step);
  shake = std::max(0.0f, shake - real * 45);
  Random& random = Random::ForShow();
  GetObject().scale = {scale, scale};
  GetObject().position = shift + Vec2{random.Range(-shake, shake), random.Range(-shake, shake) * 0.6f};
}
