/*
 * Turns a press and the movement after it into one swipe. A press notes its starting point, and
 * each frame measures the way from there until it is long enough or the finger is lifted.
 */
#include "ui/widgets/SwipeManager.h"

#include "core/ScreenController.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/widgets/Widget.h"

REGISTER_WIDGET(SwipeManager);

void SwipeManager::Read(const Element& element) { minSwipeLength = element.Number("minSwipeLength", minSwipeLength); }

Swipe SwipeManager::DirectionOf(Vec2 way) {
  // A way of (10, 100) has a slant of about 50 and counts as Up; (70, 70) is beyond its slant of
  // 49.5 on both axes and gives None.
  const float slant = way.Length() / 2;  // 30 degrees from an axis
  if (std::abs(way.x) < slant) return way.y > 0 ? Swipe::Up : Swipe::Down;
  if (std::abs(way.y) < slant) return way.x > 0 ? Swipe::Right : Swipe::Left;
  return Swipe::None;
}

void SwipeManager::OnCreate() {
  EveryFrame();
  Touch::pressed.Add(this, [this](Widget* hit) {
    // Presses on a widget of another screen don't count.
    isTouch = !hit || hit->GetObject().GetAbove<ScreenController>() == GetObject().GetAbove<ScreenController>();
    firstPressPos = Touch::Point();
  });
}

void SwipeManager::OnFrame(float) {
  if (!isTouch) return;
  const Vec2 way = Touch::Point() - firstPressPos;
  const bool isSwipe = way.Length() >= minSwipeLength;
  // Cleared before the report, so a press gives one swipe at most, however far it goes on.
  isTouch = !isSwipe && Touch::IsDown();
  if (isSwipe) OnSwipeDetected(DirectionOf(way));
}
