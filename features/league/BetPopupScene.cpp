/*
 * Lets the player bet on one of two fighters before their match begins. Offer checks that a bet is
 * possible, opens the popup and sends the bet when it closes. In between, OnSelectBeatValue keeps
 * the current choice in bet and redraws the rows, while Follow refreshes the stakes and closes the
 * popup when the match starts. Nothing is sent unless OnOkTapped has set isAcceptBet, so that flag
 * must be set before closing.
 */
#include "features/league/BetPopupScene.h"

#include "core/DisplayTables.h"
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
#include "features/league/LeagueWidgets.h"
#include "model/player/BaseUser.h"
#include "ui/growth/Costs.h"
#include "ui/widgets/Countdown.h"

namespace {

// An amount between a button for each fighter.
class CellBet : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("OnSelectBeatTeam", [this](Widget& side) {
      const auto call = callback;  // a copy, since it fills this row anew
      // The sender is compared by address with the right button, so a tap on the left one gives
      // false.
      call(&side == right.Get());
    });
  }

  void Layout(int amount, bool isLeftChosen, bool isRightChosen) {
    labelBeatValue->SetText(Grouped(amount));
    // An amount above the player's coins turns red but can still be chosen; OnOkTapped does the
    // refusing.
    labelBeatValue->color = Theme::GetColor(amount > BaseUser::Instance().coin ? "red_light" : "white");
    ground->SetSprite(isLeftChosen || isRightChosen ? "row_selected" : "row");
    for (const auto& [button, isChosen] : {std::pair(left, isLeftChosen), std::pair(right, isRightChosen)}) {
      button->SetStyle(isChosen ? "small_green" : "small_night");
      button->SetText(Text(isChosen ? "league_chosen" : "league_choose"));
    }
  }

  std::function<void(bool onTheRight)> callback;

 private:
  Bound<Label> labelBeatValue{"labelBeatValue"};
  Bound<Button> left{"Left"}, right{"Right"};
  Bound<Image> ground{"ground"};
};

// Empty while nobody has bet on the fighter, so no zero is shown.
std::string PoolOf(const UserCombatObject& fighter) {
  return fighter.totalCoin > 0 ? Text("league_pool", Grouped(fighter.totalCoin)) : "";
}

}  // namespace

REGISTER_LAYOUT(CellBet);
REGISTER_LAYOUT(BetPopupScene);

// Turns away, in this order, an unknown match without a word, a player below the league's level,
// and one who has already bet on this match.
void BetPopupScene::Offer(const LeagueService::League& league, int matchId) {
  const LeagueCombatObject* match = league->Find(matchId);
  const int level = league->combatServerObject.beatLevel;
  if (!match) return;
  if (BaseUser::Instance().level < level) return ShowNoticePopup(Text("bet_10", level));
  if (match->coinBet > 0) return ShowNoticePopup(Text("msg_ban_da_dat_cuoc"));
  // The pointer minus the start of the list is the match's index, which holds only because match
  // points into that same list: the third match gives 2.
  const auto opened = [league, begin = league->GetTimeMatch(match - league->listLeagueCombat.data())](
                          ScreenController& screen) { dynamic_cast<BetPopupScene&>(screen).Follow(league, begin); };
  const auto closed = [league](ScreenController& screen) {
    const auto& popup = dynamic_cast<BetPopupScene&>(screen);
    // Runs however the popup closes, so closing it without OK sends no bet.
    if (popup.isAcceptBet) LeagueService::Instance().MakeBetLeagueCombat(league, popup.bet);
  };
  ScreenManager::Instance()->PopUp("BetPopupScene", *match, InSession(opened), InSession(closed));
}

// What a right bet pays depends on the stakes, and others bet too.
void BetPopupScene::Follow(const LeagueService::League& league, double begin) {
  // Watches before asking for the matches, so that an answer is sure to be noticed. If the match
  // has left the list, the last stakes stay.
  Watch(*this, LeagueService::Instance().changed, [this, league] {
    if (const LeagueCombatObject* match = league->Find(leagueCombatObject.matchID)) ShowStakes(*match);
  });
  LeagueService::Instance().GetMatches(league);
  timeLb->Until(begin, [this] {
    // The flag isAcceptBet is still false here, so an unfinished choice isn't sent when the match
    // begins.
    OnCloseBtnTapped();
    ShowNoticePopup(Text("bet_3"));
  });
}

void BetPopupScene::Bind(Binder& b) { b.Click("OnOkTapped", &BetPopupScene::OnOkTapped); }

void BetPopupScene::OnSet(const ScreenData& data) {
  leagueCombatObject = data.ValueOf<LeagueCombatObject>();
  isAcceptBet = false;
  // The left side is user2 and the right side is user1; ShowStakes and OnSelectBeatValue must keep
  // to the same sides.
  player_left->Layout(leagueCombatObject.user2);
  player_right->Layout(leagueCombatObject.user1);
  ShowStakes(leagueCombatObject);
  // Starts with the first amount on the left fighter, so there is a valid choice from the start if
  // the match has amounts.
  OnSelectBeatValue(false, 0);
}

void BetPopupScene::ShowStakes(const LeagueCombatObject& match) {
  poolLeft->SetText(PoolOf(match.user2));
  poolRight->SetText(PoolOf(match.user1));
}

void BetPopupScene::OnSelectBeatValue(bool onTheRight, size_t position) {
  const std::vector<int>& values = leagueCombatObject.listBeatValue;
  const UserCombatObject& fighter = onTheRight ? leagueCombatObject.user1 : leagueCombatObject.user2;
  // With amounts 100 and 500, position 1 on the right bets 500 on user1. A position past the end,
  // as in an empty list, gives 0, which OnOkTapped refuses.
  bet = {leagueCombatObject.matchID, position < values.size() ? values[position] : 0, fighter.uid, fighter.serverID};
  lightLeft->SetActive(!onTheRight);
  lightRight->SetActive(onTheRight);
  choiceLb->SetText(bet.beatValue > 0 ? Text("league_bet_choice", Grouped(bet.beatValue), fighter.name) : "");
  amounts->Fill(static_cast<int>(values.size()), [this, values, onTheRight, position](Object& row, int number) {
    const auto index = static_cast<size_t>(number);
    auto& cell = *row.Get<CellBet>();
    cell.Layout(values[index], index == position && !onTheRight, index == position && onTheRight);
    // The row passes back its own index, so a tap picks side and amount together and fills all
    // rows again.
    cell.callback = [this, index](bool isRight) { OnSelectBeatValue(isRight, index); };
  });
}

void BetPopupScene::OnOkTapped() {
  if (bet.beatValue <= 0) return ShowNoticePopup(Text("league_no_amounts"));
  if (!CanPay({{.type = GiftItemType::Gold, .number = bet.beatValue}})) return;
  isAcceptBet = true;
  OnCloseBtnTapped();
}
