// Prepares an attack on the world's boss. Its data is the request: "boss_id", and "type" 1 to pay for not waiting.

#include "combat/screens/before/WaitingPopup.h"
#include "engine/scene/Layout.h"

class MakeBossTGCombatScene : public WaitingPopup {
  bool LoadData(const ScreenData& data, BattleService::Created done) override {
    if (!data.Json().IsObject()) return false;
    BattleService::Instance().CreateWorldBossAttack(data.Json(), done);
    return true;
  }
};

REGISTER_LAYOUT(MakeBossTGCombatScene);
