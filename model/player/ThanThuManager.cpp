/*
 * Keeps the player's beasts, pieces and equipment in three lists that a fetch replaces together,
 * and answers lookups by searching them. Lookups of owned records point into these lists, so a
 * caller changes the record itself. The badge is worked out from the lists after a fetch; it
 * doesn't follow other changes until PostNoticeEquipment is called again.
 */
#include "model/player/ThanThuManager.h"

#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/Lookup.h"
#include "net/Ask.h"

void ThanThuManager::UpdateData(std::function<void(bool)> callback) {
  const auto read = [this](const JsonNode& reply) {
    const JsonNode& owned = reply["godpetinterface"];
    collection_user_godpet = ParseList<GodPet>(owned["collection_user_godpet"]);
    collection_user_godpet_pieces = ParseList<GodPetPiece>(owned["collection_user_godpet_pieces"]);
    collection_user_godpet_equipment = ParseList<GodPetEquip>(owned["collection_user_godpet_equipment"]);
    // All three lists are in place by now, and the badge is posted before listeners of `fetched`
    // run.
    PostNoticeEquipment();
    fetched();
  };
  Fetch(this, "area.pageGodPetHandler.getGodPet", {}, read, std::move(callback));
}

GodPet* ThanThuManager::GetUsedGodPet() { return FindBy(collection_user_godpet, &GodPet::used, true); }

GodPetEquip* ThanThuManager::GetUsedEquipByType(int type) {
  const auto isWorn = [type](const GodPetEquip& equip) { return equip.type == type && equip.used; };
  return FindBy(collection_user_godpet_equipment, isWorn, true);
}

GodPetEquip* ThanThuManager::GetEquipByUID(int uid) {
  return FindBy(collection_user_godpet_equipment, &GodPetEquip::godpet_equip_uid, uid);
}

void ThanThuManager::RemoveEquipByUID(int uid) {
  std::erase_if(collection_user_godpet_equipment,
                [uid](const GodPetEquip& equip) { return equip.godpet_equip_uid == uid; });
}

std::vector<GodPetEquip> ThanThuManager::GetListUnusedEquipsByType(int type) const {
  // Filters a copy, so the result survives a later fetch, but changes to it don't reach the
  // player's equipment.
  auto spare = collection_user_godpet_equipment;
  std::erase_if(spare, [type](const GodPetEquip& equip) { return equip.type != type || equip.used; });
  return spare;
}

int ThanThuManager::GetGodPetPiecesCount(int godpetId) const {
  const GodPetPiece* pieces = FindBy(collection_user_godpet_pieces, &GodPetPiece::godpet_id, godpetId);
  return pieces ? pieces->number_pieces : 0;
}

GodPetAttribute ThanThuManager::AddEquipmentAttribute(GodPetAttribute attribute) const {
  for (const GodPetEquip& equip : collection_user_godpet_equipment) {
    // Adds the item's present bonus, not one worked out by star. An item whose stat is None adds
    // to the spare last place of the array.
    if (equip.used) attribute[equip.attribute] = AddClamped(attribute[equip.attribute], equip.value_up);
  }
  return attribute;
}

const GodPet* ThanThuManager::GetGodPetById(int id) {
  return FindBy(BaseConfig::Instance().configThanThu.collection_godpet, &GodPet::godpet_id, id);
}
const ConfigGodPetEquip* ThanThuManager::GetGodPetEquipById(int id) {
  return FindBy(BaseConfig::Instance().configThanThu.collection_godpet_equipment, &ConfigGodPetEquip::godpet_equip_id,
                id);
}

int ThanThuManager::GetNoticeForEquipType(int type) {
  // The condition turns into 0 or 1, so a slot with three spare items still counts once.
  return !GetUsedEquipByType(type) && !GetListUnusedEquipsByType(type).empty();
}

void ThanThuManager::PostNoticeEquipment() {
  // Without an active beast nothing is posted, and the badge is left as it is.
  if (!GetUsedGodPet()) return;
  int count = 0;
  for (int type = 1; type <= 4; ++type) count += GetNoticeForEquipType(type);
  GuildUtil::Instance().UpdateBadge(BadgeType::ThanThu, count);
}
