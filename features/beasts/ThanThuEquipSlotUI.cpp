#include "features/beasts/ThanThuEquipSlotUI.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(ThanThuEquipSlotUI);

void ThanThuEquipSlotUI::Bind(Binder& b) {
  b.Handle("Press", [this](Widget&) {
    if (const auto callback = onClickCallback) callback();  // a copy: the press may fill this cell anew
  });
}

void ThanThuEquipSlotUI::SetContent(const JsonNode& record) {
  constexpr int kLegend = 6;  // the quality of them all
  equipTex->GetObject().SetActive(!record.IsNone());
  starGrid->GetObject().SetActive(!record.IsNone());
  if (!record) return;
  TextureManager::Instance().ShowGodPetEquip(*equipTex, record["godpet_equip_id"].Int());
  equipTex->ground = EquipBackground(kLegend);
  equipTex->quality = EquipColor(kLegend);
  starGrid->SetStar(record["star"].Count(), record["max_star"].Count());
}

void ThanThuEquipSlotUI::SetSelected(bool selected) { highlight->SetActive(selected); }
void ThanThuEquipSlotUI::SetNoticeEnabled(bool show) { notice->SetActive(show); }
