/*
 * Reads the day's fights and the wait between them, where a `turn_fight` of 0 gives a default
 * Cooldown, which is already over.
 */
#include "features/activities/hub/state/KnifeAndSwordData.h"

#include "model/tables/BaseConfig.h"

int KnifeAndSwordData::MaxTurn() { return BaseConfig::Instance().knifeAndSwordMaxTurn; }

void KnifeAndSwordData::ParseData(const JsonNode& node) {
  total_fight_in_day = node["total_fight_in_day"].Count();
  nextTurn = node["turn_fight"].Count() == 0 ? Cooldown() : Cooldown::Of(node["time"].Int());
}
