/*
 * Shows the pieces that a hero's next step costs, and where to win them.
 */
#include "features/heroes/detail/CharDetailSimple.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Growth.h"
#include "ui/growth/Costs.h"

REGISTER_LAYOUT(CharDetailSimple);

void CharDetailSimple::SetData(const BaseCharacter& hero) {
  const auto aboard = BagService::HeroToRaise(hero.charID);
  // The player's own hero, if there is one, sets the price instead of the template. For such a
  // hero a price of 0 means that all stars are reached.
  const GiftItem price{GiftItemType::HeroPiece, hero.charID, PiecesFor(aboard ? *aboard : hero)};
  const bool hasAllStars = aboard && price.number == 0;
  pieces->GetObject().SetActive(!hasAllStars);
  if (hasAllStars) return whereLb->SetText(Text("ui_msg_tang_cap_sao_thuyen_vien"));
  pieces->Show(price);
  whereLb->SetText(Text(aboard ? "crew_aboard" : "piece_info", hero.name) + "\n" + WhereToGet(price));
}
