/*
 * Keeps the object tree, its routines and its delayed calls in lists shared by the whole file, and
 * moves them on once with each Frame. Components come into these lists through Run, Later and
 * List. Game code that is called from a list may add to it, stop things or destroy objects, so
 * those loops go by index, Stop and Cancel only set marks, and Bury holds what was destroyed until
 * the frame is over. Clear empties everything, and the next call of Root begins a new tree.
 */
#include "engine/scene/World.h"

#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/Log.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Widget.h"

namespace {

struct Running {
  int id;
  Ref<Component> owner;
  Routine routine;
  Routine::Handle leaf;  // the innermost one, which waits
  double due = 0;        // of what it waits for
  uint64_t since = 0;    // the phase in which it began to wait
  // Its code is on the stack, so RunRoutines must not destroy it yet, even when it is stopped.
  bool isResumed = false;
  bool isStopped = false;
};

struct Delayed {
  Ref<Component> owner;
  std::string name;
  std::function<void()> action;
  double due;
  double period;  // negative: once
  bool real;
  bool isCancelled = false;
};

std::unique_ptr<Object> root;
Vec2 size{640, 960};
std::vector<std::unique_ptr<Running>> routines;
std::vector<std::shared_ptr<Delayed>> delayed;
std::vector<Ref<Component>> toStart;
std::vector<Ref<Component>> framed;
std::vector<std::unique_ptr<Object>> deadObjects;
std::vector<std::unique_ptr<Component>> deadComponents;
int lastRoutine = 0;
uint64_t phase = 1;  // goes up each time routines may go on

bool IsReady(const Running& running, bool endOfFrame) {
  using Kind = Routine::Wait::Kind;
  const Routine::Wait& wait = *running.leaf.promise().wait;
  // Nothing goes on twice in one pass: a routine resumed in phase 5 has since 5 and is held back.
  // If it now waits for the end of the frame, phase 6 takes it, still in the same frame.
  if (running.since >= phase || (wait.kind == Kind::EndOfFrame) != endOfFrame) return false;
  switch (wait.kind) {
    case Kind::Game:
      return Clock::Game() >= running.due;
    case Kind::Real:
      return Clock::Real() >= running.due;
    case Kind::Test:
      return wait.test();
    default:
      return true;
  }
}

// Lets a routine go on to its next wait, or to its end.
void Resume(Running& running) {
  running.isResumed = true;
  if (!Guarded(*running.owner, [&] { running.leaf.resume(); })) running.isStopped = true;
  running.isResumed = false;
  if (running.isStopped || running.leaf.done()) {
    running.isStopped = true;
    return;
  }
  const Routine::Wait& wait = *running.leaf.promise().wait;
  running.since = phase;
  // Counted from the moment the wait begins: 2 seconds asked for at game time 10 are due at 12.
  // Waits without a time get a value too, which IsReady doesn't look at.
  running.due = wait.seconds + (wait.kind == Routine::Wait::Kind::Real ? Clock::Real() : Clock::Game());
}

void RunRoutines(bool endOfFrame) {
  ++phase;
  // Routines started by others during this loop are appended and reached as well, but their since
  // equals phase, so they wait for a later pass.
  for (size_t i = 0; i < routines.size(); ++i) {
    Running& running = *routines[i];
    if (!running.owner) running.isStopped = true;
    if (running.isStopped) continue;
    bool isReady = false;
    // A wait may call a test from game code, so the question itself is guarded; a failure stops
    // the routine.
    if (!Guarded(*running.owner, [&] { isReady = IsReady(running, endOfFrame); })) running.isStopped = true;
    if (isReady) Resume(running);
  }
  // Taken out of the list before they are destroyed, because what they hold may start or stop others.
  std::vector<std::unique_ptr<Running>> ended;
  for (auto& running : routines) {
    if (running->isStopped && !running->isResumed) ended.push_back(std::move(running));
  }
  std::erase(routines, nullptr);
}

void RunDelayed() {
  // Calls that are added by an action wait for the next frame. The second bound is for an action
  // that makes the list shorter.
  const size_t count = delayed.size();
  for (size_t i = 0; i < count && i < delayed.size(); ++i) {
    // A copy of the pointer, so that the call outlives its action even if the list is changed or
    // cleared meanwhile.
    const std::shared_ptr<Delayed> call = delayed[i];
    if (call->isCancelled || !call->owner || (call->real ? Clock::Real() : Clock::Game()) < call->due) continue;
    // Counted from the due time and not from now, so lateness doesn't add up: due at 1.0 with
    // period 0.5 and run at 1.07, it is next due at 1.5. A single call is marked before its action
    // runs, so IsWaiting no longer finds it there.
    if (call->period >= 0) call->due += std::max(call->period, 0.001);
    else call->isCancelled = true;
    Guarded(*call->owner, call->action);
  }
  std::erase_if(delayed, [](const auto& call) { return call->isCancelled || !call->owner; });
}

void CollectLayers(Object& object, std::vector<Object*>& layers) {
  if (!object.IsShown()) return;
  if (object.layer) layers.push_back(&object);
  for (const auto& child : object.Children()) CollectLayers(*child, layers);
}

// Searches depth first and stops at layers further down, because Find visits each shown layer by
// itself. With isTop the layer where the search begins is let through.
Object* FindShown(Object& object, std::string_view name, bool isTop) {
  if (!object.IsShown() || (object.layer && !isTop)) return nullptr;
  if (object.name == name) return &object;
  for (const auto& child : object.Children()) {
    if (Object* found = FindShown(*child, name, false)) return found;
  }
  return nullptr;
}

}  // namespace

Object& World::Root() {
  if (!root) {
    root = std::make_unique<Object>("World");
    root->layer = 0;
    root->UpdateLife();
  }
  return *root;
}

std::vector<Object*> World::Layers() {
  std::vector<Object*> layers;
  CollectLayers(Root(), layers);
  // Stable, so layers with the same number keep their order in the tree, and the later one lies on
  // top.
  std::ranges::stable_sort(layers, {}, [](const Object* object) { return *object->layer; });
  return layers;
}

Object* World::Find(std::string_view name) {
  const std::vector<Object*> layers = Layers();
  for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) {
    if (Object* found = FindShown(**layer, name, true)) return found;
  }
  return nullptr;
}

void World::StartNew() {
  // OnStart may list more components; they are appended and start in this same pass.
  for (size_t i = 0; i < toStart.size(); ++i) {
    Component* component = toStart[i];
    if (!component || component->isStarted) continue;
    if (!component->isTold) {
      // Not started now; with the mark taken back, List can enter it again.
      component->isListed = false;
      continue;
    }
    // Set before the call, so that a component whose OnStart fails isn't started a second time.
    component->isStarted = true;
    Guarded(*component, [&] { component->OnStart(); });
  }
  toStart.clear();
}

void World::Frame() {
  Clock::BeginFrame();
  MainQueue::Drain();
  StartNew();
  const float seconds = Clock::FrameTime();
  for (size_t i = 0; i < framed.size(); ++i) {
    Component* component = framed[i];
    // A component listed during this loop is reached too, but gets no frame before it has started.
    if (!component || !component->isTold || !component->wantsFrames || !component->isStarted) continue;
    Guarded(*component, [&] { component->OnFrame(seconds); });
  }
  std::erase_if(framed, [](const Ref<Component>& component) {
    if (component && component->isTold && component->wantsFrames) return false;
    if (component) component->isFramed = false;
    return true;
  });
  RunDelayed();
  RunRoutines(false);
  AdvanceTweens();
  StartNew();
  RunRoutines(true);
  StartNew();
  // Last of all, so that pointers to what was destroyed during the frame hold until here.
  deadComponents.clear();
  deadObjects.clear();
}

void World::Draw(Painter& painter) {
  for (Object* layer : Layers()) {
    const Texture::Scope scope(layer->name);
    DrawObject(*layer, painter);
  }
}

Vec2 World::Size() { return size; }

void World::SetSize(Vec2 newSize) {
  if (newSize == size) return;
  size = newSize;
  for (Object* layer : Layers()) ArrangeLayer(*layer);
}

void World::Clear() {
  if (root) {
    // The tree ends while root is still set, so code that asks for Root meanwhile doesn't create a
    // new one.
    root->End();
    deadObjects.push_back(std::move(root));
  }
  routines.clear();
  delayed.clear();
  toStart.clear();
  framed.clear();
  ClearTweens();
  deadComponents.clear();
  deadObjects.clear();
}

// The first part runs at once, before the id is returned. Ids begin at 1, which leaves 0 for a
// routine that didn't start and, in Stop, for all of them.
int World::Run(Component& owner, Routine routine) {
  if (!owner.GetObject().IsShown()) {
    LogWarning("a routine of '{}' did not start: the object is hidden", owner.GetObject().name);
    return 0;
  }
  auto made = std::make_unique<Running>(Running{++lastRoutine, &owner, std::move(routine)});
  Running& running = *made;
  running.leaf = running.routine.handle;
  // The promise keeps the address of this field, which holds because Running lies on the heap and
  // doesn't move when the list grows.
  running.leaf.promise().leaf = &running.leaf;
  routines.push_back(std::move(made));
  const int id = running.id;
  Resume(running);
  return id;
}

// Only marks, so a routine may stop itself; RunRoutines destroys it later. An id that belongs to
// another owner has no effect.
void World::Stop(const Component& owner, int id) {
  for (const auto& running : routines) {
    if (running->owner.Get() == &owner && (id == 0 || running->id == id)) running->isStopped = true;
  }
}

void World::Later(Component& owner, double seconds, double period, bool real, std::function<void()> action,
                  std::string_view name) {
  const double now = real ? Clock::Real() : Clock::Game();
  delayed.push_back(
      std::make_shared<Delayed>(Delayed{&owner, std::string(name), std::move(action), now + seconds, period, real}));
}

void World::Cancel(const Component& owner, std::string_view name, bool all) {
  for (const auto& call : delayed) {
    if (call->owner.Get() == &owner && (all || call->name == name)) call->isCancelled = true;
  }
}

bool World::IsWaiting(const Component& owner, std::string_view name) {
  return std::ranges::any_of(delayed, [&](const auto& call) {
    return !call->isCancelled && call->owner.Get() == &owner && call->name == name;
  });
}

// May be called repeatedly: the two marks keep a component from standing twice in either list.
void World::List(Component& component) {
  if (!component.isStarted && !std::exchange(component.isListed, true)) toStart.push_back(&component);
  if (component.wantsFrames && !std::exchange(component.isFramed, true)) framed.push_back(&component);
}

void World::Bury(std::unique_ptr<Object> object) { deadObjects.push_back(std::move(object)); }
void World::Bury(std::unique_ptr<Component> component) { deadComponents.push_back(std::move(component)); }
