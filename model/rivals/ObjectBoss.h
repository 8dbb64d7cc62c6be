#pragma once
// A boss of the player's guild. The guild's list and the battle share one record.

#include <optional>
#include <string>
#include <vector>

#include "model/items/GiftItem.h"

struct UserFight {
  int uid = 0;
  std::string team_name;
  int dame = 0;  // of all the member's fights
  void ParseData(const JsonNode& data);
};

class ObjectBoss {
 public:
  static constexpr int kNormal = 2, kVip = 3;  // `type_team`

  void ParseData(const JsonNode& data);
  void ReadWounds(const JsonNode& push);  // its hit points, and the totals of the members that it names

  // What the player has dealt in a fight is added, unless the server has told the new total since it began.
  void BeginFight() { dameBeforeFight = OwnDame(); }
  void UpdateFightUser(int dame);
  bool CanBeFought() const { return open && hp_boss > 0; }
  int OwnDame() const;
  std::vector<UserFight> BestFighters() const;  // the highest damage first

  int boss_id = 0;
  std::string name, desc;
  int pos = 0;  // in its list
  int type_team = 0;
  int level_guild = 0;
  int min_damage = 0;
  int hp_boss = 0;  // percent left
  bool open = false;
  std::vector<GiftItem> listItems;     // what it may drop, without amounts
  std::vector<std::string> listSkill;  // in words
  std::vector<UserFight> listUserFight;

 private:
  UserFight& Fighter(int uid);

  std::optional<int> dameBeforeFight;
};
