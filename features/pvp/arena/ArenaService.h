#pragma once
// The ladder of the player's own server: the rank, the fame that it earns, whom to challenge, and the best of all.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "model/rivals/PKRankItem.h"

class ArenaService : public PerPlayer<ArenaService> {
 public:
  void UpdateData(std::function<void(bool isRead)> done);
  void UpdateTop(std::function<void(bool isRead)> done);

  int myrank = 0;  // 0 until it has been read
  int fame_point = 0;
  int fame_point_by_hours = 0;
  std::vector<PKRankItem> pkRankList;  // the opponents, among whom the player may stand too
  std::vector<PKRankItem> rankList;    // the top of the ladder
};
