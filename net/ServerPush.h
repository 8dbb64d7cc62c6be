#pragma once
// A message that the server sends unasked, and what the feature that owns it does then, on the main thread:
//   static const ServerPush onGuild("onguild", [](const JsonNode& body) { ... });

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"

class ServerPush {
 public:
  using Handler = std::function<void(const JsonNode&)>;
  ServerPush(std::string_view route, Handler handler) { All().push_back({std::string(route), std::move(handler)}); }

  struct Entry {
    std::string route;
    Handler handler;
  };
  static std::vector<Entry>& All() {
    static std::vector<Entry> entries;
    return entries;
  }
};
