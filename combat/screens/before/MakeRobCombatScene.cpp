// Prepares a robbery, or the revenge for one.

#include "combat/screens/MakeRobCombatSceneData.h"
#include "combat/screens/before/WaitingPopup.h"
#include "engine/scene/Layout.h"

// The data may be a whole request or only a text, from which a request is built.
class MakeRobCombatScene : public WaitingPopup {
  bool LoadData(const ScreenData& data, BattleService::Created done) override {
    const auto* given = data.As<MakeRobCombatSceneData>();
    const MakeRobCombatSceneData wish = given ? *given : MakeRobCombatSceneData{data.Text()};
    // Returning false makes WaitingPopup close at once, with no request sent and no alert.
    if (wish.uid_enemy.empty()) return false;
    BattleService::Instance().CreateRobbery(wish, done);
    return true;
  }
};

REGISTER_LAYOUT(MakeRobCombatScene);
