#pragma once
// What an object can do. Derive from it, override the hooks you need.
//
// Hooks, in order: OnCreate (once, when its object joins the living tree), OnEnable (each time it becomes shown),
// OnStart (once, before its first frame, after the code that made it has finished), OnFrame (each frame, once asked
// for by EveryFrame), OnDisable, OnDestroy.

#include <functional>
#include <string_view>

#include "engine/Ref.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Routine.h"

class Object;
class Binder;
class Element;
class Widget;

class Component : public Referable {
 public:
  virtual ~Component();

  Object& GetObject() const { return *object; }
  template <class T>
  T* Get() const;  // another component of the same object; include Object.h

  bool IsActive() const { return isTold; }  // between OnEnable and OnDisable

  // A call after some time: ends with the component, also runs while it is hidden. `name` is for Cancel.
  void After(float seconds, std::function<void()> action, std::string_view name = {});
  void AfterReal(float seconds, std::function<void()> action, std::string_view name = {});
  void Every(float first, float period, std::function<void()> action, std::string_view name = {});
  void Cancel(std::string_view name);
  void CancelAll();
  bool IsWaiting(std::string_view name) const;

  // Work over several frames (Routine.h). Ends with the component, and when its object is hidden.
  int Run(Routine routine);
  void Stop(int routine);
  void StopRoutines();

  // Joins handlers to the names of a layout (Layout.h). Members find their widgets before, by themselves (Bound.h).
  virtual void Bind(Binder&) {}
  virtual void BindShared(Binder&) {}  // what a base class offers to the layouts of all classes derived from it
  // What the layout that uses this template says of it: <UIBadge type="Mail"/>. Comes after Bind.
  virtual void Read(const Element&) {}
  virtual Widget* AsWidget() { return nullptr; }

 protected:
  void EveryFrame(bool wanted = true);

  virtual void OnCreate() {}
  virtual void OnStart() {}
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  virtual void OnFrame(float /*seconds*/) {}
  virtual void OnDestroy() {}

 private:
  friend class Object;
  friend class World;
  void UpdateTold();

  Object* object = nullptr;
  bool isEnabled = true;  // until it is removed from its object
  bool isTold = false;    // that it is shown
  bool isCreated = false;
  bool isStarted = false;
  bool wantsFrames = false;
  bool isListed = false;  // waits for its start
  bool isFramed = false;  // gets frames
};
