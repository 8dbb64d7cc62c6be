#pragma once
// The choice of an amount and of a fighter. Opens with a LeagueCombatObject.

#include "core/ScreenController.h"
#include "features/league/LeagueService.h"

class Label;
class PlayerSvs;
class RecycleList;

class BetPopupScene : public ScreenController {
 public:
  // Lets the player bet on that match and sends the bet, or says why that can't be.
  static void Offer(const LeagueService::League& league, int matchId);
  static void Withdraw();  // closes it, if it is open, because its match begins

  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnSelectBeatValue(bool onTheRight, size_t position);
  void OnOkTapped();

  LeagueCombatObject leagueCombatObject;
  LeagueBet bet;
  bool isAcceptBet = false;
  Ref<PlayerSvs> player_left, player_right;
  Ref<Object> lightLeft, lightRight;
  Ref<Label> poolLeft, poolRight, choiceLb;
  Ref<RecycleList> amounts;
};
