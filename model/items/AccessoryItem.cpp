/*
 * Fills treasures and their pieces from three sources: the resource data, the player's own
 * entries, and `ASItem` records. For the player's own treasures the template is looked up by
 * `accesID` and copied in first, then the state of this one copy is laid over it. The ids must
 * therefore be set before the lookup, and the state after it.
 */
#include "model/items/AccessoryItem.h"

#include "core/DisplayTables.h"
#include "model/player/ASItem.h"
#include "model/tables/DataManager.h"

void AccessoryItem::ParseDataResource(const JsonNode& node) {
  accesID = node["acces_id"].Int();
  name = node["name"].Text();
  level = node["level"].Count();
  curExpLevel = node["current_exp"].Int();
  addExp = node["add_exp"].Int();
  additionalExp = node["additional_exp"].Int();
  ucharID = node["uchar_id"].Int(-1);
  desc = node["desc"].Text();
  color = node["color"].Int();
  char_pos = node["char_pos"].Count();
  requirePieces = node["require_pieces"].Count(5);
  values = ItemValue::ParseValues(node["value"]);
  relationships = CharacterRelationship::ParseBonds(node["relationship"]);
}

void AccessoryItem::ParseData(const JsonNode& node) {
  quantity = 1;
  uAccesID = node["uacces_id"].Int();
  accesID = node["acces_id"].Int();
  if (const AccessoryItem* resource = DataManager::Instance().GetAccessoryById(accesID)) {
    DataAccessWithDataResource(*resource);
  }
  // These fields replace what the template brought, even when the node lacks them. Colour, name,
  // description, stats and bonds stay as the template has them.
  level = node["level"].Count();
  curExpLevel = node["current_exp"].Int();
  additionalExp = node["additional_exp"].Int();
  addExp = node["add_exp"].Int();
  ucharID = node["uchar_id"].Int(-1);
  requirePieces = node["require_pieces"].Count(5);
  char_pos = node["char_pos"].Count();
}

void AccessoryItem::ParseDataAS(const ASItem& item) {
  quantity = item.number;
  accesID = item.itemId;
  uAccesID = item.uItemId;
  if (const AccessoryItem* resource = DataManager::Instance().GetAccessoryById(accesID)) {
    DataAccessWithDataResource(*resource);
  }
  // Here a missing key keeps the present value, which is the template's if one was found. Level
  // and wearer aren't read from the record at all.
  addExp = item.ext["add_exp"].Int(addExp);
  curExpLevel = item.ext["current_exp"].Int(curExpLevel);
  additionalExp = item.ext["additional_exp"].Int(additionalExp);
}

void AccessoryItem::DataAccessWithDataResource(const AccessoryItem& resource) {
  // The assignment overwrites the whole object, so the two fields that belong to this copy are
  // saved before it and put back after it.
  const int ownId = uAccesID, ownQuantity = quantity;
  *this = resource;
  uAccesID = ownId;
  quantity = ownQuantity;
}

Color AccessoryItem::accessoryColor() const { return AccessoryColor(color); }

void AccessoryItemPiece::ParseData(const JsonNode& node) {
  acessID = node["acces_id"].Int();
  quantity = node["num_pieces"].Int();
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(acessID);
  // A name in the node wins; the template's name only fills the gap.
  name = treasure && !node.Has("name") ? treasure->name : node["name"].Text();
}

void AccessoryItemPiece::ParseDataAS(const ASItem& item) {
  acessID = item.itemId;
  quantity = item.number;
  if (const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(acessID)) name = treasure->name;
}

std::shared_ptr<AccessoryItem> AccessoryItemPiece::GetComposedItem() const {
  const AccessoryItem* resource = DataManager::Instance().GetAccessoryById(acessID);
  if (!resource) return nullptr;
  // Works on a copy, because the template is shared by all treasures of that kind.
  auto treasure = std::make_shared<AccessoryItem>(*resource);
  treasure->level = 0;
  treasure->curExpLevel = 0;
  treasure->ucharID = -1;
  return treasure;
}
