#pragma once
// An amulet: set on an equipment, it adds a stat, opens sockets for gems, and gives more when several items of one
// hero carry the same amulet.

#include <array>
#include <vector>

#include "engine/drawing/Geometry.h"
#include "model/items/BaseItem.h"
#include "model/items/EquipPos.h"
#include "model/items/ItemValue.h"
#include "model/player/SharedList.h"

struct AmuletItemValue {
  void ParseData(const JsonNode& node);

  int silver = 0;  // what setting the amulet costs
  int hp = 0;
  int attack = 0;
  int defense = 0;
  int hp_regeneration = 0;
  int attack_speed = 0;
  SharedList<ItemValue> cell_open_2, cell_open_4, cell_open_5;  // for two, four, five items with this amulet
};

class AmuletItem : public BaseItem {
 public:
  struct SetBonus {
    int pieces = 0;  // of one hero that have to carry the amulet
    std::string stats;
  };

  AmuletItem() { type_items = ItemType::Amulet; }

  void ParseData(const JsonNode& node) override;
  void ParseDataAS(const ASItem& item) override;
  void ParseDataFromResource(const JsonNode& node) override;
  void UpdateFromResource();
  std::shared_ptr<BaseItem> Clone() const override;

  int amulets_id() const { return itemId; }
  // The number of copies that setting the amulet uses up.
  int require() const { return color < 4 ? 5 : 10; }
  Color amuletColor() const;
  int GetValue(EquipPos pos) const;  // what it adds to the stat of that place
  std::string GetValueAsString(EquipPos pos) const;
  std::string Describe(EquipPos pos) const;  // name and value, in its colour
  std::array<SetBonus, 3> SetBonuses() const;
  bool AddToEquip(int uequipId);  // false when the player has none left

  // Notes that `coming` is on the equipment and `going` is no longer. Returns true when one has replaced the other.
  static bool ReplaceAmuletToEquip(int uequipId, AmuletItem* coming, AmuletItem* going);
  static std::string GetAmuletCellValuesAsString(const SharedList<ItemValue>& values);  // "HP +100, Công +5%"

  std::vector<int> collection_uequip_id;  // equipment that carries it
  AmuletItemValue value;
  int max_slot = 0;  // sockets that it opens

 private:
  void ReadPlaces(const JsonNode& node);
};
