/*
 * Presents an opponent before an arena fight and starts the fight once the player has a turn.
 * OnSet stores the given info: isPk chooses between a duel of two teams and the opponent's crew
 * alone, and isLienServer chooses the arena and so the way to a turn. The start button leads to
 * StartInArena or StartAcrossServers, which go to Fight at once if a turn is left, or else after a
 * purchase. Fight hands the opponent to callback.
 */
#include "combat/screens/before/CombatPKInfoScene.h"

#include "combat/screens/BattleService.h"
#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/Popups.h"
#include "ui/Backdrop.h"
#include "ui/UIHeroSlot.h"
#include "ui/rivals/PlayerCard.h"
#include "ui/rivals/Ranking.h"

// Spreads a crew over fixed figures by role: the captain, the beast and up to four others.
class CrewInPerson : public Component {
 public:
  void Show(const PKRankItem& player) {
    medal->Show(player.rank);
    team->Show(player);
    const PKHeroItem* leader = player.captainHero();
    auto free = mates.begin();
    for (const PKHeroItem& hero : player.member) {
      // The leader is recognised by address, so captainHero must point into player.member. That
      // check comes first, so a beast that leads takes the captain's figure.
      UIHeroSlot* slot = &hero == leader ? captain.Get() : hero.isGodPet ? beast.Get() : nullptr;
      // The others take the mates in the order of the list. Once all four are taken, a further
      // member isn't shown.
      if (!slot && free != mates.end()) slot = (free++)->Get();
      if (slot) slot->ShowHero(hero.char_id, hero.star, false, hero.isGodPet);
    }
  }

 private:
  Bound<UIHeroSlot> captain{"captain"}, beast{"beast"};
  BoundRow<UIHeroSlot, 4> mates{"mate{}"};
  Bound<Medal> medal{"medal"};
  Bound<PKTeamPanel> team{"team"};
};

REGISTER_LAYOUT(CrewInPerson);
REGISTER_LAYOUT(CombatPKInfoScene);

namespace {

void ShowCaptain(UIHeroSlot& slot, const PKRankItem& player) {
  if (const PKHeroItem* captain = player.captainHero()) slot.ShowHero(captain->char_id, captain->star);
}

// A smaller number is a better rank, so the rank to be won is named only if it improves one's own.
// At 12 against 8 the note adds 8; at 8 against 12 it gives only the present rank.
std::string RankNote(int mine, int theirs) {
  const std::string now = fmt::format("{}: {}", Text("ui_hang_hien_tai"), mine);
  return theirs < mine ? fmt::format("{}. {} {}", now, Text("ui_hang_chien_thang"), theirs) : now;
}

}  // namespace

void CombatPKInfoScene::Bind(Binder& b) { b.Click("OnStartClicked", &CombatPKInfoScene::OnStartClicked); }

void CombatPKInfoScene::OnSet(const ScreenData& data) {
  if (const auto* given = data.As<CombatPKInfoObject>()) info = *given;
  if (info.isLienServer) {
    GetObject().GetBelow<Backdrop>()->Show("arena_night");
    labelTitle->SetText(Text("season_title"));
  }
  duel->SetActive(info.isPk);
  crew->GetObject().SetActive(!info.isPk);
  if (!info.isPk) {
    // This also replaces the season title that was set above for a fight across servers.
    labelTitle->SetText(fmt::format("{} {}", Text("ui_hang"), Grouped(info.pkRankItemEnemy.rank)));
    return crew->Show(info.pkRankItemEnemy);
  }
  enemyTeam->Show(info.pkRankItemEnemy);
  ShowCaptain(*enemyCaptain, info.pkRankItemEnemy);
  myTeam->Show(info.pkRankItemMyTeam);
  ShowCaptain(*myCaptain, info.pkRankItemMyTeam);
  labelNote->SetText(RankNote(info.myrank, info.pkRankItemEnemy.rank));
}

void CombatPKInfoScene::OnStartClicked() {
  if (callback) info.isLienServer ? StartAcrossServers() : StartInArena();
}

void CombatPKInfoScene::StartInArena() {
  const BaseUser& user = BaseUser::Instance();
  // A turn in hand is used before any offer to buy. With none left, buy_arena_count decides
  // whether a turn can still be bought or only a recharge is offered.
  if (user.arena_count > 0) return Fight();
  if (user.buy_arena_count <= 0) return OfferRecharge(Text("purchase_pk_notify_limit"));
  ConfirmPrice(
      this, Text("purchase_pk_notify"), [] { return Price{BaseUser::Instance().arena_count}; },
      [this] { BattleService::Instance().BuyArenaCount(IfAlive(this, [this] { Fight(); })); },
      [this] { StartInArena(); });
}

void CombatPKInfoScene::StartAcrossServers() {
  const auto& arena = DauTruongLienServerManager::Instance();
  if (arena.IsResting()) return ShowAlertPopup("", Text("msg_xin_nghi_ngoi_chien_tiep"));  // nobody pays only to wait
  if (arena.freeTurns > 0) return Fight();
  // Reads the manager anew at each call, so it gives the turns and the cost of that moment, not
  // those from when the question was put.
  const auto price = [] {
    const auto& now = DauTruongLienServerManager::Instance();
    return Price{now.freeTurns, now.buyTurnCost};
  };
  // A bought turn leads straight to Fight, while the last function goes through all the checks
  // again from the rest period on.
  ConfirmPrice(
      this, Text("msg_da_het_luot_danh_dung_vang", arena.buyTurnCost), price,
      [this] { BattleService::Instance().BuyNewTurn(IfAlive(this, [this] { Fight(); })); },
      [this] { StartAcrossServers(); });
}

// Relies on the check of callback in OnStartClicked, where both ways to this method begin.
void CombatPKInfoScene::Fight() { callback(info.pkRankItemEnemy); }
