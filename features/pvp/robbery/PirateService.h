#pragma once
// Robbery: the targets, the rankings of day and week, and the way into a fight. Every rule is the server's.

#include <functional>
#include <optional>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/pvp/robbery/PirateModel.h"

struct PirateHeroDetailData;
struct PKRankItem;

class PirateService : public PerPlayer<PirateService> {
 public:
  using Done = std::function<void(bool isRead)>;

  struct Ranking {
    std::vector<PirateUser> users;
    int64_t endTime = 0;            // of its day or week, by ServerTime::NowMs
    std::optional<int64_t> readAt;  // none: it has to be read anew
  };

  PirateService();

  void UpdateData(Done done);
  void RefreshData(Done done);  // other targets
  // A ranking that was read within the last `timeDelay` seconds is there at once.
  void UpdateTopDay(Done done);
  void UpdateTopWeek(Done done);
  void GetTeamInfo(int uid, std::function<void(const PKRankItem&)> done);  // without heroes when it has failed

  // False when the bag or the hold has no room for loot; then the player has been offered more.
  static bool HasRoom();
  void Rob(const PirateHeroDetailData& target);

  static constexpr int timeDelay = 30;
  PirateModel pirate;
  Ranking topDay, topWeek;
  bool needReload = true;  // of the targets and turns
  Signal<> hourBegan;      // which may have been the first of a new day

 private:
  void ReadTargets(const JsonNode& reply);
  void UpdateTop(Ranking& ranking, std::string_view route, Done done);
};
