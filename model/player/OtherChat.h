#pragma once
// What other features hand to the chat when they open it.

#include <string>

#include "engine/JsonNode.h"

enum class TypeGroup { OTHER, WORLD, PRIVATE, GUILD, LEAGUE, BOSSWORLD };

// Whom private lines go to. Also what opens "ChatScene" on the channel `type`.
struct OtherChat {
  int uid = 0;
  std::string name;
  TypeGroup type = TypeGroup::OTHER;

  void ParseData(const JsonNode& node);
  JsonNode GetData() const;
  bool operator==(const OtherChat&) const = default;
};
