/*
 * Fills gems from server data in two ways: ParseData takes everything from the record, while the
 * other parsers take the player's own state and copy the descriptive fields from the template with
 * the same itemId. The places where a gem is set are kept as pairs of equipment id and socket.
 */
#include "model/items/GemItem.h"

#include "model/tables/DataManager.h"

void GemItem::ParseData(const JsonNode& node) {
  BaseItem::ParseData(node);
  uItemId = node["ugems_id"].Int();
  itemId = node["gems_id"].Int();
  desc = node["desc"].Text();
  values = ItemValue::ParseValues(node["value"]);
  type = ItemValue::GetTypeByName(node["type"].Text());
  // Tiers come counted from 1: a 1 is stored as 0.
  pos = node["pos"].Count() - 1;
  quantity = node["quantity"].Int();
  ReadPlaces(node["collection_uequip_id"]);
}

void GemItem::ParseDataFromResource(const JsonNode& node) {
  itemId = node["gems_id"].Int();
  uItemId = node["ugems_id"].Int();
  quantity = node["quantity"].Int();
  // Needs itemId, so it comes after the ids are read.
  UpdateFromResource();
  // Without a list in the record the known places stay; with one, even an empty one, they are
  // replaced.
  if (node.Has("collection_uequip_id")) {
    collection_uequip_id.clear();
    ReadPlaces(node["collection_uequip_id"]);
  }
}

std::shared_ptr<BaseItem> GemItem::Clone() const { return std::make_shared<GemItem>(*this); }

void GemItem::ParseDataAS(const ASItem& item) {
  BaseItem::ParseDataAS(item);
  UpdateFromResource();
}

void GemItem::UpdateFromResource() {
  const GemItem* resource = DataManager::Instance().GetGemItemById(itemId);
  // For an unknown template the gem keeps the values it has.
  if (!resource) return;
  name = resource->name;
  desc = resource->desc;
  values = resource->values;
  type = resource->type;
  pos = resource->pos;
  color = resource->color;
  price = resource->price;
}

// Removes one place per call, the first that names this equipment.
bool GemItem::RemoveEquip(int uequipId) {
  auto place = std::ranges::find(collection_uequip_id, uequipId, &Place::uequip_id);
  if (place == collection_uequip_id.end()) return false;
  collection_uequip_id.erase(place);
  return true;
}

std::string GemItem::GetValueAsString() const { return values.empty() ? "" : values[0].GetValueAsString(); }

// The server counts sockets from 1.
void GemItem::ReadPlaces(const JsonNode& list) {
  for (const JsonNode& place : list.Items()) AddEquip(place["uequip_id"].Int(), place["pos"].Count() - 1);
}
