#pragma once
// A message that the server sends unasked, and what the feature that owns it does then, on the main thread:
//   static const ServerPush onGuild("onguild", [](const JsonNode& body) { ... });

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Ref.h"

class ServerPush : public Referable {
 public:
  using Handler = std::function<void(const JsonNode&)>;
  ServerPush(std::string_view newRoute, Handler newHandler) : route(newRoute), handler(std::move(newHandler)) {
    All().push_back(this);
  }
  ServerPush(const ServerPush&) = delete;

  static std::vector<const ServerPush*>& All() {
    static std::vector<const ServerPush*> pushes;
    return pushes;
  }

  const std::string route;
  const Handler handler;
};
