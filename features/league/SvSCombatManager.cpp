#include "features/league/SvSCombatManager.h"

#include "combat/hud/PKHeroControl.h"
#include "combat/rules/Replay.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/stage/BattleAssets.h"
#include "combat/stage/Slot.h"
#include "core/ConfirmPopupSceneData.h"
#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "features/league/LeagueMatchObject.h"
#include "features/league/SvSFinishMatchUI.h"
#include "features/league/SvSWaitUI.h"
#include "net/Ask.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SvSCombatManager);

namespace {

std::string RefusalOf(const JsonNode& reply) {
  const std::string key = fmt::format("make_svs_{}", reply["get_combat"].Int());
  return Text(TextTable::Has(key) ? key : "make_auto_1");
}

}  // namespace

void SvSCombatManager::Bind(Binder& b) {
  PKManager::Bind(b);
  b("waitUI", waitUI)("finishMatchUI", finishMatchUI)("topWinSprite", topWinSprite)("loadingWidget", loadingWidget);
  cueRise = -20;
}

LeagueCombatObject& SvSCombatManager::Current() const {
  return leagueMO->listLeagueCombat[static_cast<size_t>(currentMatchIndex)];
}

void SvSCombatManager::OnStart() {
  turnBox->alpha = 0;
  Team1Info->SetInfo("", "");
  Team2Info->SetInfo("", "");
  LoadBattleGround(GetRandomComBgPK());
  ShowBackground();
  if (!leagueMO) return;
  if (leagueMO->isFinished()) return LoadAndShowLeagueResult();
  currentMatchIndex =
      std::min(leagueMO->GetCurrentMatchIndex(), static_cast<int>(leagueMO->listLeagueCombat.size()) - 1);
  ShowHeroControlMatch(Current());
  if (!Current().IsDecided()) return LoadMatchDataPlay();
  ShowTopWinSprite(Current().teamWin == 2);
  GoOn();
}

void SvSCombatManager::ShowWaitUI() {
  const int now = leagueMO->GetCurrentMatchIndex();
  currentMatchIndex = std::max(currentMatchIndex, now);
  if (leagueMO->isFinished() || currentMatchIndex >= std::ssize(leagueMO->listLeagueCombat))
    return LoadAndShowLeagueResult();
  const double seconds = -leagueMO->GetTimeToMatch(currentMatchIndex);
  if (seconds > 0) ShowWaitUIWithTime(seconds);
  else LoadMatchDataPlay();
}

void SvSCombatManager::ShowWaitUIWithTime(double seconds) {
  topWinSprite->SetActive(false);
  ShowHeroControlMatch(Current());
  waitUI->Show(Current(), seconds, [this] { LoadMatchDataPlay(); });
}

void SvSCombatManager::LoadMatchDataPlay() {
  loadingWidget->SetActive(true);
  const auto failed = [this](const JsonNode&) { OfferRetry(Text("make_auto_1"), &SvSCombatManager::ShowWaitUI); };
  Ask(this, "serversleague.leagueHandler.getMatchCombat",
      {{"key_event", leagueMO->combatServerObject.keyEvent}, {"match_id", Current().matchID}},
      {.inBackground = true, .refused = failed}, [this](const JsonNode& reply) { OnLoadNextMatch(reply); });
}

void SvSCombatManager::OnLoadNextMatch(const JsonNode& reply) {
  if (const float seconds = reply["time_remain"].Float(); seconds > 0) {
    loadingWidget->SetActive(false);
    return ShowWaitUIWithTime(seconds);
  }
  if (reply["get_combat"].Int() != 1 || !reply.Has("usercombat"))
    return OfferRetry(RefusalOf(reply), &SvSCombatManager::ShowWaitUI);
  const auto loaded = std::make_shared<PKMatchItem>();
  loaded->ParseData(reply["usercombat"]);
  if (loaded->dataPlay.empty()) return OfferRetry(Text("make_auto_0"), &SvSCombatManager::ShowWaitUI);
  loaded->teamUser.team_name = Current().user1.GetNameServer();
  loaded->teamEnemy.team_name = Current().user2.GetNameServer();
  Run(RestoreMatch(loaded));
}

Routine SvSCombatManager::RestoreMatch(std::shared_ptr<PKMatchItem> loaded) {
  const std::vector teams{loaded->myTeam, loaded->enemy};
  co_await LoadBattleAssets(teams, "");
  loadingWidget->SetActive(false);
  const auto late = static_cast<float>(leagueMO->GetTimeToMatch(currentMatchIndex));
  if (late < 0) co_return ShowWaitUI();

  waitUI->GetObject().SetActive(false);
  topWinSprite->SetActive(false);
  if (!LoadData(loaded)) co_return OfferRetry(Text("make_auto_0"), &SvSCombatManager::ShowWaitUI);
  // Who has waited for the match sees it from its first blow.
  if (late > 1) replay->CatchUp(late, [this](const SlotItem& fighter) { return SlotOf(fighter).GetAniDuration(); });
  FadeTo(*turnBox, 1, 0.5f);
  replay->Later(0, [this] { replay->RunPKTurn(); });
}

void SvSCombatManager::ShowHeroControlMatch(const LeagueCombatObject& shown) {
  const auto show = [](const UserCombatObject& user, PKTeamInfo& banner, const Controls& controls) {
    banner.SetInfo(user.GetNameServer(), std::to_string(user.team_force));
    for (size_t place = 0; place < controls.size(); ++place) {
      controls[place]->SetData(nullptr);
      if (place < user.collectionTeam.size()) controls[place]->SetHeroData(*user.collectionTeam[place]);
    }
  };
  show(shown.user2, *Team1Info, Team1Controls);
  show(shown.user1, *Team2Info, Team2Controls);
}

void SvSCombatManager::ShowTopWinSprite(bool isTeamLeft) {
  topWinSprite->position.x = isTeamLeft ? -170 : 170;
  topWinSprite->SetActive(true);
  PopIn(*topWinSprite);
}

void SvSCombatManager::FinishAutoCombat() {
  Current().teamWin = match->team_win;
  ShowTopWinSprite(match->team_win == 2);
  StopTweens(*turnBox);
  FadeTo(*turnBox, 0, 0.5f);
  GoOn();
}

// The last match has no panel of its own: the day's result follows it.
void SvSCombatManager::GoOn() {
  if (++currentMatchIndex >= std::ssize(leagueMO->listLeagueCombat)) return LoadAndShowLeagueResult();
  const auto wait = [this] {
    ClearStage();
    After(1, [this] { ShowWaitUI(); });
  };
  if (match) finishMatchUI->SetData(match, wait);
  else wait();
}

void SvSCombatManager::LoadAndShowLeagueResult() {
  const auto failed = [this](const JsonNode&) {
    OfferRetry(Text("msg_chua_lay_duoc_tong_ket"), &SvSCombatManager::LoadAndShowLeagueResult);
  };
  Ask(this, "serversleague.leagueHandler.getFinalResult", {{"key_event", leagueMO->combatServerObject.keyEvent}},
      {.isQuiet = true, .refused = failed}, [this](const JsonNode& reply) {
        LeagueResultObject result;
        result.ParseData(reply["result"]);
        Leave(false, [result] { ScreenManager::Instance()->PopUp("SvSFinishCombatScene", result); });
      });
}

void SvSCombatManager::OfferRetry(const std::string& text, void (SvSCombatManager::*again)()) {
  loadingWidget->SetActive(false);
  const auto answered = [self = Ref(this), again](bool yes) {
    if (!self) return;
    if (yes) (self.Get()->*again)();
    else self->Leave();
  };
  ScreenManager::Instance()->PopUp(
      "ConfirmPopupScene",
      ConfirmPopupSceneData{.msg = text, .callback = answered, .acceptTitle = Text("league_retry")});
}
