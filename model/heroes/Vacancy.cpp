/*
 * Tells which places of the team are open but empty, and which screen helps to fill one.
 * `FirstVacantPlace` tries the places from 0 upwards and relies on `IsPlaceVacant`, which compares
 * the user's level with the rule of the place.
 */
#include "model/heroes/Vacancy.h"

#include <algorithm>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"

namespace {

constexpr int kPlaces = 5;

}  // namespace

bool IsPlaceVacant(int place) {
  const BaseUser& user = BaseUser::Instance();
  // A place without a rule is never vacant.
  const ConfigTeamSlot* rule = BaseConfig::Instance().TSlotConfigAtIndex(place);
  return rule && user.level >= rule->level &&
         !std::dynamic_pointer_cast<BaseCharacter>(user.myteam.GetItemAtIndex(place));
}

std::optional<int> FirstVacantPlace() {
  for (int place = 0; place < kPlaces; ++place) {
    if (IsPlaceVacant(place)) return place;
  }
  return std::nullopt;
}

const char* WayToFillPlace() {
  // A bench with nothing but experience cards counts as empty and leads to recruiting.
  const auto canFight = [](const ItemPtr& hero) { return hero && hero->ItemIDInt() != kExpCardId; };
  return std::ranges::any_of(BaseUser::Instance().characterUnUse.items, canFight) ? "TeamScene" : "RecruitScene";
}
