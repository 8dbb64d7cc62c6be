/*
 * Shows a row of ranked opponents with a mark on the player's own place, and leads from a pressed
 * slot to a fight. The press opens an info screen, whose callback starts Fight, and that opens the
 * matchmaking popup and then the combat. After combat the fought callback tells the owner, and the
 * next Show compares the new standing with the remembered opponent to celebrate a climb. The
 * screens can outlast the floor, so their callbacks hold a Ref and test it before use.
 */
#include "features/pvp/ArenaFloor.h"

#include "combat/rules/records/RecModel.h"
#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Moment.h"
#include "ui/rivals/PKRankInfo.h"
#include "ui/rivals/Ranking.h"

REGISTER_LAYOUT(ArenaFloor);

void ArenaFloor::Bind(Binder&) {
  for (size_t i = 0; i < rankSlot.size(); ++i) {
    // The index is copied but the item is read at the press, so the slot gives the opponent it
    // shows at that moment.
    rankSlot[i]->pressed = [this, i] { OnRankBtnClicked(rankSlot[i]->item); };
  }
}

void ArenaFloor::HideAllSlot() {
  ownMark->SetActive(false);
  for (const auto& slot : rankSlot) slot->GetObject().SetActive(false);
}

// Hidden slots keep the item of an earlier Show, so only active ones count.
bool ArenaFloor::HasOpponents() const {
  return std::ranges::any_of(rankSlot,
                             [](const auto& slot) { return slot->GetObject().IsActive() && !slot->item.IsOwn(); });
}

void ArenaFloor::Show(const std::vector<PKRankItem>& opponents, const CombatPKInfoObject& standing) {
  info = standing;
  HideAllSlot();
  // Opponents beyond the number of slots are left out, and slots without an opponent stay hidden.
  for (size_t i = 0; i < std::min(rankSlot.size(), opponents.size()); ++i) {
    Object& slot = rankSlot[i]->GetObject();
    const bool isPlayer = opponents[i].IsOwn();
    slot.SetActive(true);
    rankSlot[i]->SetData(opponents[i]);
    slot.Children().back()->name = isPlayer ? "OwnRankBtn" : "PKRankBtn";  // the guide points at the first opponent
    if (!isPlayer) continue;
    ownMark->MoveTo(slot);
    ownMark->SetActive(true);
  }
  // The challenge is taken out whether or not it led to a climb, so a later Show cannot celebrate
  // it again.
  const auto beaten = std::exchange(challenged, std::nullopt);
  // A smaller rank is better. After beating rank 12, a standing of 12 or 9 is celebrated, while 15
  // is not. A rank below 1 is no place in the ranking and is left out.
  if (beaten && info.myrank >= 1 && info.myrank <= beaten->rank) CelebrateClimb(*beaten);
}

void ArenaFloor::CelebrateClimb(const PKRankItem& beaten) {
  const RankLine player = RankLine::Own(info.myrank);
  Celebrate({.title = Text("arena_climbed", player.rank),
             .heroId = player.heroId,
             .star = player.star,
             .text = Text("arena_climbed_past", PlayerWords(beaten.teamname)),
             .ended = IfAlive(this, [this] { Burst(*ownMark); })});
}

void ArenaFloor::OnRankBtnClicked(const PKRankItem& opponent) {
  if (opponent.IsOwn()) return;
  // The info screen gets both sides through info, so the opponent and the player's team are filled
  // in before it is opened.
  info.isPk = true;
  info.pkRankItemEnemy = opponent;
  info.pkRankItemMyTeam.ConvertFromBaseUser();
  ScreenManager::Instance()->AddScreen("CombatPKInfoScene", info, [self = Ref(this)](ScreenController& screen) {
    dynamic_cast<CombatPKInfoScene&>(screen).callback = [self](const PKRankItem& chosen) {
      if (self) self->Fight(chosen);
    };
  });
}

void ArenaFloor::Fight(const PKRankItem& opponent) {
  // The owner may leave mayFight unset, and then nothing holds the fight back.
  if (mayFight && !mayFight()) return;
  // The standing may be read anew during the fight, and then has the new rank already.
  const bool isClimb = opponent.rank < info.myrank;
  const ScreenCallBackDelegate ended = InSession([self = Ref(this), opponent, isClimb](ScreenController&) {
    if (!self) return;
    // The opponent is stored before fought is called, because that may lead to the Show that looks
    // for it.
    if (isClimb) self->challenged = opponent;
    self->fought();
  });
  const auto onMakePKCombat = [self = Ref(this), ended](ScreenController&) {
    // Without a match there is no combat to show, but the owner is still told so that it can go
    // on.
    if (!RecModel::Instance().PKMatch()) return self ? self->fought() : void();
    ScreenManager::Instance()->AddScreen("PKCombatScene", {}, {}, ended);
  };
  ScreenManager::Instance()->PopUp("MakePKCombatScene", opponent, {}, InSession(onMakePKCombat));
}
