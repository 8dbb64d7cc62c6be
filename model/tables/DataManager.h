#pragma once
// The tables of the game: heroes, treasures, equipment, items, amulets and gems. They are read when the player enters a
// server and never change. Looking up an unknown id gives none. This class also applies the totals of replies to the
// player (DataManagerSync.cpp) and names rewards (DataManagerGifts.cpp).

#include <map>
#include <string>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryItem.h"
#include "model/items/AmuletItem.h"
#include "model/items/EquipItem.h"
#include "model/items/GemItem.h"
#include "model/items/GiftItemType.h"
#include "model/items/OtherItem.h"
#include "model/tables/ConfigRecords.h"
#include "model/tables/Table.h"

struct GiftItem;

class DataManager : public PerPlayer<DataManager> {
 public:
  using Done = std::function<void(bool)>;

  // Not inline: the tables' templates would be made anew in every file that includes this one.
  DataManager();
  ~DataManager();

  void GetResourceData2(Done done);  // what entering a server needs: the features that are on, and all tables
  bool ReadResourceDataDB();
  void ScheduleNotify();  // daily reminders of the tavern

  const BaseCharacter* GetCharacterById(int id) const;
  const EquipItem* GetEquipById(int id) const;
  const AccessoryItem* GetAccessoryById(int id) const;
  const OtherItem* GetOtherItemById(int id) const;
  const AmuletItem* GetAmuletItemById(int id) const;
  const GemItem* GetGemItemById(int id) const;
  const EquipItem* GetEquipUpgradeById(int id) const;                        // the next form
  std::vector<const EquipItem*> GetEquipsUpgradeSequenceById(int id) const;  // all forms of its chain but the last
  bool IsGemMaxCompose(ItemValue::Type type, int pos) const;
  const ConfigDrop* GetDropConfig(DropItemType type) const;
  std::vector<std::vector<const BaseCharacter*>> GetAllCharacters() const;  // by quality: 3, 4 and 5, 2, 1

  // In the order of their files.
  std::shared_ptr<const TableOf<BaseCharacter>> Characters;
  std::shared_ptr<const TableOf<EquipItem>> Equips;
  std::shared_ptr<const TableOf<AccessoryItem>> Accessories;
  std::shared_ptr<const TableOf<OtherItem>> Others;
  std::shared_ptr<const TableOf<AmuletItem>> Amulets;
  std::shared_ptr<const TableOf<GemItem>> Gems;

  // Replies and the push "onsync" say in "add" and "subtract" what the player now holds.
  void SyncAS(const JsonNode& body);
  void UpdateAccessoryUI();
  // Read a whole collection again.
  void SyncCharacter();
  void SyncCharacterPiece();
  void SyncAccessory();
  void SyncAccessoryPiece();

  // Rewards, costs and prices of any kind.
  std::string GetNameOfItem(const GiftItem& item) const;
  struct Info {
    std::string name, desc;
  };
  Info GetGiftInfo(const GiftItem& item) const;              // for a tooltip
  int GetItemQuantity(int itemId, GiftItemType type) const;  // that the player owns
  bool CheckItemQuantity(const GiftItem& item, int required) const;
  const IBaseItem* GetItemByIdAndType(int id, GiftItemType type) const;  // the template, for the hub's tooltips

  // Reads the ways to recruit from the server into BaseConfig; NT::UPDATE_RECRUIT tells that they have come.
  void GetRecruitConfig(Done done = {});

  int maxHeart = 0;            // hearts come back up to here
  int timeHeart = 0;           // seconds for each
  int scanActivityLevel = 55;  // who may sweep the tower: players of this level,
  int scanActivityVip = 4;     // or of this VIP level

 private:
  template <class T>
  bool ReadTable(std::shared_ptr<const TableOf<T>>& table, const char* file, const char* key);
  void ReadRules(const JsonNode& root);
  void ApplyDeltas(const JsonNode& body);

  // Tables that a later load has replaced. They are kept because owned things may still point into them.
  std::vector<std::shared_ptr<const void>> replaced;
  std::map<DropItemType, ConfigDrop> dropItem;
  std::array<int, ItemValue::None> maxGemPos{};  // highest tier of each type
};
