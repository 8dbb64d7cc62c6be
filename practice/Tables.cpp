/*
 * Loads the game's tables once, in the constructor, and afterwards only looks things up. Keep
 * stores each table twice: whole in `rows` for Rows, and by id in `byId` for Find. Both lookups go
 * through TableOf, so a piece is found in the table of the thing it makes. The order of loading
 * matters, as heroes are built from rows already kept, and the equipment of god pets comes from
 * the server's own files.
 */
#include "practice/Tables.h"

#include "engine/Log.h"
#include "engine/files/Files.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/BaseConfig.h"

namespace {

struct File {
  GiftItemType type;
  const char* name;
  const char* member;
  const char* id;
};
constexpr File files[] = {
    {GiftItemType::Hero, "1.json", "collection_character", "char_id"},
    {GiftItemType::Accessory, "2.json", "collection_accessories", "acces_id"},
    {GiftItemType::Equip, "3.json", "collection_equipment", "equip_id"},
    {GiftItemType::Item, "4.json", "collection_items", "items_id"},
    {GiftItemType::Amulet, "5.json", "collection_amulets", "amulets_id"},
    {GiftItemType::Gem, "6.json", "collection_gems", "gems_id"},
};

// A file that is missing or doesn't parse is logged and gives an empty node, so loading goes on.
JsonNode ReadFile(const std::string& path) {
  const auto text = Files::Read(path);
  std::string error = "no such file";
  JsonNode node = text ? JsonNode::Parse(*text, &error) : JsonNode();
  if (!node) LogError("practice: {}: {}", path, error);
  return node;
}

// Pieces and experience cards are rows of the table of what they belong to.
GiftItemType TableOf(GiftItemType type) {
  if (type == GiftItemType::HeroPiece || type == GiftItemType::EXP) return GiftItemType::Hero;
  if (type == GiftItemType::GodPetPiece) return GiftItemType::GodPet;
  return type == GiftItemType::AccessoryPiece ? GiftItemType::Accessory : type;
}

// Find and Rows return references, so a miss needs a node that outlives the call.
const JsonNode none{};

}  // namespace

// Defined here because the header only declares BaseConfig and BaseCharacter, and the unique_ptrs
// need the whole types to delete them.
Tables::~Tables() = default;

Tables::Tables(const std::string& folder) : rules(std::make_unique<BaseConfig>()) {
  const JsonNode root = ReadFile(folder + "/7.json");
  config = root["config"];
  rules->ParseData(config);
  rules->ParseDataLevel(root);
  for (const File& file : files) Keep(file.type, ReadFile(folder + "/" + file.name)[file.member], file.id);
  for (const JsonNode& row : Rows(GiftItemType::Hero).Items()) {
    auto hero = std::make_unique<BaseCharacter>();
    hero->ParseDataResource(row);
    heroes[hero->charID] = std::move(hero);
  }
  for (const std::string& name : Files::List(folder + "/practice", "*.json")) {
    // Cuts off the five characters of ".json", so OfServer finds "luck.json" as "luck".
    ofServer.Set(name.substr(0, name.size() - 5), ReadFile(folder + "/practice/" + name));
  }
  Keep(GiftItemType::GodPet, config["collection_godpet"], "godpet_id");
  Keep(GiftItemType::GodPetEquip, ofServer["beasts"]["equipment"], "godpet_equip_id");
}

void Tables::Keep(GiftItemType type, const JsonNode& table, const char* id) {
  rows[type] = table;
  auto& ids = byId[type];
  for (const JsonNode& row : table.Items()) {
    if (row.IsObject()) ids[row[id].Int()] = row;
    // A chain of the ids 1 and 2 is one row in `rows`, but both ids get an entry of their own
    // here. A repeated id keeps the row read last.
    for (const JsonNode& form : row.Items()) ids[form[id].Int()] = form;  // equipment stands in chains
  }
}

const JsonNode& Tables::Find(GiftItemType type, int id) const {
  const auto table = byId.find(TableOf(type));
  if (table == byId.end()) return none;
  const auto row = table->second.find(id);
  return row == table->second.end() ? none : row->second;
}

const JsonNode& Tables::Rows(GiftItemType type) const {
  const auto table = rows.find(TableOf(type));
  return table == rows.end() ? none : table->second;
}

const BaseCharacter* Tables::Hero(int id) const {
  const auto hero = heroes.find(id);
  return hero == heroes.end() ? nullptr : hero->second.get();
}
