#include "engine/scene/Touch.h"

#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/scene/Object.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float kDragStart = 10;     // design units before a press becomes a drag
constexpr float kShortest = 0.008f;  // seconds in which a drag's speed can be told
constexpr float kRest = 0.1f;        // seconds without a move, after which the way before doesn't count

struct {
  Ref<Widget> target;   // was pressed
  Ref<Widget> dragged;  // has taken the drag over
  Ref<Widget> hovered;
  Vec2 start, last, speed;
  Vec2 way;  // since the speed was last taken
  double lastTime = 0;
  bool isDown = false, isMoved = false;
  bool isHasty = false;  // it may become a drag, but its target hears of no press
} touch;
bool wasBackPressed = false, wasReturnPressed = false;

// A widget as the player knows it. A button with other words, as "X1" after "X10", is another button; with another
// price it is the same.
struct Face {
  explicit Face(const Widget* shown = nullptr) : widget(shown) {
    const auto* button = dynamic_cast<const Button*>(shown);
    if (!button) return;
    const auto isOfNumber = [](char c) { return (c >= '0' && c <= '9') || c == ',' || c == '.'; };
    for (const char c : button->GetText()) {
      if (!isOfNumber(c) || (!words.empty() && words.back() != ' ')) words += c;
    }
  }
  bool operator==(const Face& other) const { return widget.Get() == other.widget.Get() && words == other.words; }

  Ref<const Widget> widget;
  std::string words;
};

// Tells a press that was meant for what lay there a moment ago from one that is meant for what it hits.
class Haste {
 public:
  // Follows what a press would reach where the finger was last. What takes no click, as the shield of a request, hides
  // it for a while, but doesn't make it new.
  void Watch() {
    const Widget* now = point ? Touch::At(*point) : nullptr;
    if (!now || !TakesClicks(*now) || Face(now) == known) return;
    known = Face(now);
    newSince = Clock::Real();
  }

  bool Refuses(const Widget* target, Vec2 at) {
    Watch();
    const double now = Clock::Real(), pause = now - std::exchange(lastPress, now);
    const std::optional<Vec2> before = std::exchange(point, at);
    const bool refusesAll = now - refusesSince < kMoment;
    if (!target || !TakesClicks(*target)) return refusesAll;
    const Face face(target);
    // Whoever moves on to something else has looked for it.
    const bool hasMetIt = isAllNew || (before && (at - *before).Length() < kFinger && face == known);
    known = face;
    const auto* button = pause < kMoment ? dynamic_cast<const Button*>(target) : nullptr;  // the finger drums on it
    const double wait = !button ? kMoment : button->onlyCloses ? kLongestToClose : kLongest;
    if (refusesAll || (hasMetIt && now - newSince < wait)) return true;
    newSince = kLongAgo;
    isAllNew = false;
    return false;
  }

  // This press and a second one at once, even if that hits the next button.
  void RefuseForAMoment() { refusesSince = Clock::Real(); }

  void RenewAll() {
    newSince = Clock::Real();
    isAllNew = true;
  }
  void Renew(const Widget& widget) {
    if (known.widget.Get() == &widget) newSince = Clock::Real();
  }

 private:
  static bool TakesClicks(const Widget& widget) {
    return !widget.clicked.IsEmpty() || dynamic_cast<const Button*>(&widget);
  }

  static constexpr double kMoment = 0.4, kLongest = 2, kLongestToClose = 1, kLongAgo = -1e9;  // seconds
  static constexpr float kFinger = 60;                                                        // design units

  std::optional<Vec2> point;  // of the last press
  Face known;                 // what was last seen there
  double newSince = kLongAgo, lastPress = kLongAgo, refusesSince = kLongAgo;
  bool isAllNew = false;  // wherever the finger goes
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

// Whoever presses a list that runs on means to stop it, not what is just running by.
bool CatchesList(const Widget* target) {
  bool isCaught = false;
  for (const Object* object = target ? &target->GetObject() : nullptr; object; object = object->Parent()) {
    if (auto* list = object->Get<ScrollView>()) isCaught |= list->Catch();
  }
  return isCaught;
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
  touch.speed = touch.way = {};
  touch.lastTime = Clock::Real();
  touch.target = Touch::At(point);
  if (CatchesList(touch.target)) haste.RefuseForAMoment();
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
  touch.last = point;
  if (way.Length() == 0) return;
  touch.way = touch.way + way;
  // A mouse tells of its way several times a frame, and all of it arrives at once.
  const auto passed = static_cast<float>(now - touch.lastTime);
  if (passed < kShortest) return;
  touch.speed = Mix(passed > kRest ? Vec2() : touch.speed, touch.way * (1 / passed), 0.6f);
  touch.way = {};
  touch.lastTime = now;
}

void Up(Vec2 point) {
  if (!std::exchange(touch.isDown, false)) return;
  const Ref<Widget> dragged = std::exchange(touch.dragged, nullptr);
  if (dragged) {
    if (Clock::Real() - touch.lastTime > kRest) touch.speed = {};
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

// Another window has taken over, and may get the release.
void Cancel() {
  if (!std::exchange(touch.isDown, false)) return;
  if (const Ref<Widget> dragged = std::exchange(touch.dragged, nullptr)) {
    dragged->OnDrag(touch.start, {});  // what is carried isn't dropped on the way
    dragged->OnDragEnd({});
  }
  Release(false);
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
    case Kind::Away:
      Cancel();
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
      if (event.kind != Kind::Key || event.isRepeat) break;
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
void Touch::Uncovered() { haste.RenewAll(); }
void Touch::Rest(const Widget& widget) { haste.Renew(widget); }
void Touch::TakeAim() { haste = Haste(); }

void Touch::EndFrame() {
  wasBackPressed = wasReturnPressed = false;
  haste.Watch();
}
