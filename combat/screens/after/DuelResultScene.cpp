// The end of a duel of friends, where nothing is at stake: who cheers, and who sits.

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/screens/after/ResultPose.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Label.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"

namespace {

// Shows how a duel ended: two fighters with their names, a crown and a pose for each outcome, and
// a banner with its jingle. DuelResultScene reads the outcome from the match once and gives it to
// the two Duellists in opposite senses, so exactly one of them wears the crown.
class Duellist : public Component {
 public:
  void Show(const PKTeamInfoItem& player, const TeamItem* team, bool hasWon) {
    nameLb->SetText(player.team_name);
    crown->SetActive(hasWon);
    // The first slot stands for the whole team. Without a team, or with an empty one, the name and
    // the crown still show.
    if (team && !team->slots.empty()) ShowResultPose(*figure, *team->slots.front(), hasWon);
  }

 private:
  Bound<UIHeroSlot> figure{"figure"};
  Bound<Label> nameLb{"nameLb"};
  Bound<Object> crown{"crown"};
};

class DuelResultScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    const auto* given = data.As<std::shared_ptr<PKMatchItem>>();
    // The data carries a shared pointer, which can itself be null, so both levels are checked.
    if (!given || !*given) return;
    const PKMatchItem& match = **given;
    const bool isWin = match.team_win == 1;
    enemy->Show(match.teamEnemy, match.enemy.get(), !isWin);
    own->Show(match.teamUser, match.myTeam.get(), isWin);
    Object& banner = isWin ? *victory : *defeat;
    // Only the banner that is needed gets switched on. The other isn't touched, so the layout has
    // to keep both hidden.
    banner.SetActive(true);
    PopIn(banner);
    Audio::PlayJingle(isWin ? "Victory" : "Lost");
  }

 private:
  Bound<Object> victory{"victory"}, defeat{"defeat"};
  Bound<Duellist> enemy{"enemy"}, own{"own"};
};

}  // namespace

REGISTER_LAYOUT(Duellist);
REGISTER_LAYOUT(DuelResultScene);
