/*
 * Reads amulets, tells what they add to each kind of equipment, and records which equipment
 * carries them. `ParseData` takes everything from the node, while the player's entries and
 * `ASItem` records bring ids and amounts and get the rest from the template through
 * `UpdateFromResource`. The list `collection_uequip_id` links an amulet to equipment, and
 * `ReplaceAmuletToEquip` keeps it up to date for both amulets of an exchange.
 */
#include "model/items/AmuletItem.h"

#include "core/DisplayTables.h"
#include "model/tables/DataManager.h"

void AmuletItemValue::ParseData(const JsonNode& node) {
  silver = node["silver"].Int();
  hp = node["hp"].Int();
  attack = node["attack"].Int();
  defense = node["defense"].Int();
  hp_regeneration = node["hp_regeneration"].Int();
  attack_speed = node["attack_speed"].Int();
  cell_open_2 = ItemValue::ParseValues(node["cell_open_2"]);
  cell_open_4 = ItemValue::ParseValues(node["cell_open_4"]);
  cell_open_5 = ItemValue::ParseValues(node["cell_open_5"]);
}

void AmuletItem::ParseData(const JsonNode& node) {
  BaseItem::ParseData(node);
  uItemId = node["uamulets_id"].Int();
  itemId = node["amulets_id"].Int();
  desc = node["desc"].Text();
  quantity = node["quantity"].Int();
  max_slot = node["max_slot"].Count();
  value.ParseData(node["value"]);
  ReadPlaces(node);
}

void AmuletItem::ParseDataFromResource(const JsonNode& node) {
  uItemId = node["uamulets_id"].Int();
  itemId = node["amulets_id"].Int();
  quantity = node["quantity"].Int();
  // Has to follow the reading of `itemId`, by which the template is found.
  UpdateFromResource();
  ReadPlaces(node);
}

std::shared_ptr<BaseItem> AmuletItem::Clone() const { return std::make_shared<AmuletItem>(*this); }

void AmuletItem::ParseDataAS(const ASItem& item) {
  BaseItem::ParseDataAS(item);
  UpdateFromResource();
}

void AmuletItem::UpdateFromResource() {
  const AmuletItem* resource = DataManager::Instance().GetAmuletItemById(itemId);
  // An unknown id leaves the fields as they were. Own id, quantity and the list of equipment are
  // never touched here.
  if (!resource) return;
  name = resource->name;
  color = resource->color;
  price = resource->price;
  desc = resource->desc;
  value = resource->value;
  max_slot = resource->max_slot;
}

Color AmuletItem::amuletColor() const { return AmuletColor(color); }

int AmuletItem::GetValue(EquipPos pos) const {
  // The order of this array must follow the values of `EquipPos`, which serve as the index. `None`
  // is caught before the array is read.
  const int byPlace[] = {value.hp, value.attack, value.defense, value.hp_regeneration, value.attack_speed};
  return pos == EquipPos::None ? 0 : byPlace[static_cast<size_t>(pos)];
}

std::string AmuletItem::GetValueAsString(EquipPos pos) const {
  return pos == EquipPos::None ? "" : fmt::format("{} +{}", ItemValue::GetNameAt(pos), Grouped(GetValue(pos)));
}

std::string AmuletItem::Describe(EquipPos pos) const {
  return SurroundWithColor(fmt::format("{} ({})", name, GetValueAsString(pos)), color);
}

std::array<AmuletItem::SetBonus, 3> AmuletItem::SetBonuses() const {
  // Each number of pieces stands beside the list of stats that it unlocks. An empty list gives an
  // empty text, but its entry remains.
  return {{{2, GetAmuletCellValuesAsString(value.cell_open_2)},
           {4, GetAmuletCellValuesAsString(value.cell_open_4)},
           {5, GetAmuletCellValuesAsString(value.cell_open_5)}}};
}

bool AmuletItem::AddToEquip(int uequipId) {
  // Only checks that a copy is there; `quantity` isn't reduced.
  if (quantity < 1) return false;
  collection_uequip_id.push_back(uequipId);
  return true;
}

bool AmuletItem::ReplaceAmuletToEquip(int uequipId, AmuletItem* coming, AmuletItem* going) {
  if (coming) coming->AddToEquip(uequipId);
  // Either side may be null: with no `going` the amulet is simply added, with no `coming` it is
  // simply taken off. Both cases return false.
  if (!going) return false;
  // Erases every note of this equipment and remembers whether there was one.
  const bool wasThere = std::erase(going->collection_uequip_id, uequipId) > 0;
  return coming && wasThere;
}

std::string AmuletItem::GetAmuletCellValuesAsString(const SharedList<ItemValue>& values) {
  std::string text;
  for (const ItemValue& value : values) text += (text.empty() ? "" : ", ") + value.GetValueAsString();
  return text;
}

void AmuletItem::ReadPlaces(const JsonNode& node) {
  // A node without the key keeps the known list, while an empty list in the node clears it.
  if (!node.Has("collection_uequip_id")) return;
  collection_uequip_id.clear();
  for (const JsonNode& uequipId : node["collection_uequip_id"].Items()) collection_uequip_id.push_back(uequipId.Int());
}
