#pragma once
// What the player knows of the world's boss: loaded by its hall, kept fresh by pushes, changed by the player's fights.

#include <functional>
#include <optional>

#include "core/PerPlayer.h"
#include "engine/MainQueue.h"
#include "engine/Numbers.h"
#include "engine/Signal.h"
#include "model/rivals/BossWorld.h"

// Something that points of the world's boss buy.
struct BossOffer {
  int id_gift = 0;
  std::vector<GiftItem> gifts;
  int boss_ticket = 0;  // its price
  int number_in_day = 0, number_receive_in_day = 0;

  void ParseData(const JsonNode& node);
  int Left() const { return std::max(0, AddClamped(number_in_day, -number_receive_in_day)); }
};

// What the player's last attack has done.
struct BossAttack {
  int damage = 0, hpLeft = 0;  // of the boss, as the replay has shown it
  int rankBefore = 0;          // 0 for a player without one
  int points = 0;              // that it has brought
  bool hasFelledBoss = false;
};

class BossTGService : public PerPlayer<BossTGService> {
 public:
  enum class Phase { Away, Up, Beaten };

  BossTGService();

  void GetInfo(std::function<void(bool isRead)> done = {});  // without `done`, in the background
  void EncourageTeam(std::function<void()> cheered);
  // Asks for the ranking, at most once a second however often it is called.
  void GetTopGobalBoss();
  void GetOffers();  // unless they were read within this hour
  void Exchange(int id_gift, std::function<void(const std::vector<GiftItem>&)> received);
  void Clear();  // when the player leaves the hall

  // For home, which only wants to know whether the boss is up.
  void GetOutlook();
  // When the boss leaves, or 0 while it isn't there.
  int64_t UpUntilMs() const;
  int64_t NextStartMs() const { return outlook.NextStartMs(); }

  void OnBossPush(const JsonNode& body);

  // The player's own attack: it is asked for, its replay has ended, the server has taken it, the player is back.
  void BeginAttack();
  void EndReplay(int hpBefore, int hpAfter);
  void EndAttack(const JsonNode& reply, bool wasFelledByOthers);
  void ReturnFromAttack();
  // The server tells of the boss's fall at once, but the player has yet to watch the fight.
  bool IsAttacking() const { return isAttacking; }
  void AfterAttack(Action news);            // now, if there is none
  void ScheduleForNextMatch(int nextTime);  // seconds

  Phase Now() const;
  // True when a new boss has risen since GetInfo last read one.
  bool IsOutdated() const;

  bool isLoaded = false;
  BossWorld::BossWolrdModel bossInfo;
  std::string lastHitBy;  // who felled the boss, until the next one; only a push names the victor
  BossAttack lastAttack;
  std::vector<TopUserDamageObject> topUsers;
  TopUserDamageObject currentUser;  // only its rank and its damage
  std::optional<std::vector<BossOffer>> BossTheGioiDoiDiemData;

  Signal<> changed;  // anything but the ranking
  Signal<> hpChanged;
  Signal<> topChanged;
  Signal<> attackEnded;
  Signal<> outlookChanged;

 private:
  void ReadOutlook(const JsonNode& reply, int pushesHeard);  // when it was asked for
  void AskForTop();
  void AskForOffers(std::function<void(bool)> done);

  BossWorld::Info outlook;  // the last that was read; unlike `bossInfo` it outlasts a visit to the hall
  int pushes = 0;           // how many have told of the boss
  int visit = 0;            // grows with each Clear: an answer to an earlier visit is dropped
  int64_t infoHour = 0, offersHour = 0, outlookHour = 0;  // when they were read
  int64_t nextAfterHitMs = 0;                             // when another boss follows the one that `lastHitBy` felled
  bool isTopWanted = false, isTopResting = false;
  bool isAttacking = false;
  std::vector<Action> heldNews;
};
