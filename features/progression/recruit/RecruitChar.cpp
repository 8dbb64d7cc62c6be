/*
 * Presents a hero in two steps. SetData fills in everything but keeps the model dark and the
 * caption and speech hidden; Reveal then lights the model and brings both in. Reveal uses the
 * colour that SetData stored, so SetData has to come first.
 */
#include "features/progression/recruit/RecruitChar.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(RecruitChar);

void RecruitChar::SetData(const BaseCharacter& hero) {
  // Indexed directly by the hero's colour, which must lie between 0 and 6.
  constexpr std::string_view kPlates[] = {"", "", "tuongLam", "tuongTim", "tuongTim", "tuongCam", ""};  // by colour
  light = hero.bgColor();
  rays->color = aura->color = light;
  model->ShowHero(hero);
  model->SetShadowed(true);
  plate->SetSprite(kPlates[hero.color]);
  charName->SetText(hero.name);
  // The plainest have no plate, and their element stands beside the name.
  const bool hasPlate = !kPlates[hero.color].empty();
  // Without a plate the place depends on the printed name, so the text must be set before this. A
  // name 200 wide puts the icon at x -138.
  nature->GetObject().position = hasPlate ? Vec2{-196, 40} : Vec2{-charName->PrintedSize().x / 2 - 38, 5};
  starsGrid->SetStar(hero.star, hero.maxStar);
  nature->SetSprite(GetNatureIcon(hero.nature));
  role->SetText(hero.classTypeTitle() + " · " + hero.skillName);
  const std::string ownWords = fmt::format("recruit_words_{}", hero.charID);
  words->SetText(Text(TextTable::Has(ownWords) ? ownWords : "recruit_words"));
  caption->SetActive(false);
  speech->SetActive(false);
}

void RecruitChar::Reveal() {
  // An active caption means that the hero is already revealed, so a second call plays no effects
  // twice.
  if (caption->IsActive()) return;
  caption->SetActive(true);
  speech->SetActive(true);
  model->SetShadowed(false);
  model->Glow(light);
  Burst(*heart, light, 380);
  PopIn(*caption);
  PopIn(*speech, 0.3f);
}
