/*
 * Shows the experience card's notice with its current, fixed and additional experience added up by
 * clamped sums, and leaves other heroes to the caller.
 */
#include "model/heroes/ExpCard.h"

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/HeroWorth.h"

bool ExplainIfExpCard(const BaseCharacter& hero) {
  if (hero.charID != kExpCardId) return false;
  ShowNoticePopup(Text("exp_info_character_scene", hero.name,
                       Grouped(AddClamped(hero.currentExp, AddClamped(hero.addExp, hero.additionalExp)))));
  return true;
}
