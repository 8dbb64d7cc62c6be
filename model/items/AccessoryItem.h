#pragma once
// A treasure. A hero wears it in a numbered place, and it gains levels when other treasures are fed to it.

#include "engine/drawing/Geometry.h"
#include "model/heroes/CharacterRelationship.h"
#include "model/items/IBaseItem.h"
#include "model/items/ItemValue.h"
#include "model/player/SharedList.h"

class AccessoryItem : public IBaseItem {
 public:
  void ParseData(const JsonNode& node) override;
  void ParseDataResource(const JsonNode& node) override;
  void ParseDataAS(const ASItem& item) override;
  int ItemIDInt() const override { return accesID; }
  int UItemID() const override { return uAccesID; }

  void DataAccessWithDataResource(const AccessoryItem& resource);
  Color accessoryColor() const;
  bool IsWorn() const { return ucharID != -1; }
  int ExpAsFood() const { return curExpLevel + addExp + additionalExp; }

  int uAccesID = 0;
  int accesID = 0;
  int level = 0;
  int curExpLevel = 0;
  int addExp = 0;  // what it is worth as food
  int additionalExp = 0;
  int ucharID = -1;  // the hero that wears it
  int char_pos = 0;  // its place there, from 1
  int color = 0;     // quality, 1 to 5
  int requirePieces = 5;
  std::string desc;
  SharedList<ItemValue> values;  // at level 0
  SharedList<CharacterRelationship> relationships;

  int accessoryNum = 0;  // its number in a selection to feed from
};

// Pieces of one treasure.
class AccessoryItemPiece : public IBaseItem {
 public:
  void ParseData(const JsonNode& node) override;
  void ParseDataResource(const JsonNode& node) override { ParseData(node); }
  void ParseDataAS(const ASItem& item) override;
  int ItemIDInt() const override { return acessID; }
  int UItemID() const override { return acessID; }
  bool IsSameItem(int id) const override { return id == acessID; }

  std::shared_ptr<AccessoryItem> GetComposedItem() const;  // new and unworn; none without a template

  int acessID = 0;
  int nCompose = 10;  // pieces that one step of composing takes
};

// A stat that a treasure gives to one hero only.
struct AccesItemRelationship : ItemValue {
  AccesItemRelationship(int charID, std::string_view type, float value, std::string_view operatorText)
      : ItemValue(type, value, operatorText), charID(charID) {}
  AccesItemRelationship(int charID, Type type, float value, OperatorType operatorType)
      : ItemValue(type, value, operatorType), charID(charID) {}
  std::string GetValueAsString() const { return std::to_string(charID) + "\n" + ItemValue::GetValueAsString(); }

  int charID;
};
