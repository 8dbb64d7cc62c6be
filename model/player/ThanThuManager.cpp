#include "model/player/ThanThuManager.h"

#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/BaseConfig.h"
#include "net/Ask.h"

namespace {

constexpr std::string_view attributes[] = {
    "hp",       "attack",   "defense", "hp_regeneration",   "attack_speed", "crit",    "crit_damage",
    "enduring", "accuracy", "dodges",  "armor_penetration", "armor",        "haunting"};

JsonNode FirstWith(std::span<const JsonNode> records, std::string_view key, int value) {
  auto found = std::ranges::find_if(records, [&](const JsonNode& record) { return record[key].Int() == value; });
  return found == records.end() ? JsonNode() : *found;
}

JsonNode AddWorn(JsonNode sum, const std::vector<JsonNode>& worn, int sign) {
  for (const JsonNode& equip : worn) {
    const std::string key = equip["attribute"].Text();
    sum.Set(key, AddClamped(sum[key].Int(), sign * equip["value_up"].Int()));
  }
  return sum;
}

}  // namespace

void ThanThuManager::UpdateData(std::function<void(bool)> callback) {
  const auto read = [this](const JsonNode& reply) {
    const JsonNode& owned = reply["godpetinterface"];
    const auto list = [](const JsonNode& node) { return node.IsList() ? node : JsonNode::NewList(); };
    collection_user_godpet = list(owned["collection_user_godpet"]);
    collection_user_godpet_pieces = list(owned["collection_user_godpet_pieces"]);
    const auto equipment = owned["collection_user_godpet_equipment"].Items();
    collection_user_godpet_equipment.assign(equipment.begin(), equipment.end());
    PostNoticeEquipment();
    fetched();
  };
  Fetch(this, "area.pageGodPetHandler.getGodPet", {}, read, std::move(callback));
}

JsonNode ThanThuManager::GetUsedGodPet() const { return FirstWith(collection_user_godpet.Items(), "used", 1); }

void ThanThuManager::UpdateAttribute(const JsonNode& attribute) {
  if (JsonNode beast = GetUsedGodPet()) beast.Set("attribute", attribute);
}
void ThanThuManager::UpdateForce(int force) {
  if (JsonNode beast = GetUsedGodPet()) beast.Set("force", force);
}

JsonNode ThanThuManager::CopyAttribute(const JsonNode& attribute) {
  JsonNode copy = JsonNode::NewObject();
  for (const std::string_view key : attributes) copy.Set(key, attribute[key].Int());
  return copy;
}

JsonNode ThanThuManager::AddEquipmentAttribute(const JsonNode& attribute) const {
  return AddWorn(CopyAttribute(attribute), GetListUsedEquips(), 1);
}
JsonNode ThanThuManager::GetBaseAttribute() const {
  return AddWorn(CopyAttribute(GetUsedGodPet()["attribute"]), GetListUsedEquips(), -1);
}

std::vector<JsonNode> ThanThuManager::GetListUsedEquips() const {
  auto worn = collection_user_godpet_equipment;
  std::erase_if(worn, [](const JsonNode& equip) { return equip["used"].Int() != 1; });
  return worn;
}

std::vector<JsonNode> ThanThuManager::GetListUnusedEquipsByType(int type) const {
  auto spare = collection_user_godpet_equipment;
  std::erase_if(spare, [&](const JsonNode& equip) { return equip["type"].Int() != type || equip["used"].Int() != 0; });
  return spare;
}

JsonNode ThanThuManager::GetUsedEquipByType(int type) const { return FirstWith(GetListUsedEquips(), "type", type); }
JsonNode ThanThuManager::GetEquipByUID(int uid) const {
  return FirstWith(collection_user_godpet_equipment, "godpet_equip_uid", uid);
}

void ThanThuManager::RemoveEquipByUID(int uid) {
  auto& all = collection_user_godpet_equipment;
  auto found = std::ranges::find_if(all, [&](const JsonNode& equip) { return equip["godpet_equip_uid"].Int() == uid; });
  if (found != all.end()) all.erase(found);
}

JsonNode ThanThuManager::GetGodPetById(int id) {
  return FirstWith(BaseConfig::Instance().configThanThu["collection_godpet"].Items(), "godpet_id", id);
}
JsonNode ThanThuManager::GetGodPetEquipById(int id) {
  return FirstWith(BaseConfig::Instance().configThanThu["collection_godpet_equipment"].Items(), "godpet_equip_id", id);
}
int ThanThuManager::GetGodPetPiecesCount(int godpetId) const {
  return FirstWith(collection_user_godpet_pieces.Items(), "godpet_id", godpetId)["number_pieces"].Int();
}

int ThanThuManager::GetNoticeForEquipType(int type) const {
  return !GetUsedEquipByType(type) && !GetListUnusedEquipsByType(type).empty();
}

void ThanThuManager::PostNoticeEquipment() {
  if (!GetUsedGodPet()) return;
  int count = 0;
  for (int type = 1; type <= 4; ++type) count += GetNoticeForEquipType(type);
  GuildUtil::Instance().UpdateBadge(BadgeType::ThanThu, count);
}
