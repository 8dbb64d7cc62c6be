#pragma once
// How a member finds its widget by the widget's class, which the member's header only declares (Bound.h).
// REGISTER_LAYOUT and REGISTER_WIDGET make a class known; REGISTER_KIND does so for a base class.

#include "engine/scene/Bound.h"
#include "engine/scene/Object.h"

struct ComponentKind {
  // Points a Ref of that class to the component on the object, or to a new one there. False: there is none.
  using Join = bool (*)(void* member, Object& object, bool isNew);

  template <class T>
  static void Register() {
    Register(&kKind<T>, [](void* member, Object& object, bool isNew) {
      T* found = isNew ? &object.Add<T>() : object.Get<T>();
      *static_cast<Ref<T>*>(member) = found;
      return found != nullptr;
    });
  }

 private:
  static void Register(const void* kind, Join join);
};

#define REGISTER_KIND(Class) [[maybe_unused]] static const bool isKind##Class = (ComponentKind::Register<Class>(), true)
