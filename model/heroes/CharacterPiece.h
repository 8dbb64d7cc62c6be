#pragma once
// Pieces of one hero. Enough of them make the hero, or raise its star.

#include "model/items/IBaseItem.h"

class CharacterPiece : public IBaseItem {
 public:
  void ParseData(const JsonNode& node) override;
  void ParseDataResource(const JsonNode& node) override { ParseData(node); }
  void ParseDataAS(const ASItem& item) override;
  int ItemIDInt() const override { return charID; }
  int UItemID() const override { return charID; }  // one stack for each hero
  bool IsSameItem(int id) const override { return id == charID; }

  int charID = 0;
  int require_quantity = 0;
};
