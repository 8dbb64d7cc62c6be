/*
 * Turns a reward into an icon: SetData draws the picture into the widget itself, then sets the
 * frame's tint and the mark for pieces. The tint comes from QualityColor, which picks the table by
 * the gift's type and asks the record found there for its colour. A lookup that finds nothing ends
 * in a default Color, so an unknown id gives a frame without tint instead of a failure.
 */
#include "ui/cells/RecruitGiftItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/LayoutBuilder.h"
#include "model/items/GemItem.h"
#include "model/items/GiftItem.h"
#include "model/items/OtherItem.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/ConfigThanThu.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"

namespace {

bool IsPiece(GiftItemType type) {
  return type == GiftItemType::HeroPiece || type == GiftItemType::AccessoryPiece || type == GiftItemType::GodPetPiece;
}

// Takes the getter as a member pointer, so that one null check serves each class that knows its
// own colour.
template <class T>
Color ColorOf(const T* thing, Color (T::*color)() const) {
  return thing ? (thing->*color)() : Color();
}

// Of a beast or of what beasts wear.
template <class Kind>
Color BeastColor(const Kind* kind) {
  return kind ? CharColor(kind->color, false) : Color();
}

// A colour number of 0 or less means no quality and never reaches EquipColor.
Color RarityOf(const BaseItem* item) { return item && item->color > 0 ? EquipColor(item->color) : Color(); }

}  // namespace

REGISTER_WIDGET(RecruitGiftItem);

Color QualityColor(const GiftItem& gift) {
  const DataManager& tables = DataManager::Instance();
  const int id = gift.itemId;
  switch (gift.type) {
    // A piece is looked up under the same id and table as the whole thing, so both get the same
    // tint; only isPiece tells them apart.
    case GiftItemType::HeroPiece:
    case GiftItemType::Hero:
      return ColorOf(tables.GetCharacterById(id), &BaseCharacter::charColor);
    case GiftItemType::AccessoryPiece:
    case GiftItemType::Accessory:
      return ColorOf(tables.GetAccessoryById(id), &AccessoryItem::accessoryColor);
    case GiftItemType::Equip:
      return ColorOf(tables.GetEquipById(id), &EquipItem::equipColor);
    case GiftItemType::Amulet:
      return ColorOf(tables.GetAmuletItemById(id), &AmuletItem::amuletColor);
    case GiftItemType::Item:
      return RarityOf(tables.GetOtherItemById(id));
    case GiftItemType::Gem:
      return RarityOf(tables.GetGemItemById(id));
    case GiftItemType::GodPet:
    case GiftItemType::GodPetPiece:
      return BeastColor(ThanThuManager::GetGodPetById(id));
    case GiftItemType::GodPetEquip:
      return BeastColor(ThanThuManager::GetGodPetEquipById(id));
    // Money has no case above and ends here.
    default:
      return {};
  }
}

void RecruitGiftItem::SetData(const GiftItem& gift) {
  TextureManager::Instance().ShowItemImage(*this, gift);
  quality = QualityColor(gift);
  isPiece = IsPiece(gift.type);
}
