/*
 * Fills a general item by one of three routes. A full record supplies the fields itself, whereas a
 * bag entry or a reported change identifies the item and UpdateFromResource copies the rest from
 * the table entry with that id.
 */
#include "model/items/OtherItem.h"

#include "model/tables/DataManager.h"

void OtherItem::ParseData(const JsonNode& node) {
  BaseItem::ParseData(node);
  uItemId = node["uitems_id"].Int();
  itemId = node["items_id"].Int();
  desc = node["desc"].Text();
  value = node["value"].Int();
  typeOther = static_cast<ItemTypeOther>(node["type"].Int());
  pos = node["pos"].Count();
  quantity = node["quantity"].Int();
  // Other numbers keep the type that the constructor set.
  if (node["type_items"].Int() == 1) type_items = ItemType::Equip;
  expGodPet = node["exp_alliance_pet"].Int();
}

void OtherItem::ParseDataFromResource(const JsonNode& node) {
  itemId = node["items_id"].Int();
  uItemId = node["uitems_id"].Int();
  pos = node["pos"].Count();
  quantity = node["quantity"].Int();
  // Has to come after itemId is read, since the lookup uses it.
  UpdateFromResource();
}

std::shared_ptr<BaseItem> OtherItem::Clone() const { return std::make_shared<OtherItem>(*this); }

void OtherItem::ParseDataAS(const ASItem& item) {
  BaseItem::ParseDataAS(item);
  UpdateFromResource();
}

void OtherItem::UpdateFromResource() {
  const OtherItem* resource = DataManager::Instance().GetOtherItemById(itemId);
  // An unknown id leaves the fields as they were.
  if (!resource) return;
  desc = resource->desc;
  value = resource->value;
  typeOther = resource->typeOther;
  price = resource->price;
  type_items = resource->type_items;
  name = resource->name;
  color = resource->color;
  expGodPet = resource->expGodPet;
}
