// The matches of one league in their order, with the score so far. Opens with a shared LeagueMatchObject.

#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/chat/ChatService.h"
#include "features/league/BetPopupScene.h"
#include "features/league/LeagueWidgets.h"
#include "features/league/SvSMakeCombatController.h"
#include "ui/effects/Motion.h"
#include "ui/widgets/Countdown.h"

namespace {

// One match of the league. The row keeps the league and the match's id, not a pointer to the
// match, because the list can be read anew while the row is on the screen.
class CellSvsBet : public Component {
 public:
  void Bind(Binder& b) override {
    // Both handlers read the members when tapped, so a row that has been filled again acts on the
    // match it shows now.
    b.Handle("OnBetTapped", [this](Widget&) { BetPopupScene::Offer(league, matchId); });
    b.Handle("OnReplayTapped", [this](Widget&) { replay(matchId); });
  }

  void Layout(const LeagueService::League& shown, int index) {
    const LeagueCombatObject* match = shown->GetLeagueCombatObject(index);
    if (!match) return;  // the list has become shorter, and is about to be filled anew
    league = shown;
    matchId = match->matchID;
    // The index counts from 0 and the label from 1: index 0 is shown as match 1.
    numberLb->SetText(Text("league_match", index + 1));
    playerLeft->Layout(match->user2);
    playerRight->Layout(match->user1);
    beatObj->Show(*match);

    const bool isFinished = league->isFinished();
    // Once the league is finished each match counts as over, and its own status is no longer asked
    // for.
    const MatchStatus status = isFinished ? MatchStatus::Over : league->GetStatusMatch(matchId);
    const bool isToCome = status == MatchStatus::ToCome, takesBets = isToCome && match->allowBet;
    // Matches that are over get "row_read" only while the league still runs; in a finished league
    // the rows are all plain.
    ground->SetSprite(status == MatchStatus::Live ? "row_selected" : isToCome || isFinished ? "row" : "row_read");
    live->SetActive(status == MatchStatus::Live);
    overLb->SetActive(status == MatchStatus::Over);
    timeLb->GetObject().SetActive(isToCome);
    timeLb->Until(league->GetTimeMatch(index));
    // The hint shows only while bets are taken and none has been placed. With a coinBet of 500 the
    // hint goes, and the button turns grey and reads "league_has_bet".
    labelBeat->SetActive(takesBets && match->coinBet < 1);
    betBtn->GetObject().SetActive(takesBets);
    betBtn->SetStyle(match->coinBet > 0 ? "small_grey" : "small_green");
    betBtn->SetText(Text(match->coinBet > 0 ? "league_has_bet" : "league_bet"));
    rePlayBtn->SetActive(isFinished);
    // Shown only when neither the bet button nor the replay button is, as for a live match in a
    // league that still runs.
    versus->SetActive(!takesBets && !isFinished);
  }

  // Set by the scene each time it fills the row; a tap on replay calls it with the row's match.
  std::function<void(int matchId)> replay;

 private:
  LeagueService::League league;
  int matchId = 0;
  Bound<Image> ground{"ground"};
  Bound<PlayerSvs> playerLeft{"playerLeft"}, playerRight{"playerRight"};
  Bound<Label> numberLb{"numberLb"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<BetMark> beatObj{"beatObj"};
  Bound<Button> betBtn{"betBtn"};
  Bound<Object> live{"live"}, overLb{"overLb"}, versus{"versus"}, labelBeat{"labelBeat"}, rePlayBtn{"rePlayBtn"};
};

// Shows the matches of leagueMO. New data comes in through the watch on the service and ends in
// Layout, which also starts the countdown that calls OnNextMatch. A replay goes through the loader
// in two steps, first the match's data and then its resources, before the combat screen opens.
class ListSvSBetScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 private:
  void GetData();
  void Layout();
  void ShowScore();
  void OnNextMatch();
  void OnReplayBtnClicked(int matchId);
  void OnPlayBtnClicked();
  void OnResultBtnClicked();
  void OnQuyTacTapped() { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tacdat_cuoc_lien_dau")); }

  // Starts as an empty league and is replaced only by one that isn't null, so the methods can use
  // it without a check.
  LeagueService::League leagueMO = std::make_shared<LeagueMatchObject>();
  // What ShowLoading returned, kept so that HideLoading can close the same one.
  int loading = 0;
  Ref<SvSMakeCombatController> loader;
  Bound<RecycleList> wrapper{"wrapper"};
  Bound<ServerFlag> flag1{"flag1"}, flag2{"flag2"};
  Bound<Label> titleLb{"titleLb"}, scoreLb{"scoreLb"};
  Bound<Countdown> nextLb{"nextLb"};
  Bound<Object> playBtn{"playBtn"}, resultBtn{"resultBtn"};
};

void ListSvSBetScene::Bind(Binder& b) {
  b.Click("OnPlayBtnClicked", &ListSvSBetScene::OnPlayBtnClicked)
      .Click("OnResultBtnClicked", &ListSvSBetScene::OnResultBtnClicked)
      .Click("OnQuyTacTapped", &ListSvSBetScene::OnQuyTacTapped);
}

void ListSvSBetScene::OnSet(const ScreenData& data) {
  const auto league = data.ValueOf<LeagueService::League>();
  if (!league) return;
  leagueMO = league;
  loader = &GetObject().Add<SvSMakeCombatController>();
  titleLb->SetText(league->combatServerObject.title);
  Watch(*this, LeagueService::Instance().changed, [this] { Layout(); });
  // Flags and score are drawn now, since the matches may still have to be read.
  ShowScore();
  // Matches already in the shared league are used as they are, unless there are none or a winner
  // is still missing.
  if (league->listLeagueCombat.empty() || league->LacksAWinner()) GetData();
  else Layout();
}

// The live screen notes the winners that it has shown.
void ListSvSBetScene::OnFocus(bool isFocus) {
  // With no rows yet there is nothing to bring up to date.
  if (isFocus && wrapper->Count() > 0) Layout();
}

// Only a refusal is handled here. Result 0 offers another try. Other results are final: the list
// is emptied, and a text is chosen by number, so a result of 7 without its own text shows that of
// "svs_get_list_4".
void ListSvSBetScene::GetData() {
  const auto refused = [this](int result) {
    if (result == 0) return RetryOrLeave(*this, [this] { GetData(); });
    const std::string key = fmt::format("svs_get_list_{}", result);
    // The league is shared, so whoever else holds it sees the empty list too. It is cleared before
    // Layout, which then stops the countdown and hides the result button.
    leagueMO->listLeagueCombat.clear();
    Layout();
    ShowNoticePopup(Text(TextTable::Has(key) ? key : "svs_get_list_4"));
  };
  LeagueService::Instance().GetMatches(leagueMO, IfAlive(this, refused));
}

void ListSvSBetScene::Layout() {
  const int count = static_cast<int>(leagueMO->listLeagueCombat.size());
  // A negative value is read below as a league whose first match hasn't begun.
  const int current = leagueMO->GetCurrentMatchIndexNonZero();
  // The row count must be read before Fill changes it.
  const bool isFirst = wrapper->Count() == 0, isFinished = leagueMO->isFinished();
  wrapper->Fill(count, [this](Object& row, int index) {
    row.Get<CellSvsBet>()->replay = [this](int matchId) { OnReplayBtnClicked(matchId); };
    row.Get<CellSvsBet>()->Layout(leagueMO, index);
  });
  // Only the first filling scrolls, so later ones leave the list where the player has moved it.
  // One earlier match stays in view: current 3 scrolls to index 2, while 0 and -1 both scroll to
  // 0.
  if (isFirst && !isFinished) wrapper->ScrollToIndex(std::max(0, current - 1));
  ShowScore();
  playBtn->SetActive(!isFinished);
  resultBtn->SetActive(isFinished && count > 0);
  SetShining(*playBtn, current >= 0);
  // With 10 matches, current -1 gives "league_begins_in", 4 gives "league_next_in" and 9 gives
  // "league_ends_in". In that last case GetTimeMatch below is asked for index 10, one past the
  // last match.
  nextLb->SetSentence(Text(current < 0           ? "league_begins_in"
                           : current + 1 < count ? "league_next_in"
                                                 : "league_ends_in"));
  if (count == 0) nextLb->Stop();
  else nextLb->Until(isFinished ? 0 : leagueMO->GetTimeMatch(current + 1), [this] { OnNextMatch(); });
}

// The score isn't stored but counted from the decided matches. A teamWin of 1 credits user1's
// server, anything else user2's. The ids are turned into text because the event holds its servers
// as strings.
void ListSvSBetScene::ShowScore() {
  const CombatServerObject& event = leagueMO->combatServerObject;
  const auto winsOf = [&](const std::string& server) {
    return std::ranges::count_if(leagueMO->listLeagueCombat, [&](const LeagueCombatObject& match) {
      return match.IsDecided() && std::to_string((match.teamWin == 1 ? match.user1 : match.user2).serverID) == server;
    });
  };
  flag1->Show(event.s1, event.s2, event.serverWin);
  flag2->Show(event.s2, event.s1, event.serverWin);
  scoreLb->SetText(fmt::format("{} : {}", winsOf(event.s2), winsOf(event.s1)));
}

// The server's clock may be a moment behind, so the winner is asked for a little later.
void ListSvSBetScene::OnNextMatch() {
  constexpr float kGrace = 1.5f;
  // Drawing first moves the countdown on to the following match without waiting for the winner.
  Layout();
  AfterReal(kGrace, [this] {
    // Asked only if a winner is still missing. No handler for a refusal is passed, so this reading
    // raises no notice here.
    if (leagueMO->LacksAWinner()) LeagueService::Instance().GetMatches(leagueMO);
  });
}

// Looks the match up again by its id, and ignores the tap if it is no longer in the list. Both
// callbacks are set before LoadData, which starts the chain.
void ListSvSBetScene::OnReplayBtnClicked(int matchId) {
  const LeagueCombatObject* match = leagueMO->Find(matchId);
  if (!match) return;
  loader->needLoadBackground = true;
  loader->Callback = [this](bool success, float wait) {
    // The loader's own explanation is added on a second line only when it gives no time to wait.
    if (!success)
      return ShowAlertPopup("", Text("msg_ko_lay_duoc_thong_tin_tran") + (wait > 0 ? "" : "\n" + loader->problem));
    loading = ScreenManager::Instance()->ShowLoading(this);
    loader->LoadResourceForMatch();
  };
  loader->OnResourceLoaded = [this] {
    ScreenManager::Instance()->HideLoading(loading);
    // The type is set before the match is handed over, so the combat screen opens with it in
    // place.
    loader->match->combatType = PKCombatType::Replay;
    RecModel::Instance().SetMatch(loader->match);
    ScreenManager::Instance()->AddScreen("PKCombatScene");
  };
  loader->LoadData(leagueMO->combatServerObject.keyEvent, *match);
}

// The live screen opens only after the league's chat room has been joined; otherwise the player
// stays here.
void ListSvSBetScene::OnPlayBtnClicked() {
  const auto joined = [this](bool isJoined) {
    if (isJoined) ScreenManager::Instance()->AddScreen("SvSCombatScene", leagueMO);
  };
  ChatService::Instance().JoinLeagueRoom(leagueMO->combatServerObject.keyEvent, IfAlive(this, joined));
}

// The result is fetched at each tap and passed to the popup as its data; a failure shows only a
// notice.
void ListSvSBetScene::OnResultBtnClicked() {
  LeagueService::Instance().GetFinalResult(
      *this, leagueMO,
      [](const LeagueResultObject& result) { ScreenManager::Instance()->PopUp("SvSFinishCombatScene", result); },
      [] { ShowNoticePopup(Text("msg_da_xay_ra_loi_thu_lai")); });
}

}  // namespace

REGISTER_LAYOUT(CellSvsBet);
REGISTER_LAYOUT(ListSvSBetScene);
