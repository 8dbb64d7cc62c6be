#include "features/activities/hub/state/KnifeAndSwordData.h"

#include "model/tables/BaseConfig.h"

int KnifeAndSwordData::MaxTurn() { return BaseConfig::Instance().knifeAndSwordMaxTurn; }

void KnifeAndSwordData::ParseData(const JsonNode& node) {
  total_fight_in_day = node["total_fight_in_day"].Int();
  nextTurn = node["turn_fight"].Int() == 0 ? Cooldown() : Cooldown::Of(node["time"].Int());
}
