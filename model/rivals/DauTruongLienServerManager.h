#pragma once
// The season of the arena across servers, and the player's standing in it. Times are those of ServerTime::NowMs.

#include <functional>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"
#include "model/rivals/GiftLeagueItem.h"
#include "model/rivals/PKRankItem.h"

class DauTruongLienServerManager : public PerPlayer<DauTruongLienServerManager> {
 public:
  enum class Phase { NoSeason, Over, Soon, Unregistered, Registered };

  DauTruongLienServerManager();

  // Asks up to three times; `times` are the attempts made so far. While the operator has switched this arena off,
  // nothing is asked and `callback` isn't called.
  void UpdateData(int times, std::function<void(bool isRead)> callback);
  std::function<void()> readAgain;  // what was read before, in the background; `changed` tells when it has come
  Phase GetPhase() const;
  bool IsResting() const;
  // Players of two servers may have the same uid, so here a player is known by the rank.
  bool IsOwn(int rank) const { return rank > 0 && rank == myrank; }

  std::vector<PKRankItem> pkRankList;  // the opponents
  int myrank = 0;                      // below 1: not registered
  int arenaPoint = 0;                  // as the arena's screens last loaded it: a fight leaves it alone
  int freeTurns = 0;
  int buyTurnCost = 0;  // gold

  bool dauTruongAvailable = false;         // there is a season; without one, the rest is that of the last
  std::string condition;                   // its rules
  std::vector<GiftLeagueItem> giftForTop;  // what each rank is given at the end
  GiftItem requiredItem;                   // the price of registering
  int64_t nextMatchTime = 0;
  int64_t startTime = 0, endTime = 0, registerStartTime = 0, registerEndTime = 0, rewardTime = 0;
  int winPoint = 0, losePoint = 0;
  Signal<> changed;  // the season was read in the background, as at each full hour, or has ended

 private:
  void ParseData(const JsonNode& reply);
};
