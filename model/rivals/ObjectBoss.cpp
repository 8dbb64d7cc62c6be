#include "model/rivals/ObjectBoss.h"

#include "model/player/BaseUser.h"

void ObjectBoss::UpdateFightUser(int dame) {
  const BaseUser& user = BaseUser::Instance();
  const int uid = JsonNode(user.uid).Int();
  const auto known = std::ranges::find(listUserFight, uid, &UserFight::uid);
  if (known == listUserFight.end()) listUserFight.push_back({uid, user.name, dame});
  else known->dame += dame;
}
