// What rewards are called, and how much of them the player owns.

#include "engine/text/TextTable.h"
#include "model/heroes/CharacterPiece.h"
#include "model/items/GiftItem.h"
#include "model/player/BaseUser.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/ConfigThanThu.h"
#include "model/tables/DataManager.h"

namespace {

// Currencies and experience have texts of their own.
struct CurrencyText {
  GiftItemType type;
  // The two differ for Martial only; the other kinds repeat the same text.
  std::string_view name, title, desc;  // `title` is the name in a tooltip
};
constexpr CurrencyText currencies[] = {
    {GiftItemType::Silver, "ui_bac", "ui_bac", "msg_dung_nang_cap_trantg_bi"},
    {GiftItemType::Food, "ui_thit", "ui_thit", "msg_dung_de_thang_cap_tang_sao_tv"},
    {GiftItemType::Gold, "ui_vang", "ui_vang", "msg_dung_de_chieu_mo_mua_the_luc"},
    {GiftItemType::Martial, "ui_hon", "ui_than_hon", "msg_manh_tan_hon_cua_hai_tac_cao_cap"},
    {GiftItemType::Elite, "msg_tinh_hoa", "msg_tinh_hoa", "msg_chua_dung_tinh_hoa_bao_vat"},
    {GiftItemType::Heart, "gift_heart", "gift_heart", "gift_heart_about"},
    {GiftItemType::EXP, "ui_theEXP", "ui_theEXP", "gift_exp_about"},
};
// None for a kind that isn't a currency, which sends the callers on to the tables.
const CurrencyText* FindCurrency(GiftItemType type) {
  auto found = std::ranges::find(currencies, type, &CurrencyText::type);
  return found == std::end(currencies) ? nullptr : found;
}

// A piece shares the template of the whole thing: a HeroPiece with id 12 finds hero 12. No
// template comes back for an unknown id, nor for kinds that have no table here, such as currencies
// and beasts.
const IBaseItem* FindTemplate(int id, GiftItemType type) {
  const DataManager& tables = DataManager::Instance();
  switch (type) {
    case GiftItemType::HeroPiece:
    case GiftItemType::Hero:
      return tables.GetCharacterById(id);
    case GiftItemType::AccessoryPiece:
    case GiftItemType::Accessory:
      return tables.GetAccessoryById(id);
    case GiftItemType::Equip:
      return tables.GetEquipById(id);
    case GiftItemType::Item:
      return tables.GetOtherItemById(id);
    case GiftItemType::Amulet:
      return tables.GetAmuletItemById(id);
    case GiftItemType::Gem:
      return tables.GetGemItemById(id);
    default:
      return nullptr;
  }
}

// Treasures of colour 1 get a text without a number; for the others it begins with the number of
// pieces needed.
std::string DescribePiece(const AccessoryItem& treasure) {
  if (treasure.color == 1) return Text("ui_ghep_thanh_bao_vat") + " " + treasure.name;
  return fmt::format("{} {} {}", treasure.requirePieces, Text("ui_manh_ghep_thanh_bao_vat"), treasure.name);
}

}  // namespace

std::string DataManager::GetNameOfItem(const GiftItem& item) const {
  // Currencies are tried first, because their kind alone decides the name and `itemId` plays no
  // part.
  if (const CurrencyText* currency = FindCurrency(item.type)) return Text(currency->name);
  if (const IBaseItem* resource = FindTemplate(item.itemId, item.type)) return resource->name;
  // An unknown amulet has an empty name, whereas other unknown things end at the placeholder
  // below.
  if (item.type == GiftItemType::Amulet) return {};
  if (item.type == GiftItemType::GodPet || item.type == GiftItemType::GodPetPiece) {
    // A beast that isn't found falls through to the placeholder too.
    if (const GodPet* beast = ThanThuManager::GetGodPetById(item.itemId)) return beast->name;
  }
  if (item.type == GiftItemType::GodPetEquip) {
    if (const auto* equip = ThanThuManager::GetGodPetEquipById(item.itemId)) return equip->name;
  }
  return "undefine";
}

// Works like GetNameOfItem, currencies first and then the template, but adds a description made
// for each kind. For most kinds an unknown id gives an empty Info.
DataManager::Info DataManager::GetGiftInfo(const GiftItem& item) const {
  if (const CurrencyText* currency = FindCurrency(item.type)) return {Text(currency->title), Text(currency->desc)};

  const IBaseItem* resource = FindTemplate(item.itemId, item.type);
  // Empty without a template, so the cases for heroes can build their texts without a test of
  // their own.
  const std::string name = resource ? resource->name : std::string();
  const bool isKnown = resource != nullptr;
  switch (item.type) {
    case GiftItemType::HeroPiece:
      // An unknown hero still gets this description, only with an empty name in it.
      return {name, Text("piece_info", name)};
    case GiftItemType::Hero:
      return {name, Text("ui_thuyen_vien") + " " + name};
    case GiftItemType::AccessoryPiece:
      // FindTemplate returns the common base, so the typed lookup is repeated to reach the fields
      // of a treasure. It can't fail once `isKnown` holds, as both ask the same table for the same
      // id.
      return isKnown ? Info{Text("ui_manh", name), DescribePiece(*GetAccessoryById(item.itemId))} : Info();
    case GiftItemType::Accessory:
      return isKnown ? Info{name, GetAccessoryById(item.itemId)->desc} : Info();
    case GiftItemType::Equip:
    case GiftItemType::Item:
      // The cast holds because FindTemplate gives an EquipItem or an OtherItem for these two
      // kinds. Another kind may share this case only if its template is a BaseItem too.
      return isKnown ? Info{name, static_cast<const BaseItem*>(resource)->desc} : Info();
    case GiftItemType::Amulet: {
      if (!isKnown) return {};
      // Refers into the table's entry; nothing is copied.
      const auto& set = GetAmuletItemById(item.itemId)->value.cell_open_5;
      return {name, Text("ui_du_bo") + " " + AmuletItem::GetAmuletCellValuesAsString(set)};
    }
    case GiftItemType::Gem:
      return isKnown ? Info{name, Text("ui_kham_vao") + " " + GetGemItemById(item.itemId)->GetValueAsString()} : Info();
    case GiftItemType::GodPet: {
      const GodPet* beast = ThanThuManager::GetGodPetById(item.itemId);
      return beast ? Info{beast->name, Text("ui_than_thu") + " " + beast->name} : Info();
    }
    case GiftItemType::GodPetPiece: {
      const GodPet* beast = ThanThuManager::GetGodPetById(item.itemId);
      if (!beast) return {};
      // Used both as the title and inside the description.
      const std::string piece = Text("ui_manh", beast->name);
      return {piece, Text("msg_dung_tang_sao_ghep_than_thu") + " " + piece};
    }
    case GiftItemType::GodPetEquip: {
      const ConfigGodPetEquip* equip = ThanThuManager::GetGodPetEquipById(item.itemId);
      return equip ? Info{equip->name, equip->desc} : Info();
    }
    default:
      // Kinds without a case of their own, None among them, get this fixed title.
      return {"Identify", ""};
  }
}

// Counts by template id, not by the id of a single owned thing. For currencies `itemId` is ignored
// and the balance is returned.
int DataManager::GetItemQuantity(int itemId, GiftItemType type) const {
  const BaseUser& user = BaseUser::Instance();
  switch (type) {
    case GiftItemType::HeroPiece:
      return user.character_pieces.QuantityOf(itemId);
    case GiftItemType::AccessoryPiece:
      return user.accessories_pieces.QuantityOf(itemId);
    case GiftItemType::Equip:
      // The bag holds things of several types, so the type argument says which of them the id
      // belongs to. Worn equipment, which EquipmentHelper looks after, isn't asked for here.
      return user.bag.QuantityOf<EquipItem>(itemId);
    case GiftItemType::Item:
      return user.bag.QuantityOf<OtherItem>(itemId);
    case GiftItemType::Amulet:
      return user.bag.QuantityOf<AmuletItem>(itemId);
    case GiftItemType::Gem:
      return user.bag.QuantityOf<GemItem>(itemId);
    case GiftItemType::Hero:
    case GiftItemType::EXP:
      // The two teams aren't asked, so a hero who stands in one of them doesn't add to the number.
      return user.characterUnUse.QuantityOf(itemId);
    case GiftItemType::Accessory:
      return user.accessories.QuantityOf(itemId);
    case GiftItemType::Silver:
      return user.silver;
    case GiftItemType::Food:
      return user.rice;
    case GiftItemType::Gold:
      return user.coin;
    case GiftItemType::Heart:
      return user.num_heart;
    case GiftItemType::Martial:
      return user.martial_point;
    case GiftItemType::Elite:
      return user.elite_point;
    case GiftItemType::GodPetPiece:
      // Beasts are kept by ThanThuManager, so their pieces are counted there and not in BaseUser.
      return ThanThuManager::Instance().GetGodPetPiecesCount(itemId);
    // Whole beasts and their equipment count as 0 here, even when the player owns some.
    default:
      return 0;
  }
}

bool DataManager::CheckItemQuantity(const GiftItem& item, int required) const {
  // Prices in pieces of beasts are checked by the beasts' own screens.
  const int owned = item.type == GiftItemType::GodPetPiece ? 0 : GetItemQuantity(item.itemId, item.type);
  // With 0 owned, a price in pieces of beasts passes only when `required` is 0 or less. For the
  // other kinds, owning exactly the price is enough.
  return owned >= required;
}

// Whole heroes and treasures give none although their tables know them, while their pieces do give
// the template. Code that must find those two has to call GetCharacterById or GetAccessoryById.
const IBaseItem* DataManager::GetItemByIdAndType(int id, GiftItemType type) const {
  const bool isShown = type != GiftItemType::Hero && type != GiftItemType::Accessory;
  return isShown ? FindTemplate(id, type) : nullptr;
}
