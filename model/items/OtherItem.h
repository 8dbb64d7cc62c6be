#pragma once
// A general item: material, ticket, key, card.

#include "model/items/BaseItem.h"

// What using the item leads to.
enum class ItemTypeOther {
  None = 0,
  THANGCAPTRANGBI,  // composing equipment
  CHIEUMO,          // recruiting
  TANGSAOVOHIEP,    // a hero's star
  BOIDUONG,         // cultivation
  DOTPHA,           // breakthrough
  THANGCAPKYNANG,   // a hero's skill
  TANHON,
  KHIEUCHIENLOIDAI,
  TANGSAOTHANTHU,
  DOITENTHANHVIEN,  // another name for the player
  DOITENBANGHOI,    // another name for the guild
  JSONVALUE,        // used at once, as many as the player likes
  CHIAVANG,         // keys for the chests
  CHIABAC,
  CHIADONG,
  KHAC
};

class OtherItem : public BaseItem {
 public:
  OtherItem() { type_items = ItemType::Item; }

  void ParseData(const JsonNode& node) override;
  void ParseDataAS(const ASItem& item) override;
  void ParseDataFromResource(const JsonNode& node) override;
  void UpdateFromResource();
  std::shared_ptr<BaseItem> Clone() const override;

  int value = 0;  // what one unit gives
  int pos = 0;
  int expGodPet = 0;  // what one unit gives a beast that eats it
  ItemTypeOther typeOther = ItemTypeOther::None;
};
