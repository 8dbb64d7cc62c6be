/*
 * Moves values over time. Animate puts a shared State into the list `running` and returns a handle
 * on it, so calls chained on the handle still change the tween before its first step.
 * AdvanceTweens lets Advance turn the passed time into a part from 0 to 1, and Show eases that
 * part and gives the value to `step`. MoveTo and the other object motions are built on Animate.
 * Stopping or finishing only marks a State as over; AdvanceTweens takes it out of the list later.
 */
#include "engine/scene/Tween.h"

#include <numbers>

#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"

struct Tween::State {
  Referable::Life life;
  // Only compared, never followed: `life` tells whether the owner still exists.
  const Referable* owner;
  float from, to, seconds;
  std::function<void(float)> step;
  std::function<void()> begin;  // reads where it starts from
  std::function<void()> then;
  Ease ease = Ease::OutQuad;
  Curve curve;
  float wait = 0;
  float time = 0;
  bool realTime = false, repeat = false, yoyo = false, begun = false, over = false;
  bool isPulse = false;

  void Begin() {
    // Both Advance and Finish come here, and the flag lets only the first of them read the start.
    if (std::exchange(begun, true)) return;
    if (begin) begin();
  }
  void Show(float part) {
    // A curve with keys outranks `ease`, whichever was set last. The eased part may leave 0 to 1
    // on the way, as with OutBack.
    const float eased = curve.keys.empty() ? Eased(ease, part) : curve.At(part);
    step(Mix(from, to, eased));
  }
};

namespace {

constexpr float kBrisk = 1.5f;  // seconds; a longer motion, such as a line of news, may go on while the game rests

std::vector<std::shared_ptr<Tween::State>> running;

// Four parabolas that meet at height 1. The first ends at p = 1 / 2.75, where 7.5625 * p * p is 1;
// the later ones dip to 0.75, 0.9375 and 0.984375, and the last ends at 1 for p = 1.
float Bounce(float p) {
  if (p < 1 / 2.75f) return 7.5625f * p * p;
  if (p < 2 / 2.75f) {
    p -= 1.5f / 2.75f;
    return 7.5625f * p * p + 0.75f;
  }
  if (p < 2.5f / 2.75f) {
    p -= 2.25f / 2.75f;
    return 7.5625f * p * p + 0.9375f;
  }
  p -= 2.625f / 2.75f;
  return 7.5625f * p * p + 0.984375f;
}

// Runs `In` at double speed and half height, then the same turned around. With Quad, 0.25 gives
// 0.125 and 0.75 gives 0.875.
template <float (*In)(float)>
float Both(float p) {
  return p < 0.5f ? In(p * 2) / 2 : 1 - In(2 - p * 2) / 2;
}
float Quad(float p) { return p * p; }
float Cubic(float p) { return p * p * p; }
// Below zero until p is about 0.63, which makes the motion draw back first: 0.5 gives about
// -0.088.
float Back(float p) { return p * p * (2.70158f * p - 1.70158f); }

// Advances one; tells whether it goes on.
bool Advance(Tween::State& tween, float gameTime, float realTime) {
  if (tween.over || tween.life.IsOver()) return false;
  float passed = tween.realTime ? realTime : gameTime;
  if (tween.wait > 0) {
    tween.wait -= passed;
    if (tween.wait > 0) return true;
    // What the frame has left after the wait counts as motion: a wait of 0.05 in a frame of 0.08
    // leaves 0.03.
    passed = -tween.wait;
    tween.wait = 0;
  }
  tween.Begin();
  tween.time += passed;
  // An endless tween returns from this block and doesn't reach `then` by itself. With zero seconds
  // there is no round to repeat, so it ends below like any other.
  if (tween.repeat && tween.seconds > 0) {
    // There and back again. A time that only grew would have no room for a frame's share after some days.
    if (tween.time >= 2 * tween.seconds) tween.time = std::fmod(tween.time, 2 * tween.seconds);
    // With 2 seconds a round, a time of 2.5 makes round 1.25 and part 0.25, which the odd round
    // turns into 0.75 on the way back. Cutting off two rounds at a time keeps odd rounds odd.
    const float round = tween.time / tween.seconds;
    float part = round - std::floor(round);
    if (tween.yoyo && static_cast<int64_t>(round) % 2 == 1) part = 1 - part;
    tween.Show(part);
    return true;
  }
  if (tween.seconds <= kBrisk) Application::KeepAwake(0.25);
  // Held at 1, so that the last step lands on the end however long the frame was. Without a
  // length, the first step is the last.
  const float part = tween.seconds > 0 ? std::min(tween.time / tween.seconds, 1.0f) : 1.0f;
  tween.Show(part);
  // `step` may have stopped its own tween.
  if (part < 1) return !tween.over;
  // Set before `then` runs, so that a Finish called from there finds nothing to do. Taking `then`
  // out of the State first keeps it from running twice.
  tween.over = true;
  if (tween.then) std::exchange(tween.then, {})();
  return !tween.over;  // `then` may have started it again
}

}  // namespace

float Eased(Ease ease, float p) {
  using std::numbers::pi_v;
  switch (ease) {
    case Ease::Linear:
      return p;
    case Ease::InQuad:
      return Quad(p);
    case Ease::OutQuad:
      // The Out forms are the In forms turned around: 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
      return 1 - Quad(1 - p);
    case Ease::InOutQuad:
      return Both<Quad>(p);
    case Ease::InCubic:
      return Cubic(p);
    case Ease::OutCubic:
      return 1 - Cubic(1 - p);
    case Ease::InOutCubic:
      return Both<Cubic>(p);
    case Ease::InSine:
      return 1 - std::cos(p * pi_v<float> / 2);
    case Ease::OutSine:
      return std::sin(p * pi_v<float> / 2);
    case Ease::InOutSine:
      return (1 - std::cos(p * pi_v<float>)) / 2;
    case Ease::InExpo:
      // The formula alone gives about 0.001 at 0, and a motion would start with a small jump.
      // OutExpo has the same gap at 1.
      return p <= 0 ? 0 : std::exp2(10 * (p - 1));
    case Ease::OutExpo:
      return p >= 1 ? 1 : 1 - std::exp2(-10 * p);
    case Ease::InBack:
      return Back(p);
    case Ease::OutBack:
      return 1 - Back(1 - p);
    case Ease::InOutBack:
      return Both<Back>(p);
    case Ease::InBounce:
      return 1 - Bounce(1 - p);
    case Ease::OutBounce:
      return Bounce(p);
    case Ease::OutElastic:
      return p <= 0 ? 0 : p >= 1 ? 1 : std::exp2(-10 * p) * std::sin((p * 10 - 0.75f) * 2 * pi_v<float> / 3) + 1;
  }
  return p;
}

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  if (time <= keys.front().time) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;
  // Keys must be sorted by time. The returns above leave only times strictly inside, so there is a
  // key on both sides, and of keys with equal times the last becomes `a`, which keeps width above
  // zero.
  const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  const Key &a = *(next - 1), &b = *next;
  const float width = b.time - a.time;
  const float t = (time - a.time) / width, t2 = t * t, t3 = t2 * t;
  // A cubic Hermite piece. Slopes are per unit of time, hence the factor width. Between values 0
  // and 1 with flat slopes, t = 0.25 gives 0.15625.
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * width * a.slopeOut + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * width * b.slopeIn;
}

Tween& Tween::By(Ease ease) {
  state->ease = ease;
  return *this;
}
Tween& Tween::By(Curve curve) {
  state->curve = std::move(curve);
  return *this;
}
Tween& Tween::Wait(float seconds) {
  state->wait = seconds;
  return *this;
}
Tween& Tween::InRealTime() {
  state->realTime = true;
  return *this;
}
Tween& Tween::BackAndForth() {
  state->repeat = state->yoyo = true;
  return *this;
}
Tween& Tween::Repeat() {
  state->repeat = true;
  return *this;
}
Tween& Tween::Then(std::function<void()> action) {
  state->then = std::move(action);
  return *this;
}
void Tween::Stop() {
  if (state) state->over = true;
}
void Tween::Finish() {
  if (!IsRunning()) return;
  // A tween that still waits hasn't read its start yet.
  state->Begin();
  state->Show(1);
  state->over = true;
  if (state->then) std::exchange(state->then, {})();
}
bool Tween::IsRunning() const { return state && !state->over && !state->life.IsOver(); }

Tween Animate(const Referable& owner, float from, float to, float seconds, std::function<void(float)> step) {
  auto state = std::make_shared<Tween::State>();
  state->life = Referable::Life(&owner);
  state->owner = &owner;
  state->from = from;
  state->to = to;
  state->seconds = seconds;
  state->step = std::move(step);
  running.push_back(state);
  return {state};
}

namespace {

// From where the object is when the tween begins.
template <class Value, class Read, class Write>
Tween AnimateFromNow(Object& object, float seconds, Value to, Read read, Write write) {
  // Shared, because `begin` writes it and `step` reads it. The value `to` only fills the place
  // until then.
  auto from = std::make_shared<Value>(to);
  Tween tween = Animate(object, 0, 1, seconds, [from, to, write](float part) { write(Mix(*from, to, part)); });
  tween.state->begin = [from, read] { *from = read(); };
  return tween;
}

}  // namespace

Tween MoveTo(Object& object, Vec2 place, float seconds) {
  // Both lambdas refer to the object itself; Advance and Finish ask `life` before they call
  // either.
  return AnimateFromNow(
      object, seconds, place, [&] { return object.position; }, [&](Vec2 p) { object.position = p; });
}
Tween MoveXTo(Object& object, float x, float seconds) {
  return AnimateFromNow(
      object, seconds, x, [&] { return object.position.x; }, [&](float v) { object.position.x = v; });
}
Tween MoveYTo(Object& object, float y, float seconds) {
  return AnimateFromNow(
      object, seconds, y, [&] { return object.position.y; }, [&](float v) { object.position.y = v; });
}
Tween MoveBy(Object& object, Vec2 way, float seconds) {
  auto done = std::make_shared<float>(0.0f);
  // Adds only what is new since the last step, so other changes of the position remain. From part
  // 0.2 to 0.5, a way of 100 adds 30.
  return Animate(object, 0, 1, seconds,
                 [&object, way, done](float part) { object.position += way * (part - std::exchange(*done, part)); });
}
Tween ScaleTo(Object& object, float scale, float seconds) {
  return AnimateFromNow(
      object, seconds, scale, [&] { return object.scale.y; },
      [&](float v) {
        // The size is read from y alone, and x keeps just its sign: {-1, 1} scaled to 2 becomes
        // {-2, 2}.
        object.scale = {std::copysign(v, object.scale.x), v};
      });
}
Tween FadeTo(Object& object, float alpha, float seconds) {
  return AnimateFromNow(
      object, seconds, alpha, [&] { return object.alpha; }, [&](float v) { object.alpha = v; });
}
Tween RotateTo(Object& object, float angle, float seconds) {
  return AnimateFromNow(
      object, seconds, angle, [&] { return object.angle; }, [&](float v) { object.angle = v; });
}
Tween Shake(Object& object, Vec2 strength, float seconds, int swings) {
  auto shift = std::make_shared<Vec2>();
  Tween tween = Animate(object, 0, 1, seconds, [&object, strength, swings, shift](float part) {
    // Each swing is half a sine wave, and the last factor lets them fade. The shift is zero at
    // both ends, so the object comes back to where it would be without the shake.
    const float swing = std::sin(part * static_cast<float>(swings) * std::numbers::pi_v<float>) * (1 - part);
    const Vec2 next = strength * swing;
    object.position += next - std::exchange(*shift, next);
  });
  return tween.By(Ease::Linear);
}
Tween Pulse(Object& object, float scale, float seconds) {
  // An earlier pulse ends first, or this one would take the size on the way for the object's own. `Then` may add
  // tweens.
  for (size_t i = 0; i < running.size(); ++i) {
    // By index, and with a handle of its own, since a `Then` that adds tweens may move the list's
    // storage.
    if (running[i]->isPulse && running[i]->owner == &object) Tween{running[i]}.Finish();
  }
  // Taken at the call and not when the motion begins, as AnimateFromNow would.
  const float before = object.scale.y;
  Tween tween = Animate(object, 0, 1, seconds, [&object, before, scale](float part) {
    const float now = before * Mix(1.0f, scale, std::sin(part * std::numbers::pi_v<float>));
    object.scale = {std::copysign(now, object.scale.x), now};
  });
  tween.state->isPulse = true;
  return tween.By(Ease::Linear);
}

void StopTweens(const Referable& owner) {
  for (const auto& tween : running) {
    // Leaves the list's length alone, so a step may call this while AdvanceTweens goes through it.
    if (tween->owner == &owner) tween->over = true;
  }
}

void AdvanceTweens() {
  const float game = Clock::FrameTime(), real = Clock::RealFrameTime();
  const size_t count = running.size();  // those started by the others begin with the next frame
  for (size_t i = 0; i < count; ++i) {
    // A copy, as the list may grow and move during the step.
    const std::shared_ptr<Tween::State> tween = running[i];
    bool goesOn = false;
    Guarded("a tween", [&] { goesOn = Advance(*tween, game, real); });
    // goesOn stays false when Advance doesn't return normally, so a tween whose step throws isn't
    // tried again.
    if (!goesOn) tween->over = true;
  }
  std::erase_if(running, [](const auto& tween) { return tween->over || tween->life.IsOver(); });
}

// No last step and no `Then`.
void ClearTweens() { running.clear(); }
