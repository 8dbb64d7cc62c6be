#pragma once
// The choice of an amount and of a fighter. Opens with a LeagueCombatObject.

#include "core/ScreenController.h"
#include "features/league/LeagueService.h"

class Countdown;
class Label;
class PlayerSvs;
class RecycleList;

class BetPopupScene : public ScreenController {
 public:
  // Lets the player bet on that match and sends the bet, or says why that can't be.
  static void Offer(const LeagueService::League& league, int matchId);

  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Follow(const LeagueService::League& league, double begin);  // The choice ends when the match begins.
  void ShowStakes(const LeagueCombatObject& match);
  void OnSelectBeatValue(bool onTheRight, size_t position);
  void OnOkTapped();

  LeagueCombatObject leagueCombatObject;
  LeagueBet bet;
  bool isAcceptBet = false;
  Ref<PlayerSvs> player_left, player_right;
  Ref<Object> lightLeft, lightRight;
  Ref<Label> poolLeft, poolRight, choiceLb;
  Ref<Countdown> timeLb;
  Ref<RecycleList> amounts;
};
