/*
 * Tells a component when it becomes shown or hidden, and passes its timers and routines on to
 * `World` with the component as their owner.
 */
#include "engine/scene/Component.h"

#include "engine/Guarded.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

Component::~Component() = default;

void Component::UpdateTold() {
  const bool told = isEnabled && object->IsShown();
  if (told == isTold) return;
  // Set before the hooks run, so a call from inside a hook finds nothing changed and returns.
  isTold = told;
  if (told) {
    World::List(*this);
    Guarded(*this, [this] { OnEnable(); });
    return;
  }
  if (!object->IsShown()) StopRoutines();
  Guarded(*this, [this] { OnDisable(); });
}

void Component::EveryFrame(bool wanted) {
  wantsFrames = wanted;
  if (wanted && isTold) World::List(*this);
}

void Component::After(float seconds, std::function<void()> action, std::string_view name) {
  // A period of -1 marks a single call; `Every` passes a real one.
  World::Later(*this, seconds, -1, false, std::move(action), name);
}
void Component::AfterReal(float seconds, std::function<void()> action, std::string_view name) {
  World::Later(*this, seconds, -1, true, std::move(action), name);
}
void Component::Every(float first, float period, std::function<void()> action, std::string_view name) {
  World::Later(*this, first, period, false, std::move(action), name);
}
void Component::Cancel(std::string_view name) { World::Cancel(*this, name, false); }
void Component::CancelAll() { World::Cancel(*this, {}, true); }
bool Component::IsWaiting(std::string_view name) const { return World::IsWaiting(*this, name); }

int Component::Run(Routine routine) { return World::Run(*this, std::move(routine)); }
void Component::Stop(int routine) {
  // 0 means all routines to `World::Stop`, as in `StopRoutines`, so it must not get through from
  // here.
  if (routine > 0) World::Stop(*this, routine);
}
void Component::StopRoutines() { World::Stop(*this, 0); }
