#pragma once
// The ladder of the player's own server: the player's rank, the fame that it earns, the opponents, and the best
// players.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/rivals/PKRankItem.h"

class ArenaService : public PerPlayer<ArenaService> {
 public:
  ArenaService();
  void UpdateData(std::function<void(bool isRead)> done);
  void UpdateTop(std::function<void(bool isRead)> done);
  std::function<void()> readAgain;  // what was read before, in the background; `changed` tells when it has come

  int myrank = 0;  // It is 0 until it has been read.
  int fame_point = 0;
  int fame_point_by_hours = 0;
  std::vector<PKRankItem> pkRankList;  // The opponents. The player may be among them.
  std::vector<PKRankItem> rankList;    // The top of the ladder.
  Signal<> changed;                    // The ladder and the fame were read in the background, as at each full hour.

 private:
  void ReadStanding(const JsonNode& reply);
};
