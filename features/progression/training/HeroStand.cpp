/*
 * Fills the stand from one hero and lets the force count to its new value, so Show may be called
 * again after each change.
 */
#include "features/progression/training/HeroStand.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(HeroStand);

void HeroStand::Show(const BaseCharacter& hero) {
  model->ShowHero(hero);
  charName->SetText(hero.fullName());
  charName->color = Mix(hero.bgColor(), Color(), 0.3f);
  stars->SetStar(hero.star, hero.maxStar);
  // The level is captured by value because the text is made again while the number runs.
  CountTo(*force, hero.force,
          [level = hero.level](int shown) { return Text("training_force", level, Grouped(shown)); });
}
