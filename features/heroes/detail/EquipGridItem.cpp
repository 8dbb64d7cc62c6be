/*
 * Draws one place for equipment, either with a piece or as an empty outline. What is visible is
 * settled before the early return, so the image and light of an earlier piece don't stay on an
 * emptied place.
 */
#include "features/heroes/detail/EquipGridItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/items/EquipItem.h"
#include "model/tables/BaseConfig.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(EquipGridItem);

void EquipGridItem::SetOffered(bool hasSpare) { notifyObj->SetActive(hasSpare); }

void EquipGridItem::SetData(const EquipItem* item) {
  hiddenObject->SetActive(!item);
  equipImage->GetObject().SetActive(item);
  lightBox->GetObject().SetActive(item && item->amulet);
  if (!item) return;
  if (item->amulet) lightBox->color = item->amulet->amuletColor();
  TextureManager::Instance().ShowItemImage(*equipImage, item);
  // Without an amulet the glow has an alpha of 0 and can't be seen.
  equipImage->glow = item->amulet ? lightBox->color : Color{1, 1, 1, 0};
  equipImage->ground = EquipBackground(item->color);
  equipImage->quality = item->equipColor();
  level->SetText(item->level > 0 ? fmt::format("+{}", item->level) : "");
  // Stars need both a legendary piece and a config value other than 0.
  starGrid->GetObject().SetActive(item->IsLegend() && BaseConfig::Instance().configFeatureGame.upstarLegendItem != 0);
  if (item->IsLegend()) starGrid->SetStar(item->star, item->maxStar());
}
