/*
 * Decides whether a bond's members are all there, by looking at the player's two teams and at what
 * the hero wears. IsComplete asks IsPresent for each member, and IsPresent asks Stands for heroes.
 * An id that the tables don't know never counts.
 */
#include "model/heroes/Bonds.h"

#include "model/items/AccessoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"

bool Stands(int heroId) {
  const BaseUser& user = BaseUser::Instance();
  return user.myteam.GetItemWithId<BaseCharacter>(heroId) || user.supportteam.GetItemWithId<BaseCharacter>(heroId);
}

bool IsPresent(const BaseCharacter& hero, const RelationshipTeam& member) {
  const DataManager& tables = DataManager::Instance();
  if (member.teamType == RelationshipTeam::Hero)
    return tables.GetCharacterById(member.teamId) && Stands(hero.charID) && Stands(member.teamId);
  return member.teamType == RelationshipTeam::Treasure && tables.GetAccessoryById(member.teamId) &&
         AccessoryUtil::Instance().CharHaveAccessoryItem(hero, member.teamId);
}

bool IsComplete(const BaseCharacter& hero, const CharacterRelationship& bond) {
  // An empty teamList would pass as complete; ParseBonds drops such bonds beforehand.
  return std::ranges::all_of(bond.teamList, [&](const RelationshipTeam& member) { return IsPresent(hero, member); });
}
