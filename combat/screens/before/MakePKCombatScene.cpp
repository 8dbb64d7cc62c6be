// Prepares a fight against a player: in an arena for a PKRankItem, a duel of friends for a player's id as a text.

#include "combat/screens/before/WaitingPopup.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "model/rivals/PKRankItem.h"

class MakePKCombatScene : public WaitingPopup {
  bool LoadData(const ScreenData& data, BattleService::Created done) override {
    const auto* opponent = data.As<PKRankItem>();
    const int uid = opponent ? opponent->uid : JsonNode(data.Text()).Int();
    if (uid < 1) done(Text("msg_sai_thong_tin_giao_dau"));
    else if (opponent) BattleService::Instance().CreateArenaFight(*opponent, done);
    else BattleService::Instance().CreateDuel(uid, done);
    return true;
  }
};

REGISTER_LAYOUT(MakePKCombatScene);
