#include "features/heroes/detail/CharDetailSimple.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "ui/growth/Costs.h"

REGISTER_LAYOUT(CharDetailSimple);

void CharDetailSimple::SetData(const BaseCharacter& hero) {
  const bool isAboard = BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(hero.charID) != nullptr;
  const GiftItem price{GiftItemType::HeroPiece, hero.charID, hero.requirePieces};
  pieces->Show(price);
  whereLb->SetText(Text(isAboard ? "crew_aboard" : "piece_info", hero.name) + "\n" + WhereToGet(price));
}
