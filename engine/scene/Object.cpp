/*
 * Keeps the tree of objects: a parent owns its children, a child only points back, and places are
 * worked out by walking up. Whether an object lives and is shown follows from its parent and its
 * own switch. `UpdateLife` derives both, runs the hooks and carries the change down, so whatever
 * alters the parent or the switch has to end there. Destroying goes the other way: the object
 * leaves its parent, `End` tells everything below, and `World::Bury` takes over what remains.
 */
#include "engine/scene/Object.h"

#include <cassert>

#include "engine/Guarded.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

Object::Object(std::string n) : name(std::move(n)) {}
Object::~Object() = default;

// `turn` is in degrees and narrows the width by its cosine, like a card turned about its upright
// axis: 60 gives half the width, 90 none, 180 a mirrored one.
Transform Object::LocalTransform() const {
  Vec2 shown = scale;
  if (turn != 0) shown.x *= std::cos(turn * 0.0174532925f);
  return Transform::Make(position, shown, angle);
}

// Starts with the object's own transform and applies each parent's after it, up to the root.
// Nothing is stored, so the result is current but costs a walk per call.
Transform Object::WorldTransform() const {
  Transform transform = LocalTransform();
  for (const Object* above = parent; above; above = above->parent) transform = transform.Then(above->LocalTransform());
  return transform;
}

Object* Object::Child(std::string_view wanted) const {
  for (const auto& child : children) {
    if (child->name == wanted) return child.get();
  }
  return nullptr;
}

// Looks at the object itself first, then goes depth first through the children, so of several
// equal names the first in tree order wins. `Child` sees direct children only.
Object* Object::Find(std::string_view wanted) {
  if (name == wanted) return this;
  for (const auto& child : children) {
    if (Object* found = child->Find(wanted)) return found;
  }
  return nullptr;
}

int Object::Index() const {
  if (!parent) return 0;
  const auto at = std::ranges::find_if(parent->children, [&](const auto& child) { return child.get() == this; });
  return static_cast<int>(at - parent->children.begin());
}

void Object::SetIndex(int index) {
  if (!parent) return;
  auto& siblings = parent->children;
  const int from = Index();
  // Out of range means the nearest end. The object is itself among the siblings, so the upper
  // bound is at least 0.
  const int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  // Rotating moves one child and keeps the others in order: in A B C D, moving index 1 to 3 gives
  // A C D B.
  if (from < to) std::rotate(siblings.begin() + from, siblings.begin() + from + 1, siblings.begin() + to + 1);
  else std::rotate(siblings.begin() + to, siblings.begin() + from, siblings.begin() + from + 1);
}

Object& Object::NewChild(std::string childName) { return Adopt(std::make_unique<Object>(std::move(childName))); }

Object& Object::Adopt(std::unique_ptr<Object> child) {
  Object& adopted = *child;
  adopted.parent = this;
  children.push_back(std::move(child));
  // Comes last because it reads the parent's state, and because hooks that run now should find the
  // child in its place.
  adopted.UpdateLife();
  return adopted;
}

// Hands over ownership without telling anyone: the living and shown flags stay as they were. The
// caller has to follow with `UpdateLife` or `End`. Null if it is no child of this object.
std::unique_ptr<Object> Object::Release(Object& child) {
  const auto at = std::ranges::find_if(children, [&](const auto& one) { return one.get() == &child; });
  if (at == children.end()) return nullptr;
  std::unique_ptr<Object> released = std::move(*at);
  children.erase(at);
  child.parent = nullptr;
  return released;
}

void Object::MoveTo(Object& newParent, bool keepPlace) {
  if (!parent || &newParent == parent) return;
  // Has to be taken before `Release`, which clears `parent` and would cut the walk upwards short.
  const Transform before = WorldTransform();
  std::unique_ptr<Object> self = parent->Release(*this);
  parent = &newParent;
  if (keepPlace) {
    const Transform place = before.Then(newParent.WorldTransform().Inverse());
    position = place.origin;
    // Lengths have no sign, so a mirrored width takes its sign from the old scale: -1 moved below
    // a parent of scale 2 becomes -0.5.
    scale = {std::copysign(std::hypot(place.xx, place.xy), scale.x), std::hypot(place.yx, place.yy)};
  }
  newParent.children.push_back(std::move(self));
  // Run only once, under the new parent. Between two parents that are both shown nothing differs,
  // so no hook runs.
  UpdateLife();
}

void Object::SetActive(bool active) {
  if (isActive == active) return;
  isActive = active;
  UpdateLife();
}

bool Object::IsShown() const { return isShown; }

void Object::UpdateLife() {
  // Without a parent only the world's root lives. A loose object stays unborn until it is adopted
  // into a living tree.
  const bool lives = parent ? parent->isLiving : this == &World::Root();
  const bool shows = lives && isActive && (!parent || parent->isShown);
  const bool born = lives && !isLiving;
  // Children depend on these two flags alone, so if neither differs the walk can end here.
  // Switching something off below a hidden parent stops at this line.
  if (lives == isLiving && shows == isShown) return;
  isLiving = lives;
  isShown = shows;

  // Hooks may add components and children, or destroy this object: walk by index, and stop with its life.
  const Referable::Life life(this);
  if (born) {
    for (size_t i = 0; i < components.size() && !life.IsOver(); ++i) {
      Component& component = *components[i];
      // A component that a hook adds meanwhile has been created by `Attach`, since `isLiving` is
      // already true, and is passed over here.
      if (std::exchange(component.isCreated, true)) continue;
      Guarded(component, [&] { component.OnCreate(); });
    }
  }
  // A separate pass, so that all components have had `OnCreate` before the first one is told of
  // being shown.
  for (size_t i = 0; !life.IsOver() && i < components.size(); ++i) components[i]->UpdateTold();
  for (size_t i = 0; !life.IsOver() && i < children.size();) {
    const Object* child = children[i].get();
    children[i]->UpdateLife();
    if (i < children.size() && children[i].get() == child) ++i;  // else it has left, and the next one took its place
  }
}

void Object::Attach(std::unique_ptr<Component> component) {
  Component& added = *component;
  added.object = this;
  components.push_back(std::move(component));
  // Below something that doesn't live yet, `OnCreate` waits for `UpdateLife`.
  if (!isLiving) return;
  const Referable::Life life(&added);
  added.isCreated = true;
  Guarded(added, [&] { added.OnCreate(); });
  if (!life.IsOver()) added.UpdateTold();
}

void Object::Remove(Component& component) {
  const auto at = std::ranges::find_if(components, [&](const auto& one) { return one.get() == &component; });
  if (at == components.end()) return;
  std::unique_ptr<Component> removed = std::move(*at);
  // Taken off the list before its hooks run, so that a hook which removes it again finds nothing
  // to do.
  components.erase(at);
  removed->isEnabled = false;
  removed->UpdateTold();
  if (removed->isCreated) Guarded(*removed, [&] { removed->OnDestroy(); });
  removed->EndLife();
  // The component may be the one whose code is running now, so it is handed on instead of being
  // deleted at the end of this scope.
  World::Bury(std::move(removed));
}

void Object::Destroy() {
  if (!parent) return;
  // `Release` clears `parent`, so a second `Destroy` from a hook returns at once, and `self` keeps
  // the object alive while `End` runs.
  std::unique_ptr<Object> self = parent->Release(*this);
  End();
  World::Bury(std::move(self));
}

// Each child leaves the list before its hooks run, so the loop gets on, and it also takes children
// that hooks add meanwhile.
void Object::DestroyChildren() {
  while (!children.empty()) children.back()->Destroy();
}

// Tells all below that it is over. The parent stays readable, for code that is still running.
void Object::End() {
  isActive = false;
  isShown = false;
  // Set before the hooks, so that what they attach or adopt here isn't born any more.
  isLiving = false;
  // Hooks may add, move and destroy children and components. What is gone meanwhile has had its end.
  const auto each = [](const auto& owned, auto visit) {
    std::vector<Ref<typename std::decay_t<decltype(owned)>::value_type::element_type>> all;
    all.reserve(owned.size());
    for (const auto& one : owned) all.emplace_back(one.get());
    for (const auto& one : all) {
      if (one) visit(*one);
    }
  };
  each(components, [](Component& component) { component.UpdateTold(); });
  // Children end before this object's components get `OnDestroy`, which may therefore not count on
  // living children. A child that a hook has moved elsewhere is spared.
  each(children, [this](Object& child) {
    if (child.parent == this) child.End();
  });
  each(components, [](Component& component) {
    // Only what had `OnCreate` gets `OnDestroy`, and the exchange makes sure that it gets it once.
    if (std::exchange(component.isCreated, false)) Guarded(component, [&] { component.OnDestroy(); });
    component.EndLife();
  });
  EndLife();
}
