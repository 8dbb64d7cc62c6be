/*
 * Draws a chest whose movement depends on its state and on the real time since `since`. Open
 * closes it and starts the timer "open"; while that waits, the chest rattles. The timer or a press
 * ends in BurstOpen, which makes it Full and calls whenOpen.
 */
#include "ui/rewards/Chest.h"

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Touch.h"
#include "engine/sound/Audio.h"
#include "ui/effects/Motion.h"

REGISTER_WIDGET(Chest);

namespace {
constexpr float kRattle = 0.5f;  // seconds
}

void Chest::Read(const Element& element) {
  size = {160, 140};
  kind = element.Text("kind", kind);
}

void Chest::OnCreate() {
  Touch::pressed.Add(this, [this](Widget*) {
    if (IsWaiting("open")) BurstOpen();
  });
}

void Chest::Set(State newState) {
  // Stops a running rattle, so after a press the timer can't burst the chest a second time.
  // Setting the same state again keeps `since`, and the movement goes on without a jump.
  Cancel("open");
  if (std::exchange(state, newState) != newState) since = Clock::Real();
}

void Chest::Open(std::function<void()> opened) {
  Set(State::Closed);
  // Set doesn't touch the time of a chest that was closed already, but the rattle has to start
  // from 0.
  since = Clock::Real();
  whenOpen = std::move(opened);
  Audio::Play("chest");
  AfterReal(
      kRattle, [this] { BurstOpen(); }, "open");
}

void Chest::BurstOpen() {
  Set(State::Full);
  Burst(GetObject(), {1, 0.85f, 0.4f, 1}, size.x * 1.1f);
  Audio::Play("claim");
  // Emptied before the call, so the callback may open the chest again with a new one.
  if (whenOpen) std::exchange(whenOpen, {})();
}

void Chest::Draw(Painter& painter) {
  const auto time = static_cast<float>(Clock::Real() - since);
  const Transform outer = painter.transform;
  if (state == State::Ready || state == State::Full) {
    painter.transform = Transform::Make({}, {1, 1}, time * 25).Then(outer);
    painter.Draw(Sprites::Get("rays"), Rect::Around({}, Vec2{size.x, size.x} * (state == State::Full ? 2.3f : 1.6f)));
  }

  float tilt = 0, stretch = 0;
  if (IsWaiting("open")) {
    // The rattle grows with time: halfway, at 0.25 seconds, the swing reaches 4 of its 8 and the
    // chest is squeezed by 0.08.
    tilt = std::sin(time * 55) * 8 * time / kRattle;
    stretch = -0.16f * time / kRattle;
  } else if (state == State::Ready) {
    // Falls from 1 to 0 within 0.6 seconds and rests for the other 0.9 of each round.
    const float hop = std::max(0.0f, 1 - std::fmod(time, 1.5f) / 0.6f);
    tilt = std::sin(time * 25) * 7 * hop;
    stretch = std::sin(hop * 3.14f) * 0.08f;
  } else if (state == State::Full) {
    // Springs up by a quarter and swings out; after a second hardly a thousandth is left.
    stretch = std::exp(-7 * time) * std::cos(time * 20) * 0.25f;
  }
  // It stands on its lower edge.
  const Vec2 foot{0, -size.y / 2};
  // Height gained is half paid for in width: a stretch of 0.08 draws it 1.08 high and 0.96 wide.
  painter.transform = Transform::Make(foot, {1 - stretch / 2, 1 + stretch}, tilt).Then(outer);
  const char* look = state == State::Full ? "full" : state == State::Empty ? "empty" : "closed";
  painter.Draw(Sprites::Get(fmt::format("big_chest_{}_{}", kind, look)), Rect::Around(foot * -1, size), color);
  painter.transform = outer;
}
