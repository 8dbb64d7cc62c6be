/*
 * Shows a thing of the bag with picture, ground, quality colour, glow, name and count. SetData
 * sets all parts of the frame anew, since a cell is used for one thing after another.
 */
#include "ui/cells/BagGridItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "model/items/AmuletItem.h"
#include "model/items/EquipItem.h"
#include "resources/TextureManager.h"
#include "ui/DHelper.h"
#include "ui/cells/ItemFrame.h"

REGISTER_LAYOUT(BagGridItem);

BaseItem* BagGridItem::Item() const { return dynamic_cast<BaseItem*>(shown.get()); }

void BagGridItem::SetData(const ItemPtr& data) {
  if (!data) return;
  Hold(data);
  TextureManager::Instance().ShowItemImage(*avatar, data.get());
  const auto* equip = dynamic_cast<const EquipItem*>(data.get());
  avatar->ground = equip ? EquipBackground(equip->color) : "cell_ground";
  const int rarity = Item() ? Item()->color : 0;
  // Amulets have their own colours. Equipment is coloured by rarity even at 0, other things only
  // above 0; the rest get a fixed tone.
  avatar->quality = dynamic_cast<const AmuletItem*>(data.get()) ? AmuletColor(rarity)
                    : equip || rarity > 0                       ? EquipColor(rarity)
                                                                : Color::FromHex("8C8071");
  // Alpha 0 makes the glow invisible when there is no amulet.
  avatar->glow = equip && equip->amulet ? equip->amulet->amuletColor() : Color{1, 1, 1, 0};
}

std::string BagGridItem::NameText() const {
  const auto* equip = dynamic_cast<const EquipItem*>(shown.get());
  return equip && equip->level > 0 ? fmt::format("{} +{}", equip->name, equip->level) : GridItem::NameText();
}

void BagGridItem::EnableNumber(bool enable) {
  Switch(number, enable && shown, shown ? "x" + CountText(shown->quantity) : "");
  const bool isShort = Item() && Item()->type_items == ItemType::Gem && shown->quantity < GemItem::kGemsToCompose;
  // Red marks gems too few to compose; otherwise the colour is reset, so no red stays behind.
  number->color = isShort ? Color::FromHex("ff3333") : Color();
}
