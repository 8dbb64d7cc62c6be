/*
 * Fills the time before a match with its two fighters, a countdown and the player's bet. Show
 * stores the league and the match id, which the bet button and ShowBet read later. ShowBet runs at
 * the start, on each change the LeagueService announces and when the countdown ends, so button and
 * mark follow the league's current state.
 */
#include "features/league/SvSWaitUI.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "features/league/BetPopupScene.h"
#include "features/league/LeagueWidgets.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/Countdown.h"

REGISTER_LAYOUT(SvSWaitUI);

namespace {

// 125 seconds give 2 minutes and 5 seconds, 59 give seconds only, and from 0 on there are just
// dots.
std::string TimeToNextMatch(int seconds) {
  if (seconds >= 60) return Text("ui_tran_ke_tiep_phut_giay", seconds / 60, seconds % 60);
  return seconds > 0 ? Text("ui_tran_ke_tiep_giay", seconds) : "...";
}

}  // namespace

void SvSWaitUI::Bind(Binder& b) {
  b.Handle("OnBetBtnClicked", [this](Widget&) { BetPopupScene::Offer(league, matchId); });
}

void SvSWaitUI::Side::Show(const UserCombatObject& user) {
  card->Layout(user);
  // The first hero of the team stands for the whole side; without a team the pedestal is cleared
  // of the previous fighter.
  if (user.collectionTeam.empty()) captain->Clear();
  else captain->ShowHero(user.collectionTeam.front()->charID, user.collectionTeam.front()->star);
}

void SvSWaitUI::Show(const LeagueService::League& shown, const LeagueCombatObject& match, double seconds,
                     std::function<void()> finished) {
  league = shown;
  matchId = match.matchID;
  left.Show(match.user2);
  right.Show(match.user1);
  constexpr double kAtOnce = 0.01;  // a countdown to a moment that has passed would never end
  countDownLb->writer = TimeToNextMatch;
  // ShowBet comes first, so that the button is updated before `finished` moves on to the match.
  countDownLb->For(std::max(seconds, kAtOnce), [this, finished] {
    ShowBet();
    finished();
  });
  GetObject().SetActive(true);
  Watch(*this, LeagueService::Instance().changed, [this] { ShowBet(); });
  // This follows the start of the countdown, because the button is shown only while that is
  // running.
  ShowBet();
}

void SvSWaitUI::ShowBet() {
  // The match is looked up by id each time, and a league that no longer has it hides the button
  // and shows an empty mark.
  const LeagueCombatObject* match = league->Find(matchId);
  betBtn->SetActive(match && match->allowBet && match->coinBet == 0 && countDownLb->IsRunning());
  betMark->Show(match ? *match : LeagueCombatObject());
}
