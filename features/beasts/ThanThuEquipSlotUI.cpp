/*
 * Draws one equipment cell: picture, frame and stars for an item, or the bare place when
 * SetContent gets null. Highlight and notice are switched separately by the owner, so SetContent
 * leaves both as they were.
 */
#include "features/beasts/ThanThuEquipSlotUI.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "model/player/GodPet.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(ThanThuEquipSlotUI);

void ThanThuEquipSlotUI::Bind(Binder& b) {
  b.Handle("Press", [this](Widget&) {
    if (const auto callback = onClickCallback) callback();  // a copy: the press may fill this cell anew
  });
}

void ThanThuEquipSlotUI::SetContent(const GodPetEquip* equip) {
  constexpr int kLegend = 6;  // the quality of them all
  equipTex->GetObject().SetActive(equip != nullptr);
  starGrid->GetObject().SetActive(equip != nullptr);
  // An emptied slot keeps its last picture and stars, merely hidden, until the next item
  // overwrites them.
  if (!equip) return;
  TextureManager::Instance().ShowGodPetEquip(*equipTex, equip->godpet_equip_id);
  equipTex->ground = EquipBackground(kLegend);
  equipTex->quality = EquipColor(kLegend);
  starGrid->SetStar(equip->star, equip->max_star);
}

void ThanThuEquipSlotUI::SetSelected(bool selected) { highlight->SetActive(selected); }
void ThanThuEquipSlotUI::SetNoticeEnabled(bool show) { notice->SetActive(show); }
