/*
 * Reads the arena's season and the player's standing with one request, in two ways: UpdateData for
 * a caller who waits for the outcome, and `readAgain`, which announces its news through `changed`.
 * Both end in ParseData, and GetPhase judges the fields it fills by the server's clock.
 */
#include "model/rivals/DauTruongLienServerManager.h"

#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "model/tables/BaseConfig.h"
#include "net/ReadEachHour.h"

namespace {
constexpr const char* kInfo = "arenaleague.arenaleagueHandler.getArenaLeagueInfo";
}

DauTruongLienServerManager::DauTruongLienServerManager() {
  // A new day brings free turns. The player shall not be asked to buy one because the game still has yesterday's count.
  const auto read = [this](const JsonNode& reply) {
    ParseData(reply);
    changed();
  };
  readAgain = ReadEachHour(
      this, kInfo, {}, [this] { return dauTruongAvailable; }, read);
}

void DauTruongLienServerManager::UpdateData(int times, std::function<void(bool)> callback) {
  constexpr int kRetries = 2;
  if (BaseConfig::Instance().configFeatureGame.arena == 0) return;
  Fetch(
      this, kInfo, {}, [this](const JsonNode& reply) { ParseData(reply); },
      [this, times, callback](bool isRead) {
        // Starting from 0, the attempts are 0, 1 and 2, and only the last outcome reaches
        // `callback`. Each attempt checks the operator's switch again.
        if (isRead || times >= kRetries) callback(isRead);
        else UpdateData(times + 1, callback);
      });
}

void DauTruongLienServerManager::ParseData(const JsonNode& reply) {
  const JsonNode &user = reply["user"], &season = reply["arena"];
  myrank = user["rank"].Int();
  arenaPoint = user["arena_point"].Int();
  freeTurns = user["free_turn"].Count();
  pkRankList = ParseList<PKRankItem>(reply["collection_users"]);
  // Must follow the parsing, which makes new rows; the flag lets PKRankItem::IsOwn compare ranks
  // instead of uids.
  for (PKRankItem& opponent : pkRankList) opponent.isLienServer = true;

  dauTruongAvailable = season.Size() > 0;
  if (!dauTruongAvailable) return;
  // The server sends seconds: 1.5 becomes 1500 ms.
  const auto time = [&](const char* key) { return static_cast<int64_t>(season[key].Double() * 1000); };
  startTime = time("start_date");
  endTime = time("end_date");
  registerStartTime = time("time_begin_join");
  registerEndTime = time("time_end_join");
  rewardTime = time("time_send_award");
  buyTurnCost = season["beat_cost"].Int();
  giftForTop = ParseList<GiftLeagueItem>(season["gift_for_top"]["lists"]);
  winPoint = season["win"].Int();
  losePoint = season["lose"].Int();
  condition = season["condition"].Text();
  requiredItem = {};
  requiredItem.ParseData(season["register_cost"]["lists"][0]["gifts"][0]);

  const auto left = static_cast<float>(endTime - ServerTime::NowMs()) / 1000;
  // GetPhase says Over only once `endTime` has passed, so the signal comes a tenth of a second
  // late; listeners called on the dot could still see a running season.
  if (left > 0) TimeManager::Instance().InvokeMethod([this] { changed(); }, left + 0.1f, "end of the season", this);
}

DauTruongLienServerManager::Phase DauTruongLienServerManager::GetPhase() const {
  const int64_t now = ServerTime::NowMs();
  // Comes first because the times below may be those of an earlier season.
  if (!dauTruongAvailable) return Phase::NoSeason;
  if (now > endTime) return Phase::Over;
  if (now < registerStartTime) return Phase::Soon;
  return myrank < 1 ? Phase::Unregistered : Phase::Registered;
}

bool DauTruongLienServerManager::IsResting() const { return ServerTime::NowMs() <= nextMatchTime; }
