#pragma once
// Keeps track of which equipment is worn where. Equipment belongs to a place in the battle team, whichever hero stands
// there. What isn't worn lies in the bag.

#include <array>

#include "core/PerPlayer.h"
#include "model/items/EquipItem.h"

class BaseCharacter;

class EquipmentHelper : public PerPlayer<EquipmentHelper> {
 public:
  static constexpr int nSlotHero = 5;
  static constexpr int nSlotEquip = 5;
  using Equip = std::shared_ptr<EquipItem>;
  using Worn = std::array<Equip, nSlotEquip>;  // by EquipPos; none where nothing is worn

  // None, or an empty list, for a place that doesn't exist.
  const Worn* GetItemsInTeamSlot(int teamSlot) const;
  Equip GetHeroEquip(int teamSlot, EquipPos pos) const;
  const std::vector<Equip>& GetFreeEquipsByPos(EquipPos pos) const;
  Equip GetEquipItemByUID(int uequipId) const;
  bool IsWearingEquip(const EquipItem* equip) const;
  static std::shared_ptr<BaseCharacter> GetCharacterInPos(int teamSlot);
  static bool HasCharInTeam();
  static bool CheckBagFull();
  static int LevelToOpen();
  static bool CheckEnoughLevelToOpen();
  static int CalcOpenedGemsByAmulet(const AmuletItem* amulet) { return amulet ? amulet->max_slot : 0; }

  // Reads what is worn. The bag has to be loaded first.
  void LoadData(const JsonNode& userBagUsed);
  void LoadEquipInBag();
  void AddEquip(const Equip& equip);  // it came into the bag
  void RemoveEquip(const EquipItem* equip);
  void RemoveAllEquipsInSlot(int teamSlot);  // back into the bag
  // Puts an unworn item on, or with none takes off what is worn there. The caller moves it out of or into the bag.
  void SetWorn(int teamSlot, EquipPos pos, const Equip& equip);
  bool UpgradeEquipItem(EquipItem& equip);  // into the next form of its chain
  void DoRemoveGemToEquip(EquipItem& equip, const GemItem* gem, const JsonNode& gemData);
  void SubstractSilver(int amount);

  void MarkAsBagChange();
  // Calls back only if MarkAsBagChange was called since the last time.
  void CallAndUnsetDirty(const std::function<void()>& callback);
  // Posts the number of empty places that equipment from the bag could fill.
  void PostNotify();

  // Applies a reply's total to a worn item: 0 removes it. Returns false when the item isn't worn.
  bool SyncWorn(int uequipId, int number);

 private:
  static bool IsValidSlot(int teamSlot) { return teamSlot >= 0 && teamSlot < nSlotHero; }
  static bool IsValidPos(EquipPos pos) { return pos >= EquipPos::hat && pos < EquipPos::None; }
  Equip& Place(int teamSlot, EquipPos pos) { return equips[teamSlot][static_cast<int>(pos)]; }
  void LoadWornEquip(const JsonNode& node);
  void LoadWornAmulet(const JsonNode& node);
  void LoadWornGem(const JsonNode& node);
  std::vector<Equip>& Free(EquipPos pos) { return freeEquipsByType[static_cast<int>(pos)]; }

  std::array<Worn, nSlotHero> equips;
  std::array<std::vector<Equip>, nSlotEquip + 1> freeEquipsByType;  // the last: of no place
  std::unordered_map<int, Equip> map;                               // worn or not, by unique id
  bool isDirty = false;
};
