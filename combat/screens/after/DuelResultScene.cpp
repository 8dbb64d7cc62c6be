// The end of a duel of friends, where nothing is at stake: who cheers, and who sits.

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/screens/after/ResultPose.h"
#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Label.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"

namespace {

class Duellist : public Component {
 public:
  void Bind(Binder& b) override { b("figure", figure)("nameLb", nameLb)("crown", crown); }

  void Show(const PKTeamInfoItem& player, const TeamItem* team, bool hasWon) {
    nameLb->SetText(player.team_name);
    crown->SetActive(hasWon);
    if (team && !team->slots.empty()) ShowResultPose(*figure, *team->slots.front(), hasWon);
  }

 private:
  Ref<UIHeroSlot> figure;
  Ref<Label> nameLb;
  Ref<Object> crown;
};

class DuelResultScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b("victory", victory)("defeat", defeat)("enemy", enemy)("own", own); }

  void OnSet(const ScreenData& data) override {
    const auto* given = data.As<std::shared_ptr<PKMatchItem>>();
    if (!given || !*given) return;
    const PKMatchItem& match = **given;
    const bool isWin = match.team_win == 1;
    enemy->Show(match.teamEnemy, match.enemy.get(), !isWin);
    own->Show(match.teamUser, match.myTeam.get(), isWin);
    Object& banner = isWin ? *victory : *defeat;
    banner.SetActive(true);
    PopIn(banner);
    Audio::PlayJingle(isWin ? "Victory" : "Lost");
  }

 private:
  Ref<Object> victory, defeat;
  Ref<Duellist> enemy, own;
};

}  // namespace

REGISTER_LAYOUT(Duellist);
REGISTER_LAYOUT(DuelResultScene);
