/*
 * Stores the new level and exp in BaseUser before announcing either, so listeners read current
 * values; levelGained stays silent unless the level really rises.
 */
#include "combat/screens/BattleNews.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "model/player/BaseUser.h"

void BattleNews::RaisePlayer(int level, int exp) {
  BaseUser& user = BaseUser::Instance();
  const int before = std::exchange(user.level, level);
  user.current_exp = exp;
  if (level > before) {
    levelGained(before, level);
    NotificationCenter::PostNotification(nullptr, NT::ON_USER_LEVELUP);
  }
  NotificationCenter::PostNotification(this, NT::UPDATE_USERINFO);
}
