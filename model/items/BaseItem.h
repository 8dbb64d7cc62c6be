#pragma once
// A thing of the bag; base of equipment, gems, amulets and all others.

#include "model/items/IBaseItem.h"

enum class ItemType { None = 0, Equip, Item, Gem, Amulet };

class BaseItem : public IBaseItem {
 public:
  void ParseData(const JsonNode& node) override;
  void ParseDataResource(const JsonNode& node) override { ParseData(node); }
  void ParseDataAS(const ASItem& item) override;
  // An entry of the player's bag: own ids and state, the rest from the template.
  virtual void ParseDataFromResource(const JsonNode& node) = 0;
  virtual std::shared_ptr<BaseItem> Clone() const = 0;

  int ItemIDInt() const override { return itemId; }
  int UItemID() const override { return uItemId; }
  bool IsSameItem(int id) const override { return id == itemId; }

  static int uid();  // the player's own id, which requests carry; 0 when there is none

  int itemId = 0;
  int uItemId = 0;
  ItemType type_items = ItemType::None;
  int price = 0;  // in silver
  int color = 0;  // quality
  std::string desc;
};
