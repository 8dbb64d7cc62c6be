#pragma once
// How a screen follows a store:
//   Watch(*this, InventoryUtil::Instance().changed, [this] { ShowBag(); });
// The action runs in the next frame, once for any number of changes, so it never sees a store that is half changed. For
// what is hidden it waits until that is shown again. A second call for the same signal replaces the first.

#include <functional>

#include "engine/Signal.h"

class Component;

void Watch(Component& watcher, Signal<>& changed, std::function<void()> action);
