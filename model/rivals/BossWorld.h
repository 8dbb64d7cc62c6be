#pragma once
// The world's boss as the server describes it: its hours, its rules and rewards, and where the player stands.

#include <cstdint>
#include <string>
#include <vector>

#include "model/items/GiftItem.h"
#include "model/rivals/GiftLeagueItem.h"

namespace BossWorld {

struct Attribute {
  int hp = 0, attack = 0, defense = 0, hp_regeneration = 0, attack_speed = 0, crit = 0, crit_damage = 0, enduring = 0;
  int accuracy = 0, dodges = 0, armor_penetration = 0, armor = 0, haunting = 0;
  void ParseData(const JsonNode& node);
};

struct Hit {
  std::vector<int> normal, using_skill;
  void ParseData(const JsonNode& node);
};

struct DataTurn {
  int turn = 0, use_skill = 0, skill_index = 0, continue_ = 0;
  void ParseData(const JsonNode& node);
};

struct DropItem {
  int id = 0, type = 0, value_min = 0, value_max = 0, percent_drop = 0, is_display = 0;
  void ParseData(const JsonNode& node);
};

struct Parameter {
  int calculation = 0;
  std::string type;
  int value = 0;
  std::string operator_;
  int icon = 0;
  void ParseData(const JsonNode& node);
};

struct Skill {
  int team = 0, affect = 0, num_random = 0;
  Parameter parameter;
  int num_turn = 0;
  void ParseData(const JsonNode& node);
};

struct BossSkill {
  std::string name, desc;
  std::vector<Skill> skills;
  void ParseData(const JsonNode& node);
};

struct Boss {
  int uuid = 0;  // of its model
  int id = 0;    // below 1: there is no boss
  std::string name;
  std::vector<DropItem> drop_items;
  int min_damage = 0;
  std::vector<BossSkill> boss_skills;
  int star = 0, class_type = 0;
  Hit hit;
  int color = 0, begin_mana_normal = 0, begin_mana_pk = 0, full_mana = 0;
  std::vector<DataTurn> data_turn;
  std::string desc;
  int curr_hp = 0;
  bool died = false;
  Attribute attribute;
  bool started = false;

  void ParseData(const JsonNode& node);
  float currentHPPercent() const;  // a fraction of 1; 0 for a boss without hit points
};

// Cheering, which raises one stat of the team for one appearance.
struct Promote {
  int maxPromote = 0, coinPerPromote = 0, coinFirstPromote = 0;
  std::string type;  // the key of the stat
  int value = 0;
  std::string operater;
  int step = 0;

  void ParseData(const JsonNode& node);
  // The price of the next cheer, and by how much it raises the stat, once so many have been bought.
  int PriceAfter(int cheers) const;
  int RaiseAfter(int cheers) const;
};

struct Amount {
  int type = 0, value = 0;
  void ParseData(const JsonNode& node);
};
using Fee = Amount;  // type 1 is gold, any other is points
using Result = Amount;

struct ArrPromote {
  int id = 0;
  Fee fee;
  Result result;
  void ParseData(const JsonNode& node);
};

struct Info {
  int level = 0;
  int duration = 0;      // the last minute of a start hour in which the boss is up
  int pending_time = 0;  // the first minute without cheering
  std::vector<int> arr_hour_start;
  int second_between_turn = 0, coin_continue_turn = 0;
  std::vector<ArrPromote> arr_promote;  // no reply fills it
  Promote promote;
  std::vector<GiftLeagueItem> lists;
  std::vector<GiftItem> gift_finish_boss, server_finish_boss;
  int chat_room_id = 0;
  Boss boss;

  void ParseData(const JsonNode& node);

  // By the server's clock.
  bool IsItsTime() const;
  bool IsCheeringOpen() const;
  int64_t EndMs() const;        // of the appearance of this hour
  int64_t NextStartMs() const;  // 0 without start hours
};

struct User {
  int point = 0, total_damage = 0, encourage = 0;
  int next_combat_time = 0;  // seconds, as of the reply
  void ParseData(const JsonNode& node);
};

struct BossWolrdModel {
  int64_t freeAtMs = 0;  // when the wait for the next free attack ends, on the server's clock
  Info info;
  User user;

  void ParseData(const JsonNode& node);
  int timeForNextMatch() const;  // seconds; 0 when the attack is free
  void SetTimeForNextMatch(int seconds);
};

}  // namespace BossWorld

// A row of the ranking by damage.
struct TopUserDamageObject {
  int uid = 0;
  std::string teamName;
  int charId = 0, vip = 0, damage = 0, armorial = 0;
  int pos = 0;  // only the player's own row has it; 0 without a rank
  void ParseData(const JsonNode& node);
};
