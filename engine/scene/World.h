#pragma once
// The living tree and its frames. One step of the game is: time, input, work from other threads, first starts, frames,
// delayed calls and routines, tweens, ends of frames, what was destroyed; then the picture.

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/drawing/Geometry.h"

class Component;
class Object;
class Painter;
class Routine;

class World {
 public:
  static Object& Root();
  static Object* Find(std::string_view name);  // shown ones only, the highest layer first

  static void Frame();  // one step, without input
  static void Draw(Painter& painter);
  static Vec2 Size();              // the part of the design space that shows
  static void SetSize(Vec2 size);  // tells every layout to arrange itself anew
  static void Clear();             // destroys everything; for the end of the game, and between tests

  // Layers from the lowest to the highest, each with the objects that are drawn apart, in order.
  static std::vector<Object*> Layers();

 private:
  friend class Component;
  friend class Object;
  static int Run(Component& owner, Routine routine);
  static void Stop(const Component& owner, int routine);  // 0 for all
  static void Later(Component& owner, double seconds, double period, bool real, std::function<void()> action,
                    std::string_view name);
  static void Cancel(const Component& owner, std::string_view name, bool all);
  static bool IsWaiting(const Component& owner, std::string_view name);
  static void StartNew();
  static void List(Component& component);
  static void Bury(std::unique_ptr<Object> object);
  static void Bury(std::unique_ptr<Component> component);
};
