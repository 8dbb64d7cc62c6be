/*
 * Puts a fighter's hero into a figure and starts the looped or held pose that fits the outcome.
 * The hero comes first, since the puppet is asked of the figure afterwards and may be missing.
 */
#include "combat/screens/after/ResultPose.h"

#include "combat/rules/fighters/SlotItem.h"
#include "engine/drawing/Puppet.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/UIHeroSlot.h"

void ShowResultPose(UIHeroSlot& figure, const SlotItem& fighter, bool cheers) {
  const BaseCharacter& hero = *fighter.info;
  figure.ShowHero(hero.charID, hero.star, false, hero.isGodPet);
  if (Puppet* puppet = figure.GetPuppet()) puppet->Play(cheers ? "Win" : "Sit", true);
}
