#include "features/pvp/arena/ArenaService.h"

#include "net/Ask.h"

void ArenaService::UpdateData(std::function<void(bool)> done) {
  pkRankList.clear();
  const auto read = [this](const JsonNode& reply) {
    const JsonNode& standing = reply["userpk"];
    myrank = standing["rank_pk"].Int();
    fame_point = standing["userfame"]["fame_point"].Int();
    fame_point_by_hours = standing["userfame"]["fame_point_by_hours"].Int();
    pkRankList = ParseList<PKRankItem>(standing["collection_enemy"]);
  };
  Fetch(this, "area.pagePKHandler.getPK", {}, read, std::move(done));
}

void ArenaService::UpdateTop(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) { rankList = ParseList<PKRankItem>(reply["top_rank"]); };
  Fetch(this, "area.pagePKHandler.getTop", {}, read, std::move(done));
}
