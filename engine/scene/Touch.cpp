#include "engine/scene/Touch.h"

#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/scene/Object.h"
#include "engine/scene/Spends.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float kDragStart = 10;  // design units before a press becomes a drag

struct {
  Ref<Widget> target;   // was pressed
  Ref<Widget> dragged;  // has taken the drag over
  Ref<Widget> hovered;
  Vec2 start, last, speed;
  double lastTime = 0;
  bool isDown = false, isMoved = false;
  bool isHasty = false;  // it may become a drag, but its target hears of no press
} touch;
bool wasBackPressed = false, wasReturnPressed = false;

// A widget as the player knows it. A button with other words is another button; with another price it is the same.
struct Face {
  explicit Face(const Widget* shown = nullptr) : widget(shown) {
    if (const auto* button = dynamic_cast<const Button*>(shown)) words = button->GetText();
    std::erase_if(words, [](char c) { return (c >= '0' && c <= '9') || c == ',' || c == '.'; });
  }
  bool operator==(const Face& other) const { return widget.Get() == other.widget.Get() && words == other.words; }

  Ref<const Widget> widget;
  std::string words;
};

// Tells a press that was meant for something else from one that is meant for what it hits.
class Haste {
 public:
  // Follows what lies where the finger was last, for as long as it may still hover there.
  void Watch() {
    if (Clock::Real() >= watchedUntil) return;
    const Face now(Touch::At(point));
    if (now != std::exchange(under, now)) newUntil = Clock::Real() + kMoment;
  }

  bool Refuses(const Widget* target, Vec2 at) {
    Watch();
    const double now = Clock::Real();
    const Face face(target);
    const bool isNew = now < newUntil && (at - point).Length() < kFinger && face == under && face != meant;
    const bool isEarly = isNew || now < uncoveredUntil;
    // Who presses the neighbour of a button that is still there has aimed.
    const bool isAimed = (at - point).Length() >= kFinger || (under.widget && under == meant && face != meant);
    taps = now < pausedFrom && !isAimed ? taps + 1 : 1;
    const bool isInPassing = taps > 2 && face != meant && target && target->GetObject().Get<Spends>();
    const bool isResting = target && target == resting.Get() && now < restsUntil;
    if (isInPassing || isResting) {
      waiting = target;
      waitsUntil = isInPassing ? now + kPause : restsUntil;
    }
    const bool isRefused = isEarly || isInPassing || isResting;
    // A player who drums on the screen to skip a show has to pause before a button takes a press.
    if (isEarly && dynamic_cast<const Button*>(target)) newUntil = now + kMoment;
    // Presses on a shield don't count here: a button that was covered during its request isn't new afterwards.
    if (!isRefused && target && (!target->clicked.IsEmpty() || dynamic_cast<const Button*>(target))) meant = face;
    under = face;
    point = at;
    watchedUntil = now + kHover;
    pausedFrom = now + kPause;
    return isRefused;
  }

  float PauseLeft(const Widget& widget) const {
    return waiting.Get() == &widget ? static_cast<float>(std::max(0.0, (waitsUntil - Clock::Real()) / kPause)) : 0;
  }
  void Uncovered() { uncoveredUntil = Clock::Real() + kMoment; }
  void Rest(const Widget& widget, double seconds) {
    resting = &widget;
    restsUntil = Clock::Real() + seconds;
  }

 private:
  static constexpr double kMoment = 0.35, kPause = 1.3, kHover = 3;  // seconds
  static constexpr float kFinger = 60;                               // design units

  Vec2 point;
  Face under, meant;  // what lies at the point now, and what was last pressed on purpose
  Ref<const Widget> resting, waiting;
  int taps = 0;  // in a row on one spot, without a pause
  double watchedUntil = 0, newUntil = 0, uncoveredUntil = 0, restsUntil = 0, pausedFrom = 0, waitsUntil = 0;
} haste;

// The topmost touchable widget at a point below an object, in the reverse of the order of drawing.
Widget* FindAt(Object& object, const Transform& outer, Vec2 world) {
  const Transform transform = object.LocalTransform().Then(outer);
  const Vec2 local = transform.Inverse().Apply(world);
  bool isClipped = false;
  for (const auto& component : object.Components()) {
    Widget* widget = component->AsWidget();
    if (widget && widget->IsActive() && widget->clips && !widget->Place().Contains(local)) isClipped = true;
  }
  if (!isClipped) {
    std::vector<Object*> children;
    for (const auto& child : object.Children()) {
      if (child->IsActive() && !child->layer) children.push_back(child.get());
    }
    std::ranges::stable_sort(children, {}, &Object::depth);
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
      if (Widget* found = FindAt(**child, transform, world)) return found;
    }
  }
  const auto& components = object.Components();
  for (auto component = components.rbegin(); component != components.rend(); ++component) {
    Widget* widget = (*component)->AsWidget();
    if (widget && widget->IsActive() && widget->isTouchable && widget->Place().Contains(local)) return widget;
  }
  return nullptr;
}

// What hangs out of a button and says touch="true", as a caption, is a part of that button.
Widget* WholeOf(Widget* hit) {
  if (!hit || dynamic_cast<Button*>(hit) || !hit->clicked.IsEmpty()) return hit;
  Button* button = hit->GetObject().GetAbove<Button>();
  return button ? button : hit;
}

// Who takes a drag that begins on `from`: itself or the nearest above it.
Widget* FindDragged(Widget* from, Vec2 way) {
  for (Object* object = from ? &from->GetObject() : nullptr; object; object = object->Parent()) {
    for (const auto& component : object->Components()) {
      Widget* widget = component->AsWidget();
      if (widget && widget->IsActive() && widget->TakesDrag(way)) return widget;
    }
  }
  return nullptr;
}

void Release(bool clicked) {
  const Ref<Widget> target = std::exchange(touch.target, nullptr);
  if (!target || touch.isHasty) return;
  const Widget::SourceScope scope(*target);
  target->OnRelease(clicked);
  if (target) target->pressed(false);
  if (target && clicked) Guarded(*target, target->clicked);
}

void Down(Vec2 point, bool withShift) {
  touch.isDown = true;
  touch.hovered = nullptr;
  touch.isMoved = false;
  touch.start = touch.last = point;
  touch.speed = {};
  touch.lastTime = Clock::Real();
  touch.target = Touch::At(point);
  touch.isHasty = haste.Refuses(touch.target, point);
  if (touch.isHasty) return;
  TextInput::FocusOnly(touch.target);
  Touch::pressed(touch.target);
  if (!touch.target) return;
  const Widget::SourceScope scope(*touch.target);
  if (!withShift || !TextInput::SelectUpTo(point)) touch.target->OnPress(point);
  if (touch.target) touch.target->pressed(true);
}

void Move(Vec2 point) {
  if (!touch.isDown) return;
  if (!touch.isMoved) {
    const Vec2 way = point - touch.start;
    if (way.Length() < kDragStart) return;
    touch.isMoved = true;
    touch.dragged = FindDragged(touch.target, way);
    if (touch.dragged) {
      if (touch.dragged.Get() != touch.target.Get()) Release(false);
      touch.dragged->OnDragStart(point);
      touch.last = point;  // no jump by the units that it took to tell a drag from a press
    }
  }
  const double now = Clock::Real();
  const Vec2 way = point - touch.last;
  if (touch.dragged) touch.dragged->OnDrag(point, way);
  const auto passed = static_cast<float>(now - touch.lastTime);
  if (passed > 0) touch.speed = Mix(touch.speed, way * (1 / passed), 0.6f);
  touch.last = point;
  touch.lastTime = now;
}

void Up(Vec2 point) {
  if (!std::exchange(touch.isDown, false)) return;
  const Ref<Widget> dragged = std::exchange(touch.dragged, nullptr);
  if (dragged) {
    if (Clock::Real() - touch.lastTime > 0.1) touch.speed = {};  // the finger rested before it left
    dragged->OnDragEnd(touch.speed);
    Release(false);
    return;
  }
  // A pressed button is a little smaller, so a finger that has stayed in its place may be beside it now.
  const auto isOn = [point](const Widget& target) {
    return !touch.isMoved || target.IsAt(point) || Touch::At(point) == &target;
  };
  Release(touch.target && touch.target->IsActive() && touch.target->TakesClick() && isOn(*touch.target));
}

}  // namespace

Signal<Widget*> Touch::pressed;

Widget* Touch::At(Vec2 world) {
  const std::vector<Object*> layers = World::Layers();
  for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) {
    const Object* above = (*layer)->Parent();
    if (Widget* found = FindAt(**layer, above ? above->WorldTransform() : Transform{}, world)) return WholeOf(found);
  }
  return nullptr;
}

void Touch::Handle(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  if (event.finger != 0) return;
  switch (event.kind) {
    case Kind::TouchDown:
      Down(event.point, event.shift);
      break;
    case Kind::TouchMove:
      touch.hovered = touch.isDown ? nullptr : At(event.point);
      Move(event.point);
      break;
    case Kind::TouchUp:
      Move(event.point);
      Up(event.point);
      break;
    case Kind::Wheel:
      for (Widget* at = At(event.point); at;) {
        if (at->OnWheel(event.wheel.y)) break;
        Object* above = at->GetObject().Parent();
        at = above ? above->GetAbove<Widget>() : nullptr;
      }
      break;
    case Kind::Text:
    case Kind::Composing:
    case Kind::Key:
      if (TextInput::HandleKey(event)) break;
      if (event.kind != Kind::Key) break;
      wasBackPressed |= event.text == "Back";
      wasReturnPressed |= event.text == "Return";
      break;
    default:
      break;
  }
}

bool Touch::WasBackPressed() { return wasBackPressed; }
bool Touch::WasReturnPressed() { return wasReturnPressed; }
Widget* Touch::Hovered() { return touch.hovered; }
bool Touch::IsDown() { return touch.isDown; }
Vec2 Touch::Point() { return touch.last; }
void Touch::Uncovered() { haste.Uncovered(); }
void Touch::Rest(const Widget& widget, double seconds) { haste.Rest(widget, seconds); }
float Touch::PauseLeft(const Widget& widget) { return haste.PauseLeft(widget); }
void Touch::TakeAim() { haste = Haste(); }

void Touch::EndFrame() {
  wasBackPressed = wasReturnPressed = false;
  haste.Watch();
}
