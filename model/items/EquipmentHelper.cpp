/*
 * Keeps three views of the player's equipment in step: a table of what is worn by team slot and
 * place, lists of unworn pieces by place, and an index of both by unique id. LoadData builds them
 * all from the bag and the server's list of worn things; after that, changes to the bag go through
 * AddEquip and RemoveEquip, and changes to the team through SetWorn. The views share the same
 * EquipItem objects, whose ugroupID has to agree with the table. PostNotify turns the table and
 * the lists into a badge count.
 */
#include "model/items/EquipmentHelper.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFault.h"
#include "model/tables/DataManager.h"

// The pointer leads into the live table, so later changes to the slot show through it.
const EquipmentHelper::Worn* EquipmentHelper::GetItemsInTeamSlot(int teamSlot) const {
  return IsValidSlot(teamSlot) ? &equips[teamSlot] : nullptr;
}

EquipmentHelper::Equip EquipmentHelper::GetHeroEquip(int teamSlot, EquipPos pos) const {
  return IsValidSlot(teamSlot) && IsValidPos(pos) ? equips[teamSlot][static_cast<int>(pos)] : nullptr;
}

// EquipPos::None gives the empty list here, although pieces of no place do have a list of their
// own. The static vector keeps the returned reference valid.
const std::vector<EquipmentHelper::Equip>& EquipmentHelper::GetFreeEquipsByPos(EquipPos pos) const {
  static const std::vector<Equip> none;
  return IsValidPos(pos) ? freeEquipsByType[static_cast<int>(pos)] : none;
}

EquipmentHelper::Equip EquipmentHelper::GetEquipItemByUID(int uequipId) const {
  const auto found = map.find(uequipId);
  return found == map.end() ? nullptr : found->second;
}

// Compares objects, not ids: a second object with the same unique id doesn't count as worn.
bool EquipmentHelper::IsWearingEquip(const EquipItem* equip) const {
  return std::ranges::any_of(
      equips, [&](const Worn& worn) { return std::ranges::find(worn, equip, &Equip::get) != worn.end(); });
}

std::shared_ptr<BaseCharacter> EquipmentHelper::GetCharacterInPos(int teamSlot) {
  for (const auto& hero : BaseUser::Instance().myteam.GetItemNotNull()) {
    if (hero->teamPos == teamSlot) return hero;
  }
  return nullptr;
}

bool EquipmentHelper::HasCharInTeam() { return !BaseUser::Instance().myteam.GetItemNotNull().empty(); }
bool EquipmentHelper::CheckBagFull() { return InventoryUtil::Instance().isMaxBag(); }
int EquipmentHelper::LevelToOpen() { return BaseConfig::Instance().LevelFeatureByKey("EQUIPMENT"); }
bool EquipmentHelper::CheckEnoughLevelToOpen() { return BaseUser::Instance().level >= LevelToOpen(); }

// The index is emptied here because LoadEquipInBag clears only the free lists. Bag pieces are
// indexed first, then the worn ones, so that amulets and gems can find their equipment by unique
// id.
void EquipmentHelper::LoadData(const JsonNode& userBagUsed) {
  equips = {};
  map.clear();
  LoadEquipInBag();
  // The server lists each equipment before the amulets and gems that are set on it.
  for (const JsonNode& node : userBagUsed.Items()) {
    if (node.Has("uequip_id")) LoadWornEquip(node);
    else if (node.Has("uamulets_id")) LoadWornAmulet(node);
    else if (node.Has("ugems_id")) LoadWornGem(node);
  }
  PostNotify();
}

void EquipmentHelper::LoadWornEquip(const JsonNode& node) {
  auto equip = std::make_shared<EquipItem>();
  equip->ParseDataFromResource(node);
  if (equip->IsInSlot() && IsValidPos(equip->pos)) return SetWorn(equip->ugroupID, equip->pos, equip);
  ReportDataFault("equipment {} is worn at place {} of hero {}", equip->itemId, static_cast<int>(equip->pos),
                  equip->ugroupID);
}

void EquipmentHelper::LoadWornAmulet(const JsonNode& node) {
  auto amulet = std::make_shared<AmuletItem>();
  amulet->ParseDataFromResource(node);
  // One amulet object is shared by each equipment it names. Ids that aren't in the index are
  // skipped.
  for (const int uequipId : amulet->collection_uequip_id) {
    if (const Equip equip = GetEquipItemByUID(uequipId)) equip->amulet = amulet;
  }
}

void EquipmentHelper::LoadWornGem(const JsonNode& node) {
  auto gem = std::make_shared<GemItem>();
  gem->ParseDataFromResource(node);
  for (const GemItem::Place& place : gem->collection_uequip_id) {
    const Equip equip = GetEquipItemByUID(place.uequip_id);
    // ReadPlaces has already made the socket count from 0: the server's 4 arrives as 3 and fits,
    // while its 5 arrives as 4 and is skipped.
    if (equip && equip->isGemPosValid(place.pos)) equip->collection_gems[place.pos] = gem;
  }
}

void EquipmentHelper::LoadEquipInBag() {
  for (auto& free : freeEquipsByType) free.clear();
  for (const auto& equip : BaseUser::Instance().bag.ConvertType<EquipItem>()) {
    Free(equip->pos).push_back(equip);
    map[equip->uItemId] = equip;
  }
}

// A piece that still carries a team slot, or whose unique id is already in the list, is ignored.
void EquipmentHelper::AddEquip(const Equip& equip) {
  if (equip->ugroupID >= 0 ||
      std::ranges::any_of(Free(equip->pos), [&](const Equip& other) { return other->uItemId == equip->uItemId; })) {
    return;
  }
  Free(equip->pos).push_back(equip);
  map[equip->uItemId] = equip;
}

void EquipmentHelper::RemoveEquip(const EquipItem* equip) {
  std::erase_if(Free(equip->pos), [&](const Equip& other) { return other.get() == equip; });
  // A piece that was just put on leaves the free list but has to stay in the index. So call
  // SetWorn before RemoveEquip when equipping.
  if (!IsWearingEquip(equip)) map.erase(equip->uItemId);
}

void EquipmentHelper::RemoveAllEquipsInSlot(int teamSlot) {
  if (!IsValidSlot(teamSlot)) return;
  for (Equip& place : equips[teamSlot]) {
    const Equip equip = std::exchange(place, nullptr);
    if (!equip) continue;
    // Reset before the piece goes to the bag, since AddEquip turns away a piece whose ugroupID is
    // 0 or more.
    equip->ugroupID = -1;
    BaseUser::Instance().bag.AddItem(equip);
  }
}

void EquipmentHelper::SetWorn(int teamSlot, EquipPos pos, const Equip& equip) {
  if (!IsValidSlot(teamSlot) || !IsValidPos(pos)) return;
  Equip& place = Place(teamSlot, pos);
  // The former piece only loses its mark here. It stays in the index, and the free lists aren't
  // touched.
  if (place) place->ugroupID = -1;
  place = equip;
  if (!equip) return;
  equip->ugroupID = teamSlot;
  map[equip->uItemId] = equip;
}

// Changes the object in place, so the table, lists and index go on pointing to it. Returns false
// at the end of a chain or when the next form lists no requirements; it takes no payment itself.
bool EquipmentHelper::UpgradeEquipItem(EquipItem& equip) {
  const EquipItem* next = DataManager::Instance().GetEquipUpgradeById(equip.itemId);
  if (!next || next->requireObject.empty()) return false;
  equip.UpgradeEquip(*next);
  return true;
}

void EquipmentHelper::DoRemoveGemToEquip(EquipItem& equip, const GemItem* gem, const JsonNode& gemData) {
  if (!gem) return;
  equip.RemoveGemByUGemId(gem->uItemId);
  BaseUser::Instance().bag.AddItemUnit<GemItem>(gemData, gem->itemId, 1);
}

void EquipmentHelper::SubstractSilver(int amount) { BaseUser::Instance().silver -= amount; }

void EquipmentHelper::MarkAsBagChange() {
  NotificationCenter::PostNotificationOnMT(nullptr, NT::RELOAD_BAG);
  isDirty = true;
}

void EquipmentHelper::CallAndUnsetDirty(const std::function<void()>& callback) {
  // The flag is cleared before the call, so a change marked inside the callback is kept for the
  // next time. It is cleared even when there is no callback.
  if (std::exchange(isDirty, false) && callback) callback();
}

// Each spare piece fills at most one empty place, and slots without a hero don't count. With two
// spare hats and three heroes lacking one, hats add 2.
void EquipmentHelper::PostNotify() {
  std::array<size_t, nSlotEquip> spare;
  for (int pos = 0; pos < nSlotEquip; ++pos) spare[pos] = freeEquipsByType[pos].size();
  int count = 0;
  const CollectionModel& team = BaseUser::Instance().myteam;
  for (int slot = 0; slot < nSlotHero; ++slot) {
    if (!std::dynamic_pointer_cast<BaseCharacter>(team.GetItemAtIndex(slot))) continue;
    for (int pos = 0; pos < nSlotEquip; ++pos) {
      if (equips[slot][pos] || spare[pos] == 0) continue;
      --spare[pos];
      ++count;
    }
  }
  PostBadge(BadgeType::Equip, count);
}

bool EquipmentHelper::SyncWorn(int uequipId, int number) {
  const Equip equip = GetEquipItemByUID(uequipId);
  if (!equip || !IsWearingEquip(equip.get())) return false;
  if (number < 1) {
    // The place is found through ugroupID, so it must be emptied before that is reset. The piece
    // doesn't return to the bag, and a number of 1 or more changes nothing.
    Place(equip->ugroupID, equip->pos) = nullptr;
    equip->ugroupID = -1;
    map.erase(uequipId);
  }
  return true;
}
