/*
 * Plays the matches of leagueMO one after another, in step with the league's clock.
 * LoadMatchDataPlay starts the loader, whose callbacks lead through OnLoadNextMatch to
 * RestoreMatch, where the match begins or the wait is resumed. FinishAutoCombat notes the winner,
 * and GoOn steps currentMatchIndex on to the next wait or to the final result. Failures go to
 * OfferRetry, which repeats a step or leaves. The league must be set before OnStart, which
 * otherwise stops after the background.
 */
#include "features/league/SvSCombatManager.h"

#include "combat/hud/PKHeroControl.h"
#include "combat/hud/PKTeamInfo.h"
#include "combat/rules/Replay.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/stage/BattleAssets.h"
#include "combat/stage/Slot.h"
#include "core/ConfirmPopupSceneData.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "features/league/LeagueService.h"
#include "features/league/SvSFinishMatchUI.h"
#include "features/league/SvSMakeCombatController.h"
#include "features/league/SvSWaitUI.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SvSCombatManager);

void SvSCombatManager::Bind(Binder& b) {
  PKManager::Bind(b);
  cueRise = -20;
}

// The list can be read anew at any time, and may then be shorter.
LeagueCombatObject& SvSCombatManager::Current() {
  // Callers always get a match to work with, if only the stand-by noMatch. The reference shouldn't
  // be kept, since the list may change.
  LeagueCombatObject* current = leagueMO->GetLeagueCombatObject(currentMatchIndex);
  return current ? *current : noMatch;
}

void SvSCombatManager::OnStart() {
  turnBox->alpha = 0;
  Team1Info->SetInfo("", "");
  Team2Info->SetInfo("", "");
  LoadBattleGround(GetRandomComBgPK());
  ShowBackground();
  lastFrame = Clock::Real();
  if (!leagueMO) return;
  loader = &GetObject().Add<SvSMakeCombatController>();
  loader->inBackground = true;
  loader->Callback = [this](bool success, float wait) { OnLoadNextMatch(success, wait); };
  loader->OnResourceLoaded = [this] { RestoreMatch(); };
  if (leagueMO->isFinished()) return LoadAndShowLeagueResult();
  // Keeps the index within the list: with 10 matches, an index of 12 becomes 9.
  currentMatchIndex =
      std::min(leagueMO->GetCurrentMatchIndex(), static_cast<int>(leagueMO->listLeagueCombat.size()) - 1);
  ShowHeroControlMatch(Current());
  // A match already decided isn't played again: its winner is shown and GoOn moves ahead.
  if (!Current().IsDecided()) return LoadMatchDataPlay();
  ShowTopWinSprite(Current().teamWin == 2);
  GoOn();
}

// Game time stands still while the window is minimised or the computer sleeps, and the match goes on.
void SvSCombatManager::OnFrame(float seconds) {
  constexpr double kWorthCatchingUp = 2;
  const double now = Clock::Real();
  // Adds the real time that the game didn't play. At speed 2, a frame of 0.2 game seconds accounts
  // for 0.1 real ones; if 5 seconds really passed, missed grows by 4.9.
  missed += now - std::exchange(lastFrame, now) - seconds / Clock::Speed();
  // Frames without game time only add to the sum. Once it passes the limit, a running match is
  // loaded anew, and RestoreMatch catches it up.
  if (seconds > 0 && missed > kWorthCatchingUp) {
    missed = 0;
    if (replay && !replay->isOver) {
      ClearStage();
      replay = nullptr;  // or the move of a fighter who has been announced would still begin
      LoadMatchDataPlay();
    }
  }
  PKManager::OnFrame(seconds);
}

void SvSCombatManager::ShowWaitUI() {
  const int now = leagueMO->GetCurrentMatchIndex();
  // The index never falls back to the clock's. If GoOn has moved to 4 while the clock is still at
  // 3, the wait is for 4.
  currentMatchIndex = std::max(currentMatchIndex, now);
  if (leagueMO->isFinished() || currentMatchIndex >= std::ssize(leagueMO->listLeagueCombat))
    return LoadAndShowLeagueResult();
  // The time to a match is negative while it lies ahead: -30 means a wait of 30 seconds.
  const double seconds = -leagueMO->GetTimeToMatch(currentMatchIndex);
  if (seconds > 0) ShowWaitUIWithTime(seconds);
  else LoadMatchDataPlay();
}

void SvSCombatManager::ShowWaitUIWithTime(double seconds) {
  topWinSprite->SetActive(false);
  ShowHeroControlMatch(Current());
  waitUI->Show(leagueMO, Current(), seconds, [this] { LoadMatchDataPlay(); });
}

void SvSCombatManager::LoadMatchDataPlay() {
  loadingWidget->SetActive(true);
  loader->LoadData(leagueMO->combatServerObject.keyEvent, Current());
}

// A failure with a time to wait returns to the wait panel, which loads again at its end. Without
// one the player is asked, and a retry goes through ShowWaitUI to choose the match afresh.
void SvSCombatManager::OnLoadNextMatch(bool success, float wait) {
  if (success) return loader->LoadResourceForMatch();
  if (wait <= 0) return OfferRetry(loader->problem, &SvSCombatManager::ShowWaitUI);
  loadingWidget->SetActive(false);
  ShowWaitUIWithTime(wait);
}

void SvSCombatManager::RestoreMatch() {
  loadingWidget->SetActive(false);
  // Measured after loading, so the time spent on that is caught up as well.
  const auto late = static_cast<float>(leagueMO->GetTimeToMatch(currentMatchIndex));
  if (late < 0) return ShowWaitUI();

  waitUI->GetObject().SetActive(false);
  topWinSprite->SetActive(false);
  if (!LoadData(loader->match)) return OfferRetry(Text("make_auto_0"), &SvSCombatManager::ShowWaitUI);
  // Who has waited for the match sees it from its first blow.
  if (late > 1) replay->CatchUp(late, [this](const SlotItem& fighter) { return SlotOf(fighter).GetAniDuration(); });
  FadeTo(*turnBox, 1, 0.5f);
  replay->Later(0, [this] { replay->RunPKTurn(); });
}

void SvSCombatManager::ShowHeroControlMatch(const LeagueCombatObject& shown) {
  const auto show = [](const UserCombatObject& user, PKTeamInfo& banner, const Controls& controls) {
    banner.SetInfo(user.GetNameServer(), std::to_string(user.team_force));
    for (size_t place = 0; place < controls.size(); ++place) {
      // Cleared first, so that a smaller team doesn't leave heroes of the previous match in the
      // last places.
      controls[place]->SetData(nullptr);
      if (place < user.collectionTeam.size()) controls[place]->SetHeroData(*user.collectionTeam[place]);
    }
  };
  show(shown.user2, *Team1Info, Team1Controls);
  show(shown.user1, *Team2Info, Team2Controls);
}

void SvSCombatManager::ShowTopWinSprite(bool isTeamLeft) {
  topWinSprite->MoveTo(isTeamLeft ? *leftVictors : *rightVictors);
  topWinSprite->SetActive(true);
  PopIn(*topWinSprite);
}

void SvSCombatManager::FinishAutoCombat() {
  // The winner is noted before BetResult is asked, and in the shared league, where the list of
  // matches counts it too.
  Current().SetTeamWin(match->team_win);
  ShowTopWinSprite(match->team_win == 2);
  if (const TeamResult bet = Current().BetResult(); bet != TeamResult::NA)
    ShowNoticePopup(Text(bet == TeamResult::Win ? "league_bet_won" : "league_bet_lost"));
  // The fade-in from RestoreMatch may still be running and would work against this one.
  StopTweens(*turnBox);
  FadeTo(*turnBox, 0, 0.5f);
  GoOn();
}

// The last match has no panel of its own: the day's result follows it.
void SvSCombatManager::GoOn() {
  // The index moves on before the check: after match 9 of 0 to 9 it is 10, and the result follows.
  if (++currentMatchIndex >= std::ssize(leagueMO->listLeagueCombat)) return LoadAndShowLeagueResult();
  const auto wait = [this] {
    ClearStage();
    After(1, [this] { ShowWaitUI(); });
  };
  // There is no match when OnStart passed over a decided one, so the panel is skipped.
  if (match) finishMatchUI->SetData(match, wait);
  else wait();
}

void SvSCombatManager::LoadAndShowLeagueResult() {
  const auto show = [this](const LeagueResultObject& result) {
    // The result is captured by copy, so the popup doesn't depend on the reference given to this
    // callback.
    Leave(false, [result] { ScreenManager::Instance()->PopUp("SvSFinishCombatScene", result); });
  };
  LeagueService::Instance().GetFinalResult(*this, leagueMO, show, [this] {
    OfferRetry(Text("msg_chua_lay_duoc_tong_ket"), &SvSCombatManager::LoadAndShowLeagueResult);
  });
}

void SvSCombatManager::OfferRetry(const std::string& text, void (SvSCombatManager::*again)()) {
  loadingWidget->SetActive(false);
  // The popup may be answered after this manager is gone, so it holds a Ref and checks it first.
  const auto answered = [self = Ref(this), again](bool yes) {
    if (!self) return;
    if (yes) (self.Get()->*again)();
    else self->Leave();
  };
  ScreenManager::Instance()->PopUp(
      "ConfirmPopupScene",
      ConfirmPopupSceneData{.msg = text, .callback = answered, .acceptTitle = Text("league_retry")});
}
