#pragma once
// Between two matches of the league: who meets next, when, and the player's bet on it.

#include <functional>

#include "engine/scene/Bound.h"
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
    Bound<Pedestal> captain;
    Bound<PlayerSvs> card;
  };
  void ShowBet();

  LeagueService::League league;
  int matchId = 0;
  Side left{.captain{"leftCaptain"}, .card{"playerLeft"}};
  Side right{.captain{"rightCaptain"}, .card{"playerRight"}};
  Bound<Countdown> countDownLb{"countDownLb"};
  Bound<Object> betBtn{"betBtn"};
  Bound<BetMark> betMark{"betMark"};
};
