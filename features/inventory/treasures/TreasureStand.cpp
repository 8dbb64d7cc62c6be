/*
 * Shows one treasure's picture with a halo in its accessoryColor. OnStart sets the picture
 * drifting 12 units up and down without end, whichever treasure Show puts there later.
 */
#include "features/inventory/treasures/TreasureStand.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Image.h"
#include "model/items/AccessoryItem.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(TreasureStand);

void TreasureStand::OnStart() { MoveBy(Jewel(), {0, 12}, 1.4f).By(Ease::InOutSine).BackAndForth(); }

void TreasureStand::Show(const AccessoryItem& treasure) {
  TextureManager::Instance().ShowAccessoryGridAvatar(*picture, treasure.accesID);
  halo->color = treasure.accessoryColor();
}

Object& TreasureStand::Jewel() const { return picture->GetObject(); }
