#pragma once
// What the server answers when a fight is created: who fights, and what can be won.

#include <memory>
#include <string>
#include <vector>

#include "combat/rules/BattleDrops.h"
#include "combat/rules/fighters/TeamItem.h"
#include "model/items/GiftItem.h"

class ObjectBoss;

struct BaseMatchItem {
  virtual ~BaseMatchItem() = default;
  virtual void ParseData(const JsonNode&) {}
  JsonNode GetData() const { return {}; }

  std::string ucombat_id;
  static constexpr int kActivity = 0, kStory = 1, kGuildBoss = 4, kWorldBoss = 5;
  int combat_type = kActivity;  // Any other number is an activity or a fight of players.
  std::string create_at;
  std::shared_ptr<TeamItem> myTeam;
  std::vector<GiftItem> gifts;
  std::vector<GiftItem> luckyGifts;

 protected:
  int skillIndex = 0;  // the number of the next skill effect
};

// A fight against waves of enemies, fought here. `combat_type` is set before it is read.
struct MatchItem : BaseMatchItem {
  void ParseData(const JsonNode& data) override;
  void LoadDropRate(const JsonNode& dropRate);

  int min_damage = 1;  // a factor for the enemies' weakest blows
  int silverBonus = 0;
  int foodBonus = 0;
  std::optional<ConfigDrop> GetDrop(DropItemType type) const;  // this match's rule, or the game's
  BattleDrops::Rules dropItem;
  std::vector<std::shared_ptr<TeamItem>> enemys;
  int matchTime = 0;  // seconds; 0: no limit
};

// A fight against a guild's boss.
struct BossMatchItem : MatchItem {
  void ParseData(const JsonNode& data) override;
  std::shared_ptr<ObjectBoss> boosItem;
  int bossHp = 0;  // the hit points that the boss has left
};
