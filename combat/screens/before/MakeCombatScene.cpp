// Prepares a battle that is fought here: at a gate, or against the guild's boss.

#include "combat/screens/MakeCombatSceneData.h"
#include "combat/screens/before/WaitingPopup.h"
#include "engine/scene/Layout.h"

class MakeCombatScene : public WaitingPopup {
  bool LoadData(const ScreenData& data, BattleService::Created done) override {
    const auto* wish = data.As<MakeCombatSceneData>();
    if (wish) BattleService::Instance().CreateMatch(*wish, done);
    return wish != nullptr;
  }
};

REGISTER_LAYOUT(MakeCombatScene);
