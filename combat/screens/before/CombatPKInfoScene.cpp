#include "combat/screens/before/CombatPKInfoScene.h"

#include "combat/screens/BattleService.h"
#include "combat/screens/before/CellPKHeroItem.h"
#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/Popups.h"
#include "ui/UIHeroSlot.h"

// One of the two teams: who owns it, and its six places.
class PKTeamPanel : public Component {
 public:
  void Bind(Binder& b) override { b("level", level)("vip", vip)("team", team)("point", point)("grid", grid); }

  void Show(const PKRankItem& player, bool isOwn) {
    constexpr int kBeastPlace = 5;
    level->SetText(std::to_string(player.level));
    vip->SetText(fmt::format("(V{})", player.vip));
    team->SetText(player.teamname);
    point->SetText(Grouped(player.teamforce));
    const auto beast = std::ranges::find(player.member, true, &PKHeroItem::isGodPet);
    for (const auto& cell : grid->Children()) {
      const int place = cell->Index();
      const PKHeroItem* member = player.MemberAt(isOwn ? place : place + 1);
      // The player's heroes count their places from 0, but the beast's record is the server's.
      if (!member && place == kBeastPlace && beast != player.member.end()) member = &*beast;
      cell->Get<CellPKHeroItem>()->Layout(member, isOwn && place == kBeastPlace);
    }
  }

 private:
  Ref<Label> level, vip, team, point;
  Ref<Object> grid;
};

REGISTER_LAYOUT(PKTeamPanel);
REGISTER_LAYOUT(CombatPKInfoScene);

namespace {

void ShowCaptain(UIHeroSlot& slot, const PKRankItem& player) {
  const PKHeroItem* captain = player.MemberAt(player.captain_pos);
  if (!captain && !player.member.empty()) captain = &player.member.front();  // not every record names one
  if (captain) slot.ShowHero(captain->char_id, captain->star);
}

std::string RankNote(int mine, int theirs) {
  const std::string now = fmt::format("{}: {}", Text("ui_hang_hien_tai"), mine);
  return theirs < mine ? fmt::format("{}. {} {}", now, Text("ui_hang_chien_thang"), theirs) : now;
}

}  // namespace

void CombatPKInfoScene::Bind(Binder& b) {
  b("enemyTeam", enemyTeam)("myTeam", myTeam)("enemyCaptain", enemyCaptain)("myCaptain", myCaptain);
  b("labelTitle", labelTitle)("labelNote", labelNote)("objMyTeam", objMyTeam)("enemyStand", enemyStand);
  b.Click("OnStartClicked", &CombatPKInfoScene::OnStartClicked);
}

void CombatPKInfoScene::OnSet(const ScreenData& data) {
  if (const auto* given = data.As<CombatPKInfoObject>()) info = *given;
  enemyTeam->Show(info.pkRankItemEnemy, false);
  ShowCaptain(*enemyCaptain, info.pkRankItemEnemy);
  objMyTeam->SetActive(info.isPk);
  if (!info.isPk) {
    labelTitle->SetText(Text("ui_quay_lai"));
    enemyStand->position.x = 0;
    return;
  }
  myTeam->Show(info.pkRankItemMyTeam, true);
  ShowCaptain(*myCaptain, info.pkRankItemMyTeam);
  labelNote->SetText(RankNote(info.myrank, info.pkRankItemEnemy.rank));
}

void CombatPKInfoScene::OnStartClicked() {
  if (callback) info.isLienServer ? StartAcrossServers() : StartInArena();
}

void CombatPKInfoScene::StartInArena() {
  const BaseUser& user = BaseUser::Instance();
  if (user.arena_count > 0) return Fight()();
  if (user.buy_arena_count <= 0) return OfferRecharge(Text("purchase_pk_notify_limit"));
  Confirm(Text("purchase_pk_notify"), [fight = Fight()] { BattleService::Instance().BuyArenaCount(fight); });
}

void CombatPKInfoScene::StartAcrossServers() {
  const auto& arena = DauTruongLienServerManager::Instance();
  if (arena.freeTurns > 0) return Fight()();
  Confirm(Text("msg_da_het_luot_danh_dung_vang", arena.buyTurnCost),
          [fight = Fight()] { BattleService::Instance().BuyNewTurn(fight); });
}

std::function<void()> CombatPKInfoScene::Fight() {
  return [self = Ref<CombatPKInfoScene>(this)] {
    if (self) self->callback(self->info.pkRankItemEnemy);
  };
}
