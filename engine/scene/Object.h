#pragma once
// A thing in the scene: a name, a place, children, and components that give it looks and behaviour.
//
// Parents own their children. What hangs below World::Root() lives: its components get their hooks (Component.h).
// Children are drawn in the order in which they were added, unless their depths differ; touches go the other way.

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Ref.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

class Object final : public Referable {
 public:
  explicit Object(std::string name = {});
  ~Object();
  Object(const Object&) = delete;

  std::string name;

  // Place in the parent.
  Vec2 position;
  Vec2 scale{1, 1};          // a negative x mirrors
  float angle = 0;           // degrees
  float turn = 0;            // degrees about the vertical: 180 shows the back, mirrored
  float alpha = 1;           // of the object with all below it
  int depth = 0;             // among its siblings: higher ones are drawn later
  std::optional<int> layer;  // drawn apart from its parent, with all of its layer; screens and shields have one

  Transform LocalTransform() const;
  Transform WorldTransform() const;
  Vec2 WorldPoint(Vec2 local = {}) const { return WorldTransform().Apply(local); }
  Vec2 LocalPoint(Vec2 world) const { return WorldTransform().Inverse().Apply(world); }

  // Tree.
  Object* Parent() const { return parent; }
  const std::vector<std::unique_ptr<Object>>& Children() const { return children; }
  Object* Child(std::string_view name) const;  // direct children only
  Object* Find(std::string_view name);         // this object or any below it, hidden ones too
  int Index() const;
  void SetIndex(int index);  // its turn among the siblings
  Object& NewChild(std::string name = {});
  Object& Adopt(std::unique_ptr<Object> child);
  void MoveTo(Object& newParent, bool keepPlace = false);
  std::unique_ptr<Object> Release(Object& child);  // out of the tree, without an end

  void SetActive(bool active);
  bool IsActive() const { return isActive; }  // its own switch
  bool IsShown() const;                       // and that of all above it, in the living tree

  // Gone from the tree and from every Ref at once; the memory follows at the end of the frame, so that an object's
  // own code may call it.
  void Destroy();
  void DestroyChildren();

  // Components.
  template <class T, class... Args>
  T& Add(Args&&... args) {
    // Not std::make_unique: it took a tenth of the time of compiling a screen, which adds some ten kinds of components.
    T* made = new T(std::forward<Args>(args)...);
    Attach(std::unique_ptr<Component>(made));
    return *made;
  }
  template <class T>
  T* Get() const {
    for (const auto& component : components) {
      if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  template <class T>
  T* GetBelow() const {  // on this object or the first below it, hidden ones too
    if (auto* found = Get<T>()) return found;
    for (const auto& child : children) {
      if (auto* found = child->GetBelow<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  T* GetAbove() const {  // on this object or the nearest above it
    for (const Object* object = this; object; object = object->parent) {
      if (auto* found = object->Get<T>()) return found;
    }
    return nullptr;
  }
  const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
  void Remove(Component& component);
  void Attach(std::unique_ptr<Component> component);

 private:
  friend class World;
  friend class Component;
  void UpdateLife();  // after a change of parent or switch: hooks of all below that this touches
  void End();

  Object* parent = nullptr;
  std::vector<std::unique_ptr<Object>> children;
  std::vector<std::unique_ptr<Component>> components;
  bool isActive = true;
  bool isShown = false;   // as the components were last told
  bool isLiving = false;  // below the root
};

template <class T>
T* Component::Get() const {
  return object->Get<T>();
}
