#pragma once
// A gem: sits in a socket of an equipment and adds its stat.

#include <vector>

#include "model/items/BaseItem.h"
#include "model/items/ItemValue.h"
#include "model/player/SharedList.h"

class GemItem : public BaseItem {
 public:
  static constexpr int kGemsToCompose = 3;  // of one tier, for one of the next

  struct Place {
    int uequip_id = 0;
    int pos = 0;  // socket, from 0
  };

  GemItem() { type_items = ItemType::Gem; }

  void ParseData(const JsonNode& node) override;
  void ParseDataAS(const ASItem& item) override;
  void ParseDataFromResource(const JsonNode& node) override;
  void UpdateFromResource();
  std::shared_ptr<BaseItem> Clone() const override;

  void AddEquip(int uequipId, int socket) { collection_uequip_id.push_back({uequipId, socket}); }
  bool RemoveEquip(int uequipId);
  std::string GetValueAsString() const;  // of the first stat
  static int Compare(const GemItem& x, const GemItem& y) { return (x.type > y.type) - (x.type < y.type); }

  SharedList<ItemValue> values;
  ItemValue::Type type = ItemValue::None;   // gems of one type merge into the next tier
  int pos = 0;                              // tier, from 0
  std::vector<Place> collection_uequip_id;  // where copies of it are set

 private:
  void ReadPlaces(const JsonNode& list);
};
