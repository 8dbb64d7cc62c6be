/*
 * Asks with a text and price taken from the player's data, and on consent buys the places or leads
 * to the purchase of gold.
 */
#include "ui/growth/HeroRoom.h"

#include "core/Confirm.h"
#include "core/Notice.h"
#include "engine/text/TextTable.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"

void OfferHeroRoom(bool offersGold) {
  const int price = BaseUser::Instance().coin_require_next_bag_character;
  const bool isFull = CharacterUtil::Instance().isMaxCharacters();
  ConfirmPrice(
      &BaseUser::Instance(), Text(isFull ? "add_slot_to_get_more_character" : "crew_more_room", price),
      [] { return Price{.gold = BaseUser::Instance().coin_require_next_bag_character}; },
      [price, offersGold] {
        // Without `offersGold` the purchase is called even when the gold falls short.
        if (offersGold && BaseUser::Instance().coin < price) return NapVangConfirm(price);
        CharacterUtil::BuySlotCharacter();
      });
}
