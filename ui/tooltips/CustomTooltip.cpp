#include "ui/tooltips/CustomTooltip.h"

#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

using enum TooltipPosition;

constexpr float kMargin = 8;  // from the window's edge
constexpr float kNear = 24;   // units by which a list may move and the tooltip still stands beside its owner

float TooltipPlace::ChooseSide(float ownerTop, float ownerBottom) {
  // When neither side has room, the panel stays above unless it would stick out by this much more than below.
  constexpr float kWorseBy = 20;
  const float roomAbove = area.y / 2 - (ownerTop + panel.y), roomBelow = area.y / 2 + ownerBottom - panel.y;
  const bool isBelow = roomAbove < 0 && (roomBelow > 0 || (roomBelow < 0 && -roomAbove > -roomBelow + kWorseBy));
  switch (position) {
    case TopLeft:
    case BottomLeft:
      position = isBelow ? BottomLeft : TopLeft;
      break;
    case TopRight:
    case BottomRight:
      position = isBelow ? BottomRight : TopRight;
      break;
    case TopCenter:
    case BottomCenter:
      position = isBelow ? BottomCenter : TopCenter;
      break;
    case Center:
      break;
  }
  return isBelow ? ownerBottom : ownerTop;
}

Vec2 TooltipPlace::Centre(Vec2 reference) const {
  const int side = position == TopLeft || position == BottomLeft     ? -1
                   : position == TopRight || position == BottomRight ? 1
                                                                     : 0;
  const int height = position == Center ? 0 : position <= TopCenter ? 1 : -1;
  const Vec2 wanted =
      reference + Vec2{panel.x / 2 * static_cast<float>(side), (panel.y / 2 + gap) * static_cast<float>(height)};
  // A panel that is larger than its area keeps its top left corner in sight.
  const Vec2 free{std::max(0.0f, (area.x - panel.x) / 2), std::max(0.0f, (area.y - panel.y) / 2)};
  const Vec2 inside{std::clamp(wanted.x, -free.x, free.x), std::clamp(wanted.y, -free.y, free.y)};
  return inside + Vec2{std::max(0.0f, (panel.x - area.x) / 2), -std::max(0.0f, (panel.y - area.y) / 2)};
}

void CustomTooltip::SetOwner(Object* newOwner) {
  oldOwner = owner;
  owner = newOwner;
  scrolled = ScrolledBy();
}

bool CustomTooltip::CanShow() const {
  return !ShowOneTimeOnOwner || !IsShowing() || !owner || owner.Get() != oldOwner.Get();
}

void CustomTooltip::SetHide() {
  Touch::pressed.Remove(this);
  GetObject().SetActive(false);
}

void CustomTooltip::OnCreate() {
  EveryFrame();
  GetObject().SetActive(false);
}

// The owner's own place wouldn't tell: it may move by itself, and a list uses its rows again for what comes into sight.
float CustomTooltip::ScrolledBy() const {
  float way = 0;
  for (const Object* at = owner; at; at = at->Parent()) {
    if (const auto* list = at->Get<ScrollView>()) way += list->Offset();
  }
  return way;
}

bool CustomTooltip::HasLostOwner() const {
  if (World::Size() != window) return true;  // a resize moves everything
  return owner && (!owner->IsShown() || std::abs(ScrolledBy() - scrolled) > kNear);
}

void CustomTooltip::OnFrame(float) {
  if (HasLostOwner()) {
    OnHookPressOther(nullptr);
    return SetHide();  // also one that a press elsewhere doesn't hide
  }
  if (isFollowing && Touch::IsDown()) Reposition();
}

void CustomTooltip::OnEnable() {
  window = World::Size();
  isFollowing = Touch::IsDown();
  Touch::pressed.Add(
      this,
      [this](Widget* widget) {
        const Object* at = widget ? &widget->GetObject() : nullptr;
        while (at && at != owner.Get()) at = at->Parent();
        isFollowing = at != nullptr;  // a press on the panel itself must find it where it is
        if (at) OnPressOwner();
        else OnHookPressOther(widget);
      },
      "tooltip");
}

// A screen that comes back doesn't bring an old tooltip along.
void CustomTooltip::OnDisable() { SetHide(); }

void CustomTooltip::Reposition() {
  Object& object = GetObject();
  const Object* parent = object.Parent();
  if (!parent) return;
  // The area's middle and size, and the owner, in the parent's units.
  const Transform toParent = parent->WorldTransform().Inverse();
  const auto placeOf = [&](const Widget& widget) {
    return toParent.Bounds(widget.GetObject().WorldTransform().Bounds(widget.Place()));
  };
  const Rect area =
      restrictWidget ? placeOf(*restrictWidget) : toParent.Bounds(Rect::Around({}, World::Size()).Grown(-kMargin));
  const Vec2 middle = area.Centre(), finger = toParent.Apply(Touch::Point()) - middle;

  TooltipPlace place{area.Size(), CalcSize(), static_cast<float>(gap), position};
  Vec2 reference = finger;
  const Widget* anchor = owner ? owner->GetBelow<Widget>() : nullptr;
  if (anchor && NotOverlapObject) {
    const Rect own = placeOf(*anchor);
    reference.y = place.ChooseSide(own.top - middle.y, own.bottom - middle.y);
    reference.x = std::clamp(finger.x, own.left - middle.x, own.right - middle.x);
  }
  position = place.position;
  object.position = middle + place.Centre(reference);
}
