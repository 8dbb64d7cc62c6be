#pragma once
// A boss of the player's guild. The guild's list and the battle share one record.

#include <string>
#include <vector>

struct UserFight {
  int uid = 0;
  std::string team_name;
  int dame = 0;  // of all the member's fights
};

class ObjectBoss {
 public:
  void UpdateFightUser(int dame);  // adds to what the player has dealt

  int boss_id = 0;
  std::string name;
  int type_team = 0;  // 2 ordinary, 3 VIP
  int min_damage = 0;
  int hp_boss = 0;  // percent left
  std::vector<UserFight> listUserFight;
};
