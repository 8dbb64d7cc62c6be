/*
 * Runs an action one frame after a signal, through a hidden Watcher component for each pair of
 * owner and signal. The signal only switches the frame calls on; OnFrame switches them off and
 * acts.
 */
#include "engine/scene/Watch.h"

#include "engine/scene/Object.h"

namespace {

class Watcher : public Component {
 public:
  void Notice() { EveryFrame(); }

  Ref<Component> owner;
  const Signal<>* signal = nullptr;
  std::function<void()> action;

 protected:
  void OnFrame(float) override {
    EveryFrame(false);
    // Called through a copy, since the action may call Watch again and replace itself.
    if (const auto call = action; owner) call();
  }
};

Watcher& WatcherOf(Component& owner, const Signal<>& signal) {
  for (const auto& component : owner.GetObject().Components()) {
    auto* watcher = dynamic_cast<Watcher*>(component.get());
    if (watcher && watcher->owner == &owner && watcher->signal == &signal) return *watcher;
  }
  auto& watcher = owner.GetObject().Add<Watcher>();
  watcher.owner = &owner;
  watcher.signal = &signal;
  return watcher;
}

}  // namespace

void Watch(Component& watcher, Signal<>& changed, std::function<void()> action) {
  Watcher& own = WatcherOf(watcher, changed);
  own.action = std::move(action);
  changed.Add(
      &own, [&own] { own.Notice(); }, "watch");
}
