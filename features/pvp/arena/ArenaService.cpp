/*
 * Reads the player's standing and the top list from the server into public fields. UpdateData and
 * the hourly reading share ReadStanding, but only the background one fires changed, while a caller
 * of UpdateData is told through done. The two lists are read apart, so UpdateTop leaves the
 * standing untouched.
 */
#include "features/pvp/arena/ArenaService.h"

#include "net/ReadEachHour.h"

namespace {
constexpr const char* kStanding = "area.pagePKHandler.getPK";
}

ArenaService::ArenaService() {
  const auto read = [this](const JsonNode& reply) {
    ReadStanding(reply);
    changed();
  };
  // The condition turns true once a rank has been read, since myrank starts at 0.
  readAgain = ReadEachHour(
      this, kStanding, {}, [this] { return myrank > 0; }, read);
}

void ArenaService::UpdateData(std::function<void(bool)> done) {
  Fetch(this, kStanding, {}, std::bind_front(&ArenaService::ReadStanding, this), std::move(done));
}

void ArenaService::ReadStanding(const JsonNode& reply) {
  const JsonNode& standing = reply["userpk"];
  myrank = standing["rank_pk"].Int();
  fame_point = standing["userfame"]["fame_point"].Int();
  fame_point_by_hours = standing["userfame"]["fame_point_by_hours"].Int();
  pkRankList = ParseList<PKRankItem>(standing["collection_enemy"]);
}

void ArenaService::UpdateTop(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) { rankList = ParseList<PKRankItem>(reply["top_rank"]); };
  Fetch(this, "area.pagePKHandler.getTop", {}, read, std::move(done));
}
