#pragma once
// The player as the server last described it: name, level, currencies, heroes and things. Screens read it, and only the
// server's replies and pushes lead to changes.

#include <string>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"
#include "model/player/BagCollectionModel.h"
#include "model/player/CollectionModel.h"

class UserGuild;
struct GuildCondition;

class BaseUser : public PerPlayer<BaseUser> {
 public:
  using Done = std::function<void(bool)>;

  BaseUser();
  ~BaseUser();

  // `uid` as the number by which records name a player. On another server somebody else may have it.
  static int OwnUid() { return JsonNode(Instance().uid).Int(); }

  // Asks the server for the whole record of the player.
  void UpdateData(Done done = {});
  // Takes that record, with all its collections.
  void LoadUserInfo(const JsonNode& info);
  // Takes only its numbers and texts.
  void ParseData(const JsonNode& info);
  // Takes its member "vip". When that is missing, nothing changes.
  void ParseVip(const JsonNode& vip);
  // Builds `characters` anew from the two teams and the bench.
  void UpdateLisAllCharacter();

  // These post "OnUpdateUserInfo", so that the widgets which show the value follow.
  void SetCoin(int value);
  void SetSilver(int value);
  void SetFood(int value);
  void SetHeart(int value);
  void TakeHeartTotal(int value);  // from the server
  void SetArenaCount(int value);

  // Read a part of the player again.
  void UpdateDay();        // the server's time, and what is left of the day's rights
  void UpdateUserAsset();  // currencies
  void UpdateBag();
  void UpdateMyTeam();  // the heroes of the battle team, in place
  void UpdateTeamForce();
  void GetUserGuild(Done done = {});
  void GetGuildCondition();
  void UpdateStepGuide(int step);  // tells the server how far the tutorial is

  // Starts or stops the timer that gives one heart after another, up to DataManager::maxHeart.
  void UpdateHeart();

  std::string uid;
  std::string name;
  int level = 0;
  int current_exp = 0;
  int type_account = 0;
  int GMTTime = 0;          // the server's zone
  int armorial = 0;         // frame around the player's portrait
  int stepIndexServer = 0;  // of the tutorial

  int coin = 0;  // gold
  int silver = 0;
  int rice = 0;  // food
  int elite_point = 0;
  int martial_point = 0;
  int num_heart = 0;
  int remain_time_num_heart = 0;  // seconds to the next

  BagCollectionModel bag;
  CollectionModel characters;  // all heroes: battle team, support team, bench
  CollectionModel myteam{5};
  CollectionModel supportteam{6};
  CollectionModel characterUnUse;  // the bench, experience cards too
  CollectionModel character_pieces;
  CollectionModel accessories;  // treasures
  CollectionModel accessories_pieces;
  int captain_pos = -1;  // in the battle team, from 0
  int teamForce = 0;
  int support_slot_open = 0;

  int max_bag_characters = 0;
  int max_bag_objects = 0;
  int coin_require_next_bag_character = 0;  // for ten more
  int coin_require_next_bag_object = 0;

  int num_free_daily_recruit_normal = 0;
  int remain_time_num_free_daily_recruit_normal = 0;
  int num_free_daily_recruit_advance = 0;
  int remain_time_num_free_daily_recruit_advance = 0;

  int vip = 0;
  int vip_current_xp = 0;
  int scanFree = 30;  // free sweeps left
  int elite_mission_count = 0;
  int activity_mission_count = 0;
  int arena_count = 0;
  int buy_arena_count = 0;
  int friend_num = 0;

  // Both are always there, and empty until they are loaded. GuildUtil tells when they change.
  const std::unique_ptr<UserGuild> userGuild;
  const std::unique_ptr<GuildCondition> guildCondition;

  // Raised whenever gold or things change, because the progress of events may have changed with them.
  Signal<> eventsOutdated;

 private:
  static void ReOrderCollectionTeam(CollectionModel& team);
  void CountHeartTime();
  void CatchUpHearts();
  void HeartTick();
  void CheckHearts();

  bool bagReloading = false;
  bool heartsGrow = false;
  double nextHeartTick = 0;                  // in Clock::Real() seconds, as these two
  double heartsTold = -1e9, heartGrown = 0;  // when the last total came, and the last new heart
};
