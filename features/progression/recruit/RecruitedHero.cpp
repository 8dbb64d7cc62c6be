/*
 * Turns a result of a draw into a hero that can be shown, and sets colour 4 as the lowest that
 * counts as rare.
 */
#include "features/progression/recruit/RecruitedHero.h"

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"

const BaseCharacter* HeroOf(const IBaseItem& result) {
  // The caller does not own the pointer that comes back.
  if (const auto* hero = dynamic_cast<const BaseCharacter*>(&result)) return hero;
  const auto aboard = BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(result.ItemIDInt());
  return aboard ? aboard.get() : CharacterUtil::GetCharInfoWithID(result.ItemIDInt());
}

bool IsRare(const BaseCharacter& hero) { return hero.color >= 4; }
