/*
 * Keeps a guild boss up to date from full records, from pushes that name only some members, and
 * from the player's own fight. The damage meets in `listUserFight`, where Fighter finds or adds a
 * member's row. BeginFight has to come before the fight, so that UpdateFightUser can tell whether
 * the server has already counted it.
 */
#include "model/rivals/ObjectBoss.h"

#include "engine/Numbers.h"
#include "model/player/BaseUser.h"

void UserFight::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  team_name = data["team_name"].Text();
  dame = data["dame"].Int();
}

void ObjectBoss::ParseData(const JsonNode& data) {
  boss_id = data["boss_id"].Int();
  name = data["name"].Text();
  desc = data["desc"].Text();
  pos = data["pos"].Count();
  type_team = data["type_team"].Int();
  level_guild = data["level_guild"].Count();
  min_damage = data["min_damage"].Int();
  hp_boss = data["hp_boss"].Int();
  open = data["open"].Bool();
  listItems.clear();
  for (const JsonNode& drop : data["drop_items"].Items()) {
    listItems.push_back({.type = static_cast<GiftItemType>(drop["type"].Int()), .itemId = drop["id"].Int()});
  }
  listSkill.clear();
  for (const JsonNode& skill : data["boss_skills"].Items()) listSkill.push_back(skill["desc"].Text());
  listUserFight = ParseList<UserFight>(data["collection_user_fight"]);
}

void ObjectBoss::ReadWounds(const JsonNode& push) {
  // A push without hit points leaves the known ones as they are.
  hp_boss = push["hp_boss"].Int(hp_boss);
  for (const JsonNode& row : push["collection_user_fight"].Items()) Fighter(row["uid"].Int()).ParseData(row);
}

void ObjectBoss::UpdateFightUser(int dame) {
  // Emptied as it is read, so one start serves one fight. With 500 before and 120 dealt, an
  // unchanged 500 becomes 620; if the server has already told 620, nothing is added.
  const std::optional<int> before = std::exchange(dameBeforeFight, {});
  if (before && *before != OwnDame()) return;
  UserFight& own = Fighter(BaseUser::OwnUid());
  own.team_name = BaseUser::Instance().name;
  own.dame = AddClamped(own.dame, dame);
}

int ObjectBoss::OwnDame() const {
  const auto own = std::ranges::find(listUserFight, BaseUser::OwnUid(), &UserFight::uid);
  return own == listUserFight.end() ? 0 : own->dame;
}

std::vector<UserFight> ObjectBoss::BestFighters() const {
  std::vector<UserFight> best = listUserFight;
  // Sorts a copy, so the shared list keeps its order; members with equal damage stay in that
  // order.
  std::ranges::stable_sort(best, std::greater(), &UserFight::dame);
  return best;
}

// Adding a row may move the others, so don't hold the reference across another call.
UserFight& ObjectBoss::Fighter(int uid) {
  const auto known = std::ranges::find(listUserFight, uid, &UserFight::uid);
  return known != listUserFight.end() ? *known : listUserFight.emplace_back(UserFight{.uid = uid});
}
