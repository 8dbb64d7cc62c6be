/*
 * Draws a piece or an empty place, and every call sets all the switches anew, so a slot can be
 * reused for another piece.
 */
#include "features/equipment/widgets/EquipSlotUI.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"
#include "features/equipment/widgets/Materials.h"
#include "model/items/EquipItem.h"
#include "model/tables/BaseConfig.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(EquipSlotUI);

void EquipSlotUI::OnCreate() {
  // The pulse is started once, and later calls only hide or tint the sprite.
  FadeTo(amuletEffectSprite->GetObject(), 0.45f, 0.9f).By(Ease::InOutSine).BackAndForth();
}

void EquipSlotUI::SetContent(const EquipItem* item) {
  const bool hasStars = item && item->IsLegend() && BaseConfig::Instance().configFeatureGame.upstarLegendItem != 0;
  sDefault->SetActive(!item);
  frame->GetObject().SetActive(item);
  starGrid->GetObject().SetActive(hasStars);
  ShowAmuletAnimation(item ? item->amulet.get() : nullptr);
  lLevel->SetText(item && CanBeEnhanced(*item) ? fmt::format("+{}", item->level) : "");
  // Everything above accepts a null item and clears what an earlier piece left. Everything below
  // reads the piece.
  if (!item) return;
  TextureManager::Instance().ShowItemImage(*frame, item);
  frame->ground = EquipBackground(item->color);
  frame->quality = item->equipColor();
  // The stars need a legend and the feature switched on, otherwise the hidden grid is left alone.
  if (!hasStars) return;
  starGrid->SetStar(item->star, item->maxStar());
}

void EquipSlotUI::ShowAmuletAnimation(const AmuletItem* amulet) {
  amuletEffectSprite->GetObject().SetActive(amulet);
  if (amulet) amuletEffectSprite->color = Mix(amulet->amuletColor(), Color(), 0.25f);
}
