#pragma once
// An event with listeners. A listener is dropped when its owner is destroyed, and may add or remove listeners while it
// is being called.

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/Ref.h"

template <class... Args>
class Signal {
 public:
  using Handler = std::function<void(Args...)>;

  // With a key, the same owner's earlier handler of that key is replaced: reused cells add theirs again and again.
  void Add(const Referable* owner, Handler handler, std::string_view key = {}) {
    if (!key.empty()) Remove(owner, key);
    entries.push_back(std::make_shared<Entry>(owner, Referable::Life(owner), std::string(key), std::move(handler)));
  }
  void Remove(const Referable* owner, std::string_view key = {}) {
    std::erase_if(entries, [&](const auto& entry) {
      if (entry->owner != owner || (!key.empty() && entry->key != key)) return false;
      entry->removed = true;
      return true;
    });
  }
  void Clear() {
    for (auto& entry : entries) entry->removed = true;
    entries.clear();
  }
  bool IsEmpty() const { return entries.empty(); }

  void operator()(Args... args) {
    if (entries.empty()) return;
    std::erase_if(entries, [](const auto& entry) { return entry->IsOver(); });
    const auto told = entries;
    for (const auto& entry : told) {
      if (!entry->removed && !entry->IsOver()) entry->handler(args...);
    }
  }

 private:
  struct Entry {
    Entry(const Referable* o, Referable::Life l, std::string k, Handler h)
        : owner(o), life(std::move(l)), key(std::move(k)), handler(std::move(h)) {}
    bool IsOver() const { return owner && life.IsOver(); }
    const Referable* owner;
    Referable::Life life;
    std::string key;
    Handler handler;
    bool removed = false;
  };
  std::vector<std::shared_ptr<Entry>> entries;
};
