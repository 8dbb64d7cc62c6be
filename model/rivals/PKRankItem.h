#pragma once
// A player with a team: an opponent, a row of a ranking, a friend.

#include <string>
#include <vector>

#include "engine/JsonNode.h"

// A hero of such a team, or its divine beast.
struct PKHeroItem {
  int char_id = 0;         // or the beast's id
  std::string class_type;  // the sprite
  int color = 0;           // quality
  int star = 0;
  int level = 0;
  int team_pos = 0;  // from 1 in what the server sends, from 0 in the player's own team
  int force = 0;
  int nature = 0;
  int attack_speed = 0;
  bool isGodPet = false;

  void ParseData(const JsonNode& data);
};

struct PKRankItem {
  int uid = 0;
  std::string teamname;
  int teamforce = 0;
  int level = 0;
  int rank = 0;
  int captain_pos = 0;
  int heroId = -1;  // the captain
  int vip = 0;
  int armorial = -1;
  std::vector<PKHeroItem> member;
  int uguild_id = 0;
  int iconGuild = 0;
  std::string nameGuild;
  int server = 0;
  bool isLienServer = false;  // of the arena across servers; who makes the list says so
  int firstPos = 1;           // the `team_pos` of the first place

  void ParseData(const JsonNode& data);        // of an arena's list
  void ParseFriendTeam(const JsonNode& data);  // of a team's page
  void ConvertFromBaseUser();
  // The hero with that `team_pos`, never the beast. None when nobody stands there.
  const PKHeroItem* MemberAt(int teamPos) const;
  // Places 0 to 4 are the heroes' and 5 is the beast's, whether the record counts `team_pos` from 0 or from 1.
  const PKHeroItem* AtPlace(int place) const;
  // The captain, or the first hero when the record names none.
  const PKHeroItem* captainHero() const;
  bool IsOwn() const;  // the player's own

 private:
  void ParseTeam(const JsonNode& data, const JsonNode& members);
  void FindCaptain();
};
