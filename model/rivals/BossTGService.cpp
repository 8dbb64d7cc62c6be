#include "model/rivals/BossTGService.h"

#include "core/TimeManager.h"
#include "engine/JsonNode.h"

void BossTGService::EndAttack(const JsonNode& reply) {
  bossInfo.point = reply["user_boss_point"].Int(bossInfo.point);
  ScheduleForNextMatch(bossInfo.second_between_turn);
  attackEnded();
}

void BossTGService::ScheduleForNextMatch(int nextTime) {
  bossInfo.timeForNextMatch = std::max(nextTime, 0);
  if (nextTime <= 0) return;
  TimeManager::Instance().InvokeMethod([this] { ScheduleForNextMatch(bossInfo.timeForNextMatch - 1); }, 1,
                                       "CountDownForAttackBoss", this);
}
