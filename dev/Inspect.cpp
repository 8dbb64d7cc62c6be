/*
 * Walks the objects of a screen and describes in words what is wrong with their places. Untidy
 * lets Inspection::Look note the shown texts and buttons in the order of drawing, with faults that
 * concern one of them alone. It then compares them in pairs by Collide and adds the result of
 * DeadParts, a walk of its own that doesn't skip hidden objects. Places are brought into window
 * coordinates before they are compared.
 */
#include "dev/Inspect.h"

#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"

namespace {

constexpr float kSlack = 3;  // units: outlines and shadows may touch

struct Thing {
  const Object* object;
  Rect place;  // in the window; of a text, what its letters cover
  std::string name;
  bool isText;
  const ScrollView* list;  // by which the player can move it
};

// Rectangles that don't meet may give a negative width and height. Without the limits, -5 by -4
// would count as an area of 20.
float Area(const Rect& r) { return std::max(0.0f, r.Width()) * std::max(0.0f, r.Height()); }
// Nothing of the inner one may be lost when it is cut to the grown outer one: 2 units over the
// edge pass, 4 don't.
bool Holds(const Rect& outer, const Rect& inner) { return outer.Grown(kSlack).And(inner) == inner; }

Rect Ink(Label& label) {
  const Vec2 printed = label.PrintedSize() * label.Zoom(label.GetObject().WorldTransform());
  const Rect place = label.Place();
  // The share of the spare room that lies to the left of the letters: a text of 40 in a place of
  // 100 starts at 0, 30 or 60.
  const float across = label.align == TextAlign::Left ? 0 : label.align == TextAlign::Right ? 1 : 0.5f;
  const Vec2 corner = Vec2{place.left, place.bottom} + (place.Size() - printed) * Vec2{across, label.alignY};
  const float air = label.GetStyle().size * 0.2f;  // of a line, above and below its letters
  // Still in the label's own coordinates; the callers apply the world transform. A size of 20
  // takes 4 units off the top and the bottom.
  return {corner.x, corner.y + air, corner.x + printed.x, corner.y + printed.y - air};
}

// `a` is drawn first.
bool Collide(const Thing& a, const Thing& b) {
  const Rect both = a.place.And(b.place);
  // The overlap has to exceed the slack both ways. It also makes both areas positive, so the
  // division below can't be by zero.
  if (both.Width() <= kSlack || both.Height() <= kSlack) return false;
  if (a.list && a.list != b.list && b.object->GetAbove<Button>()) return false;  // passes under a button
  if (a.isText && b.isText) return true;
  if (IsBelow(*b.object, *a.object) || IsBelow(*a.object, *b.object)) return false;
  // A text may lie on a button, a button on a larger one, and a count on a corner.
  const float smaller = std::min(Area(a.place), Area(b.place)), larger = std::max(Area(a.place), Area(b.place));
  const float part = Area(both) / smaller;
  // For two buttons of 1000 and 2000, an overlap of 200 is 0.2 of the smaller and is reported.
  // Against one of 5000 the smaller is taken to lie on the larger on purpose.
  if (!a.isText && !b.isText) return part > 0.15f && smaller > larger * 0.4f;
  const Thing& text = a.isText ? a : b;
  // A slight overlap is let pass, and a large one means that the text lies on the button. For a
  // text of 2000 on a larger button, 800 is reported and 1800 isn't.
  return text.place.Width() > 60 && part > 0.2f && part < 0.6f;
}

class Inspection {
 public:
  // In the order of drawing. What scrolls may hang out of the window; what is clipped away isn't there.
  void Look(const Object& object, std::optional<Rect> clip, float alpha) {
    // Opacity multiplies on the way down: 0.5 within 0.5 is 0.25, which leaves out the object and
    // all below it.
    alpha *= object.alpha;
    if (!object.IsShown() || alpha < 0.3f) return;
    for (const auto& component : object.Components()) {
      Widget* widget = component->AsWidget();
      if (!widget) continue;
      Note(*widget, clip);
      const Rect place = object.WorldTransform().Bounds(widget->Place());
      // Clips narrow each other when nested. The clip is a copy, so it holds for this object's
      // further components and its children, not for its siblings.
      if (widget->clips) clip = clip.value_or(place).And(place);
    }
    std::vector<const Object*> children;
    for (const auto& child : object.Children()) children.push_back(child.get());
    // Equal depths keep their order in the layout. Collide depends on this order to know which of
    // two things is drawn first.
    std::ranges::stable_sort(children, {}, &Object::depth);
    for (const Object* child : children) Look(*child, clip, alpha);
  }

  std::vector<Thing> things;
  std::vector<std::string> faults;

 private:
  void Note(Widget& widget, std::optional<Rect> clip) {
    const Object& object = widget.GetObject();
    auto* label = dynamic_cast<Label*>(&widget);
    const Rect whole = object.WorldTransform().Bounds(label ? Ink(*label) : widget.Place());
    const Rect place = clip.value_or(whole).And(whole);
    // A touchable picture drops whatever was noted before it and overlaps it at all. Things drawn
    // later are noted afterwards and stay.
    if (const auto* sheet = dynamic_cast<Image*>(&widget); sheet && !sheet->SpriteName().empty() && sheet->isTouchable)
      std::erase_if(things, [&](const Thing& covered) { return Area(covered.place.And(place)) > 0; });
    if (label ? label->ShownText().empty() : !dynamic_cast<Button*>(&widget)) return;

    std::string name = fmt::format("{}/{}", object.Parent()->name, object.name);
    name = label ? fmt::format("the text '{}' ({})", label->ShownText(), name) : "the button " + name;
    // No place is made for all that another player might type.
    constexpr size_t kLongestName = 100;  // bytes
    const bool isOverlong = label && !label->markup && label->GetText().size() > kLongestName;
    if (label && label->IsCut() && label->fit != TextFit::Cut && !isOverlong) faults.push_back(name + " is cut");
    // A button has 0 for its letters and skips this check, and so does a text of which nothing is
    // visible.
    if (const float letters = label ? label->LetterSize(object.WorldTransform()) : 0;
        letters > 0 && letters < kSmallestLetters - 0.5f && Area(place) > 0)
      faults.push_back(fmt::format("{} is too small: {:.1f} units", name, letters));
    const Rect window = Rect::Around({}, World::Size());
    // Judged by the whole place and only where nothing clips. A text entirely outside the window
    // is let be, a button there isn't.
    if (!clip && !Holds(window, whole) && (!label || window.Touches(whole)))
      faults.push_back(name + " hangs out of the window");
    const auto* list = object.GetAbove<ScrollView>();
    // A list with no range to scroll counts as none, since the player can't move its content away.
    // The name is moved from last, after the faults above have used it.
    things.push_back({&object, place, std::move(name), label != nullptr, list && list->Range() > 0 ? list : nullptr});
  }
};

// A button with all of its parts that take its press.
void AddReach(const Object& object, Rect& reach) {
  // The reach is one rectangle around all the parts, so gaps between them count as pressable too.
  for (const auto& component : object.Components()) {
    const Widget* widget = component->AsWidget();
    if (widget && widget->isTouchable) reach.Include(object.WorldTransform().Bounds(widget->Place()));
  }
  for (const auto& child : object.Children()) AddReach(*child, reach);
}

// A caption, or the picture of a button.
bool LooksPressable(const Widget& widget) {
  if (const auto* label = dynamic_cast<const Label*>(&widget)) return !label->ShownText().empty();
  const auto* image = dynamic_cast<const Image*>(&widget);
  return image && (image->SpriteName().starts_with("btn_") || image->SpriteName().starts_with("round_"));
}

void FindDeadParts(const Object& object, const Button* button, const Rect& reach, std::vector<std::string>& faults) {
  constexpr float kMostDead = 0.3f;  // of its area: counts and locks may sit on a corner
  if (const auto* own = object.Get<Button>()) {
    Rect ownReach = object.WorldTransform().Bounds(own->Place());
    AddReach(object, ownReach);
    if (button) ownReach.Include(reach);  // what hangs out of a button within another is pressed on the outer one
    for (const auto& child : object.Children()) FindDeadParts(*child, own, ownReach, faults);
    // The children were already visited with this button as theirs; going on would judge them by
    // the outer one as well.
    return;
  }
  auto* widget = object.Get<Widget>();
  if (button && widget && LooksPressable(*widget)) {
    auto* label = dynamic_cast<Label*>(widget);
    const Rect place = object.WorldTransform().Bounds(label ? Ink(*label) : widget->Place());
    // A caption of 100 by 20 needs 1400 of its 2000 within the reach. An empty place is never
    // reported, as 0 isn't less than 0.
    if (Area(place.And(reach)) < (1 - kMostDead) * Area(place))
      faults.push_back(
          fmt::format("{} hangs out of the button {} and can't be pressed there",
                      label ? fmt::format("the text '{}'", label->ShownText()) : "the picture " + object.name,
                      button->GetObject().name));
  }
  for (const auto& child : object.Children()) FindDeadParts(*child, button, reach, faults);
}

}  // namespace

std::vector<std::string> DeadParts(const Object& layout) {
  std::vector<std::string> faults;
  FindDeadParts(layout, nullptr, {}, faults);
  return faults;
}

bool IsBelow(const Object& object, const Object& above) {
  return &object == &above || (object.Parent() && IsBelow(*object.Parent(), above));
}

std::vector<std::string> Untidy(const Object& screen, bool isFilled) {
  Inspection seen;
  seen.Look(screen, {}, 1);
  const auto isSamePlace = [](const Object* a, const Object* b) {
    return (a->WorldPoint() - b->WorldPoint()).Length() < 6;
  };
  for (auto a = seen.things.begin(); a != seen.things.end(); ++a) {
    // Starts after `a`, so a pair is compared once and with the earlier drawn thing first.
    for (auto b = a + 1; b != seen.things.end(); ++b) {
      if (!Collide(*a, *b) || (!isFilled && isSamePlace(a->object, b->object))) continue;
      seen.faults.push_back(fmt::format("{} overlaps {}", b->name, a->name));
    }
  }
  std::ranges::move(DeadParts(screen), std::back_inserter(seen.faults));
  return seen.faults;
}
