/*
 * Turns a name into an object on the screen and sends touch events to it. Hand::Find resolves a
 * path step by step, the first step from the top screen and the later ones from the object found
 * before. FindPoint then checks that a touch would reach that object, and Tap, Type and Drag send
 * nothing when it reports a reason. Nothing here waits, so a caller that wants patience has to ask
 * again.
 */
#include "dev/Hand.h"

#include <charconv>

#include "core/ScreenManager.h"
#include "dev/Inspect.h"
#include "engine/MainQueue.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/TextInput.h"

namespace {

using Kind = InputEvent::Kind;

// An object without a label never fits a text, even if a label lies below it. The search then
// finds that label itself.
bool Fits(const Object& object, std::string_view name) {
  if (!name.starts_with('=')) return object.name == name;
  const auto* label = object.Get<Label>();
  return label && label->ShownText() == name.substr(1);
}

// Goes depth first, a parent before its children, so the first match in layout order wins. A
// hidden object ends the search of its whole branch.
Object* FindShown(Object* object, std::string_view name) {
  if (!object || !object->IsShown()) return nullptr;
  if (Fits(*object, name)) return object;
  for (const auto& child : object->Children()) {
    if (Object* found = FindShown(child.get(), name)) return found;
  }
  return nullptr;
}

Object* RowOf(RecycleList& list, int index) {
  const auto find = [&]() -> Object* {
    for (Object* row : list.Rows()) {
      if (list.IndexOf(*row) == index) return row;
    }
    return nullptr;
  };
  const Object* row = find();
  // Scrolls if no row stands for the index, or if that row's point is outside the list. The point
  // is first brought into the list's own coordinates, in which its place is given.
  if (!row || !list.Widget::Place().Contains(list.GetObject().LocalPoint(row->WorldPoint()))) list.ScrollToIndex(index);
  // Asked again, since scrolling may have given the index to another row object.
  return find();
}

Object* Step(Object& from, std::string_view step) {
  int index = 0;
  const auto [end, error] = std::from_chars(step.begin(), step.end(), index);
  // Only a step that is a number to its last character counts as an index: "12" does, "12a" is
  // looked up as a name.
  if (error != std::errc() || end != step.end()) return FindShown(&from, step);
  if (auto* list = from.Get<RecycleList>()) return RowOf(*list, index);
  for (const auto& child : from.Children()) {
    // The index goes down at shown children only. With a shown, a hidden and a shown child, index
    // 1 gives the third.
    if (child->IsShown() && index-- == 0) return child.get();
  }
  return nullptr;
}

Object* FindFirst(std::string_view name) {
  if (const ScreenManager* manager = ScreenManager::Instance()) {
    if (Object* found = FindShown(manager->GetRoot(manager->TopScene()), name)) return found;
    if (const MenuController* menu = manager->GetMenu()) {
      if (Object* found = FindShown(&menu->GetObject(), name)) return found;
    }
  }
  return name.starts_with('=') ? FindShown(&World::Root(), name) : World::Find(name);
}

// The point at which a finger reaches the object: its middle, unless something lies above it.
std::string FindPoint(std::string_view name, Vec2& point) {
  Object* object = Hand::Find(name);
  if (!object) return fmt::format("there is no '{}'", name);
  const Widget* widget = object->Get<Widget>();
  if (!widget) widget = object->GetBelow<Widget>();
  if (!widget) return fmt::format("'{}' is nothing that can be touched", name);
  point = widget->GetObject().WorldPoint(widget->Place().Centre());
  // A middle outside the window counts as no hit, without asking Touch.
  const Widget* hit = Rect::Around({}, World::Size()).Contains(point) ? Touch::At(point) : nullptr;
  if (!hit) return fmt::format("'{}' is out of reach: outside the window, or scrolled away", name);
  // The text of a cell is often no child of the cell's button, but lies beside it.
  const Object& reach = object->Get<Label>() && object->Parent()->Get<Widget>() ? *object->Parent() : *object;
  // Either may lie within the other: a button is hit on its picture, and a caption is reached
  // through the button that holds it.
  if (!IsBelow(hit->GetObject(), reach) && !IsBelow(*object, hit->GetObject())) {
    return fmt::format("'{}' lies under '{}'", name, hit->GetObject().name);
  }
  return {};
}

}  // namespace

Object* Hand::Find(std::string_view name) {
  // A text is the last step, and may hold a slash itself.
  const auto takeStep = [&name] {
    const std::string_view step = name.starts_with('=') ? name : name.substr(0, name.find('/'));
    // From "wrapper/7" this drops "wrapper" and the slash. The last step has no slash after it,
    // and the minimum keeps the cut within the name.
    name.remove_prefix(std::min(step.size() + 1, name.size()));
    return step;
  };
  Object* found = FindFirst(takeStep());
  while (found && !name.empty()) found = Step(*found, takeStep());
  return found;
}

bool Hand::IsOnTop(std::string_view sceneName) {
  const ScreenManager* manager = ScreenManager::Instance();
  return manager && !manager->IsBusy() && manager->TopScene() == sceneName && manager->IsSceneActive(sceneName);
}

std::string Hand::Tap(std::string_view name) {
  Vec2 point;
  if (std::string reason = FindPoint(name, point); !reason.empty()) return reason;
  // Has to come before the events. TapAt leaves it out, which is why its tap may be ignored.
  Touch::TakeAim();
  TapAt(point);
  return {};
}

std::string Hand::Locate(std::string_view name, Vec2& point) { return FindPoint(name, point); }

void Hand::TapAt(Vec2 point) {
  for (const Kind kind : {Kind::TouchDown, Kind::TouchUp}) Touch::Handle({.kind = kind, .point = point});
}

std::string Hand::Drag(std::string_view name, float x, float y) {
  Vec2 point;
  if (std::string reason = FindPoint(name, point); !reason.empty()) return reason;
  Touch::TakeAim();
  Touch::Handle({.kind = Kind::TouchDown, .point = point});
  // With x at 200 the moves go to 25, 50 and so on up to 200, where the finger is also lifted.
  constexpr int kSteps = 8;
  for (int i = 1; i <= kSteps; ++i)
    Touch::Handle({.kind = Kind::TouchMove, .point = point + Vec2{x, y} * (static_cast<float>(i) / kSteps)});
  Touch::Handle({.kind = Kind::TouchUp, .point = point + Vec2{x, y}});
  return {};
}

std::string Hand::Type(std::string_view name, std::string_view text) {
  if (std::string reason = Tap(name); !reason.empty()) return reason;
  // Looked up afresh, since the tap may have changed what is on the screen.
  const Object* object = Find(name);
  auto* field = object ? object->GetBelow<TextInput>() : nullptr;
  if (!field) return fmt::format("'{}' takes no text", name);
  // Emptied first, so that the new text replaces the old one. The text event names no field, so
  // the tap above has to come before it.
  field->SetText("");
  Touch::Handle({.kind = Kind::Text, .text = std::string(text)});
  return {};
}

std::string Hand::Follow() {
  if (IsOnTop("TextPopupScene")) return Tap("CloseBtn");  // a refusal
  // With a swipe guide present the spot isn't tapped, and the checks below decide.
  if (Find("TutoSpot") && !Find("SwipeGuide")) return Tap("TutoSpot");
  if (Find("swipeBand")) return Drag("swipeBand", 200, 0);
  // Celebrations and notices wait for a tap, though the guide's hand doesn't point at them.
  if (IsOnTop("UpStarSuccess") || IsOnTop("FeatureScene")) return Tap("CloseBtn");
  return Tap(IsOnTop("NotifyTutorial") ? "anywhere" : "Moment");
}

// The key is pressed just before the next frame, since it counts for one frame only.
void Hand::Back() {
  MainQueue::Post([] { Touch::Handle({.kind = Kind::Key, .text = "Back"}); });
}

std::optional<std::string> Hand::Read(std::string_view name) {
  const Object* object = Find(name);
  if (!object) return std::nullopt;
  // A field gives its content, not the text of a label below it. Nothing to read is told apart
  // from an empty text.
  if (const auto* field = object->Get<TextInput>()) return field->GetText();
  const auto* label = object->GetBelow<Label>();
  return label ? std::optional(label->ShownText()) : std::nullopt;
}
