#pragma once
// How a store keeps its gates true. They are read once and then changed in place, but a new day, a lost line or a
// refusal may mean that the server knows better. They are then read again as soon as a screen shows them, so never in
// the middle of a battle.

#include <functional>

#include "engine/JsonNode.h"
#include "engine/Signal.h"

class Component;

class GateFeed : public Referable {
 public:
  using Read = std::function<bool(const JsonNode& reply)>;  // Returns false for a reply that holds no gates.

  GateFeed(const char* route, Read read);

  void Load(std::function<void(bool isKnown)> done);  // Asks only if the gates are unknown or outdated.
  void Follow(Component& screen, std::function<void()> show);
  void Outdate();  // Call it after a refusal, which shows that the server knows the gates differently.

  Signal<> changed;

 private:
  void Update(std::function<void(bool)> done);

  const char* route;
  Read read;
  bool isKnown = false, isOutdated = false;
};
