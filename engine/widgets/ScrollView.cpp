/*
 * Keeps one number, `offset`, for how far the content is scrolled, and moves the first child to
 * match. Drags, flings, springs and the wheel all end in SetOffset, which also raises `moved`.
 * OnFrame carries the motion on: a drag holds it up, a spring goes before a fling, and a view left
 * beyond an end gets a spring back. Frames run on while there is motion or the bar is fading, and
 * are switched off when neither is left.
 */
#include "engine/widgets/ScrollView.h"

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

namespace {

constexpr float kSlowDown = 4;       // of a fling, a second
constexpr float kSlowest = 12;       // units a second; below it the view stands
constexpr float kEdgeStrength = 14;  // back from beyond an end
constexpr float kAimable = 15;       // units; content that goes no further can be aimed at
constexpr float kFastest = 6000;     // units a second; touches that come at once would throw it out of sight

}  // namespace

void ScrollView::OnCreate() {
  Content();
  SetOffset(offset);
}

// Makes the content when first asked for; if the object already has children, the first of them is
// the content.
Object& ScrollView::Content() const {
  Object& own = GetObject();
  return own.Children().empty() ? own.NewChild("Content") : *own.Children().front();
}

void ScrollView::SetContentLength(float length) {
  setLength = length;
  SetOffset(Inside(offset));
}

void ScrollView::LengthenAbove(float length) {
  setLength += length;
  // A spring under way has to end at the same content as before.
  target += length;
  SetOffset(offset + length);
}

float ScrollView::ContentLength() const {
  if (setLength >= 0) return setLength;
  float length = 0;
  for (const auto& child : Content().Children()) {
    const Widget* widget = child->IsActive() ? child->Get<Widget>() : nullptr;
    if (!widget) continue;
    const Rect place = child->LocalTransform().Bounds(widget->Place());
    // y grows upwards, so what hangs below the start has negative values.
    length = std::max(length, axis == Axis::Vertical ? -place.bottom : place.right);
  }
  return length;
}

float ScrollView::Range() const { return std::max(0.0f, ContentLength() - Window()); }

void ScrollView::SetOffset(float newOffset) {
  offset = newOffset;
  const Rect place = Place();
  Content().position =
      axis == Axis::Vertical ? Vec2{place.left, place.top + offset} : Vec2{place.left - offset, place.top};
  moved();
}

void ScrollView::StopMotion() {
  speed = 0;
  isSpringing = false;
  isDragged = false;
  springEnded = nullptr;
}

bool ScrollView::Catch() {
  if (!IsMoving()) return false;
  // Read before StopMotion clears the speed. A fling that slows by `kSlowDown` has speed / 4 still
  // to go: 240 units a second run on for 60, which is more than `kAimable`.
  const float left = isSpringing ? target - offset : speed / kSlowDown, beyond = offset - Inside(offset);
  if (!isSpringing) StopMotion();
  return std::max(std::abs(left), std::abs(beyond)) > kAimable;
}

void ScrollView::ScrollTo(float newOffset, float strength, std::function<void()> ended) {
  speed = 0;
  target = newOffset;
  springStrength = strength;
  // The `ended` of a former spring is dropped without a call.
  springEnded = std::move(ended);
  isSpringing = true;
  EveryFrame();
}

bool ScrollView::TakesDrag(Vec2 way) const {
  if (!canDrag || (restsWhileItFits && !isEndless && Range() <= 0)) return false;
  // An even diagonal goes to the vertical view, so of two nested ones with different axes just one
  // takes it.
  return axis == Axis::Vertical ? std::abs(way.y) >= std::abs(way.x) : std::abs(way.x) > std::abs(way.y);
}

void ScrollView::OnDragStart(Vec2) {
  StopMotion();
  isDragged = true;
  EveryFrame();
  dragStarted();
}

void ScrollView::OnDrag(Vec2, Vec2 way) {
  float step = axis == Axis::Vertical ? way.y : -way.x;
  const float next = offset + step;
  if (next != Inside(next)) step *= 0.4f;  // it gives way less and less
  SetOffset(Reachable(offset + step));
  barAlpha = 1;
}

void ScrollView::OnDragEnd(Vec2 dragSpeed) {
  isDragged = false;
  speed = std::clamp(axis == Axis::Vertical ? dragSpeed.y : -dragSpeed.x, -kFastest, kFastest);
}

bool ScrollView::OnWheel(float way) {
  if (!canDrag || (!isEndless && Range() <= 0)) return false;
  if (isDragged) return true;  // it would jump when the finger lets go
  barAlpha = 1;
  // Counts from the target of a running spring, so quick turns add up: two of -1 from 0 lead to
  // 180.
  ScrollTo(Inside((isSpringing ? target : offset) - way * 90), 18);
  return true;
}

// Three parts of 0.4 return 0, 0 and 1, and 0.2 stays for the next.
int ScrollView::WholeNotches(float way) {
  if (way * notches < 0) notches = 0;  // a swipe the other way begins anew
  notches += way;
  const float whole = std::trunc(notches);
  notches -= whole;
  return static_cast<int>(whole);
}

void ScrollView::OnFrame(float) {
  const float seconds = Clock::RealFrameTime();
  barAlpha = std::max(0.0f, barAlpha - seconds * (IsMoving() ? 0 : 1.5f));
  if (isDragged) return;

  if (isSpringing) {
    // The exponential makes the path independent of the frame rate.
    const float next = Mix(offset, target, 1 - std::exp(-springStrength * seconds));
    const bool isThere = std::abs(target - next) < 0.5f;
    SetOffset(isThere ? target : next);
    if (!isThere) return;
    isSpringing = false;
    // Emptied before the call, since the callback may start another spring with its own `ended`.
    if (springEnded) std::exchange(springEnded, {})();
    stopped();
    return;
  }
  const float inside = Inside(offset);
  if (speed != 0) {
    // Beyond an end a fling dies down five times as fast.
    speed *= std::exp(-(offset == inside ? kSlowDown : kSlowDown * 5) * seconds);
    if (std::abs(speed) < kSlowest) speed = 0;
    SetOffset(Reachable(offset + speed * seconds));
    barAlpha = 1;
    // Beyond an end, `stopped` waits for the spring back.
    if (speed == 0 && offset == inside) stopped();
    return;
  }
  if (std::abs(offset - inside) > 0.01f) {
    ScrollTo(inside, kEdgeStrength);
  } else if (barAlpha <= 0) {
    // ScrollTo and OnDragStart switch the frames on again.
    EveryFrame(false);
  }
}

void ScrollView::DrawOver(Painter& painter) {
  const float range = Range();
  // A column that goes on below says so also at rest.
  constexpr float kAtRest = 0.9f, kWorthTelling = 20;
  const float alpha = std::clamp(barAlpha, axis == Axis::Vertical && range > kWorthTelling ? kAtRest : 0, 1.0f);
  if (alpha <= 0 || range <= 0) return;
  const Rect place = Place();
  const float window = Window(), whole = window + range;
  // A window of 400 on content of 1600 gets a bar of 100; with very long content it stays at 30.
  const float length = std::max(30.0f, window * window / whole);
  const float at = std::clamp(Part(), 0.0f, 1.0f) * (window - length);
  // At the very edge of the window it stands a little inside.
  const bool reachesEdge = GetObject().WorldPoint({place.right, 0}).x > World::Size().x / 2 - 2;
  const float side = place.right + (reachesEdge ? -5.0f : 1.0f);
  const Rect bar = axis == Axis::Vertical
                       ? Rect{side - 5, place.top - at - length, side, place.top - at}
                       : Rect{place.left + at, place.bottom + 2, place.left + at + length, place.bottom + 7};
  painter.Draw(Sprites::Get("scroll_bar"), bar, Color{1, 1, 1, alpha});
}
