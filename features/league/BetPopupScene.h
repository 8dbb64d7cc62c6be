#pragma once
// The choice of an amount and of a fighter. Opens with a LeagueCombatObject.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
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
  Bound<PlayerSvs> player_left{"player_left"}, player_right{"player_right"};
  Bound<Object> lightLeft{"lightLeft"}, lightRight{"lightRight"};
  Bound<Label> poolLeft{"poolLeft"}, poolRight{"poolRight"}, choiceLb{"choiceLb"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<RecycleList> amounts{"amounts"};
};
