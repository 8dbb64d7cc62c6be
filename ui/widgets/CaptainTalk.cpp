/*
 * Shows the hero at the captain's position once, at the start; if no BaseCharacter stands there,
 * the slot is left alone.
 */
#include "ui/widgets/CaptainTalk.h"

#include "engine/scene/Layout.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "ui/UIHeroSlot.h"

REGISTER_LAYOUT(CaptainTalk);

void CaptainTalk::OnStart() {
  const BaseUser& user = BaseUser::Instance();
  const auto hero = std::dynamic_pointer_cast<BaseCharacter>(user.myteam.GetItemAtIndex(user.captain_pos));
  if (hero) captain->ShowHero(hero->charID, hero->star, true);
}
