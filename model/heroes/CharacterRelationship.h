#pragma once
// A bond: heroes that fight side by side, or treasures that their hero wears. Only shown: the stats that the server
// sends contain its bonus already.

#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "model/heroes/SkillItem.h"
#include "model/player/SharedList.h"

struct RelationshipTeam {
  enum Type { Hero = 1, Treasure = 2 };
  void ParseData(const JsonNode& node);

  int teamId = 0;
  int teamType = 0;
};

struct RelationshipParameter {
  void ParseData(const JsonNode& node);

  std::string parType;  // a stat's key
  int parValue = 0;
  std::string parOperator;  // "percent" or a plain amount
};

struct CharacterRelationship {
  void ParseData(const JsonNode& node);
  // A bond without members or without stats is left out.
  static SharedList<CharacterRelationship> ParseBonds(const JsonNode& list);
  static std::string NameOfSkillAttr(SkillAttr attribute);

  bool HasHero(int charId) const;
  std::string relDesc() const;  // "Cùng ra trận  +10% Công"

  std::string relName;
  std::vector<RelationshipTeam> teamList;
  std::vector<RelationshipParameter> parameterList;
};
