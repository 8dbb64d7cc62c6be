#pragma once
// The data files of the game as the server reads them: what things are, cost and need stands there and nowhere else.

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/JsonNode.h"
#include "model/items/GiftItem.h"

class BaseCharacter;
class BaseConfig;

class Tables {
 public:
  explicit Tables(const std::string& folder);  // of the plain files "1.json" to "7.json"
  ~Tables();

  // The template behind an id; none when there is none.
  const JsonNode& Find(GiftItemType type, int id) const;
  const JsonNode& Rows(GiftItemType type) const;  // a whole table, in the order of its file

  const JsonNode& Rule(std::string_view key) const { return config[key]; }
  // What only the server knows, by name: "skills", "start", "story", ...
  const JsonNode& OfServer(std::string_view name) const { return ofServer[name]; }

  // Rules and heroes in the classes of the client's model, whose formulas hold here too.
  const BaseConfig& Rules() const { return *rules; }
  const BaseCharacter* Hero(int id) const;

 private:
  void Keep(GiftItemType type, const JsonNode& table, const char* id);

  std::map<GiftItemType, JsonNode> rows;
  std::map<GiftItemType, std::unordered_map<int, JsonNode>> byId;
  JsonNode config;
  JsonNode ofServer;
  std::unique_ptr<BaseConfig> rules;
  std::unordered_map<int, std::unique_ptr<BaseCharacter>> heroes;
};
