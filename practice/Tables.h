#pragma once
// The data files of the game as the server reads them: what things are, cost and need stands there and nowhere else.

#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/JsonNode.h"
#include "practice/Thing.h"

class Tables {
 public:
  explicit Tables(const std::string& folder);  // of the plain files "1.json" to "7.json"

  // The template behind an id; none when there is none.
  const JsonNode& Find(GiftItemType type, int id) const;
  const JsonNode& Heroes() const { return Rows(GiftItemType::Hero); }
  const JsonNode& Rows(GiftItemType type) const;  // a whole table, in the order of its file

  // What only the server knows, by name: "skills", "start", "story", ...
  const JsonNode& OfServer(std::string_view name) const { return ofServer[name]; }

  const JsonNode& Rules() const { return rules; }
  const JsonNode& Rule(std::string_view key) const { return rules["config"][key]; }
  int ExpForLevel(std::string_view levels, int level) const;  // from the level before; 0 above the highest

 private:
  std::map<GiftItemType, JsonNode> rows;
  std::map<GiftItemType, std::unordered_map<int, JsonNode>> byId;
  JsonNode rules;
  JsonNode ofServer;
};
