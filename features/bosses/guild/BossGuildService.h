#pragma once
// The bosses of the player's guild: loaded by the forbidden ground, kept fresh by the guild's pushes.

#include <functional>
#include <memory>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/rivals/ObjectBoss.h"

struct BossGuildModel {
  using Bosses = std::vector<std::shared_ptr<ObjectBoss>>;

  // A boss that is known stays the same object, since a battle or a popup may hold it.
  void ParseData(const JsonNode& data);
  std::shared_ptr<ObjectBoss> Find(int boss_id) const;

  int vip_open_vipboss = 0, coin_open_vipboss = 0;
  int turn_fight_in_day = 0, turn_fight_vip_in_day = 0;  // How many fights are left today.
  Bosses bossNormal, bossVip;                            // In the order of their `pos`.
};

class BossGuildService : public PerPlayer<BossGuildService> {
 public:
  BossGuildService();

  void UpdateData();  // Only the first reading shows the loading overlay.
  void OpenVipBoss(int boss_id, std::function<void()> opened);
  void BeginFight(ObjectBoss& boss);  // Call it when the server has agreed to the fight.

  BossGuildModel bossGuild;
  bool firstUpdateBoss = false;  // The bosses have been loaded.
  Signal<> changed;

 private:
  void Refresh();
  void RemoveCache();
  void CountTurns();
};
