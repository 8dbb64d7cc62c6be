#pragma once
// Has the server create battles of every kind, and buys more of them. A battle that was created is put into RecModel.

#include <functional>
#include <string>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"

struct MakeCombatSceneData;
struct MakeRobCombatSceneData;
struct PKRankItem;

class BattleService : public PerPlayer<BattleService> {
 public:
  // Gets the text that tells the player why no battle was created. It is empty on success.
  using Created = std::function<void(const std::string& failure)>;

  void CreateMatch(const MakeCombatSceneData& wish, Created done);
  void CreateArenaFight(const PKRankItem& opponent, Created done);
  void CreateDuel(int friendId, Created done);
  void CreateRobbery(const MakeRobCombatSceneData& wish, Created done);
  void CreateWorldBossAttack(const JsonNode& body, Created done);

  // A refusal is told, and `bought` isn't called.
  void BuyArenaCount(std::function<void()> bought);
  void BuyNewTurn(std::function<void()> bought);  // for the arena across servers
};
