/*
 * Sets a treasure place's widgets and its refusal text from the hero's stars and the stars
 * required, and passes clicks on to its owner.
 */
#include "features/heroes/detail/AccessPieceItem.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/items/AccessoryItem.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"

REGISTER_LAYOUT(AccessPieceItem);

void AccessPieceItem::Bind(Binder& b) {
  // The click is passed on even when there is a refusal, so the owner has to check that first. It
  // must also set the callback before a click can come.
  b.Handle("OnPieceClick", [this](Widget&) { pressed(); });
}

void AccessPieceItem::SetOffered(bool hasSpare) { canWear->SetActive(hasSpare); }

void AccessPieceItem::SetData(const AccessoryItem* treasure, int heroStar, std::optional<int> requiredStar) {
  const bool isOpen = requiredStar && heroStar >= *requiredStar;
  // With 3 stars where 5 are required, the text is the one about stars; without a requirement, it
  // is the one for a place that never opens.
  refusal = isOpen ? nullptr : requiredStar ? "msg_chua_du_sao_mo_o" : "msg_nv_ko_the_mo_o_nay";
  lockedObject->SetActive(!requiredStar);
  StarRequirement->SetActive(requiredStar && !isOpen);
  levelOpened->SetText(Text("ui_so_sao_mo", requiredStar.value_or(0)));
  baovatLabel->SetActive(isOpen && !treasure);
  pieceImage->GetObject().SetActive(isOpen && treasure);
  if (!treasure) return;
  TextureManager::Instance().ShowItemImage(*pieceImage, treasure);
  pieceImage->quality = treasure->accessoryColor();
  levelTxt->SetText(fmt::format("Lv.{}", treasure->level));
}
