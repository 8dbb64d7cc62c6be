#pragma once
// Between two matches of the league: who meets next, when, and the player's bet on it.

#include <functional>

#include "engine/scene/Component.h"
#include "features/league/LeagueService.h"

class BetMark;
class Countdown;
class Pedestal;
class PlayerSvs;

class SvSWaitUI : public Component {
 public:
  void Bind(Binder& b) override;
  // `finished` runs once, when the seconds are over.
  void Show(const LeagueService::League& shown, const LeagueCombatObject& match, double seconds,
            std::function<void()> finished);

 private:
  struct Side {
    void Show(const UserCombatObject& user);
    Ref<Pedestal> captain;
    Ref<PlayerSvs> card;
  };
  void ShowBet();

  LeagueService::League league;
  int matchId = 0;
  Side left, right;
  Ref<Countdown> countDownLb;
  Ref<Object> betBtn;
  Ref<BetMark> betMark;
};
