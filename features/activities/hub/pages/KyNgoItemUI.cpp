/*
 * Fills one gift cell with its item, its used mark and, for hero pieces, the icon of that hero's
 * nature.
 */
#include "features/activities/hub/pages/KyNgoItemUI.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "features/activities/hub/state/KyNgoCollectionModel.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/DataManager.h"
#include "ui/cells/GiftCells.h"

REGISTER_LAYOUT(KyNgoItemUI);

void KyNgoItemUI::SetContent(const KyNgoItem& data) {
  ImageGiftItem->SetItem(data.gift);
  CheckUses->SetActive(data.isCheckUses);
  const bool isPiece = data.gift.type == GiftItemType::HeroPiece;
  // Other gifts, and pieces whose hero is not found, give null and so an empty sprite name.
  const BaseCharacter* hero = isPiece ? DataManager::Instance().GetCharacterById(data.gift.itemId) : nullptr;
  sNature->SetSprite(hero ? GetNatureIcon(hero->nature) : "");
}
