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
    int64_t endTime = 0;            // When its day or week ends, by ServerTime::NowMs.
    std::optional<int64_t> readAt;  // None when the ranking has to be read anew.
  };

  PirateService();

  void UpdateData(Done done);
  void RefreshData(Done done);  // Asks for other targets.
  // A ranking that was read less than `timeDelay` seconds ago isn't read again, unless its day or week has ended.
  void UpdateTopDay(Done done);
  void UpdateTopWeek(Done done);
  void GetTeamInfo(int uid, std::function<void(const PKRankItem&)> done);  // The team has no heroes after a failure.

  void Rob(const PirateHeroDetailData& target);

  static constexpr int timeDelay = 30;
  PirateModel pirate;
  Ranking topDay, topWeek;
  bool needReload = true;  // The targets and turns are out of date.
  Signal<> changed;        // They were read in the background, as at each full hour.

 private:
  void ReadTargets(const JsonNode& reply);
  void Outdate();
  void UpdateTop(Ranking& ranking, std::string_view route, Done done);

  std::function<void()> readAgain;  // the targets, if they were read before
};
