#pragma once
// Shows a day of the league as if it were live: the match of this moment, caught up to the present; between matches
// the wait for the next; at the end the day's result.

#include <memory>

#include "combat/managers/PKManager.h"
#include "engine/scene/Bound.h"
#include "features/league/LeagueMatchObject.h"

class SvSFinishMatchUI;
class SvSMakeCombatController;
class SvSWaitUI;

class SvSCombatManager : public PKManager {
 public:
  void Bind(Binder& b) override;
  void OnSet(std::shared_ptr<LeagueMatchObject> league) { leagueMO = std::move(league); }

 protected:
  void OnStart() override;
  void OnFrame(float seconds) override;
  void FinishAutoCombat() override;

 private:
  LeagueCombatObject& Current();
  void ShowWaitUI();
  void ShowWaitUIWithTime(double seconds);
  void LoadMatchDataPlay();
  void OnLoadNextMatch(bool success, float wait);
  void RestoreMatch();
  void ShowHeroControlMatch(const LeagueCombatObject& shown);
  void ShowTopWinSprite(bool isTeamLeft);
  void GoOn();
  void LoadAndShowLeagueResult();
  void OfferRetry(const std::string& text, void (SvSCombatManager::*again)());

  std::shared_ptr<LeagueMatchObject> leagueMO;
  int currentMatchIndex = 0;
  double lastFrame = 0, missed = 0;  // seconds of real time: the last frame's, and those that the match didn't play
  LeagueCombatObject noMatch;
  Ref<SvSMakeCombatController> loader;
  Bound<SvSWaitUI> waitUI{"waitUI"};
  Bound<SvSFinishMatchUI> finishMatchUI{"finishMatchUI"};
  Bound<Object> topWinSprite{"topWinSprite"}, leftVictors{"leftVictors"}, rightVictors{"rightVictors"};
  Bound<Object> loadingWidget{"loadingWidget"};
};
