#pragma once
// The leagues that the server has announced, their matches, and the player's bets. A league is shared with the screens
// that show it, and stays the same object when it is read anew.

#include <functional>
#include <memory>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/league/LeagueMatchObject.h"

class Component;

struct LeagueBet {
  int matchId = 0;
  int beatValue = 0;                    // gold
  int beatPlayer = 0, serverWinId = 0;  // the fighter
};

class LeagueService : public PerPlayer<LeagueService> {
 public:
  using League = std::shared_ptr<LeagueMatchObject>;
  LeagueService();

  // With `done` the loading overlay is shown, and the caller tells the player of a failure.
  void GetListLeageSVS(std::function<void(bool isRead)> done = {});
  bool NeedsReading() const;  // Also when a league has ended whose winner isn't known.
  // Home's lamp is lit while a league takes bets on which the player has neither bet nor looked.
  void TellHome();
  void NoteSeen();  // Call it when the player looks at the leagues.

  // `refused` gets the server's "get_list", or 0 after a failure. Without it the matches come in the background.
  void GetMatches(const League& league, std::function<void(int result)> refused = {});
  void MakeBetLeagueCombat(const League& league, const LeagueBet& bet);  // Tells the player of a refusal.
  void GetFinalResult(const Component& asker, const League& league, std::function<void(const LeagueResultObject&)> done,
                      std::function<void()> failed);
  void OnLeague();  // the server says that the leagues have changed

  std::vector<League> cacheListLeagueMatchObject;
  Signal<> changed;  // the leagues, or the matches of one

 private:
  void ReadLeagues(const JsonNode& list);

  bool isStale = false;
};
