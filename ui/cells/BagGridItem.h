#pragma once
// A thing of the bag in a list: equipment, gem, amulet or any other.

#include "engine/scene/Bound.h"
#include "ui/cells/GridItem.h"

class BaseItem;

class BagGridItem : public GridItem {
 public:
  BaseItem* Item() const;
  void SetData(const ItemPtr& data) override;
  void EnableNumber(bool enable) override;

 protected:
  std::string NameText() const override;  // with the level of an equipment: "Kiếm sắt +12"

 private:
  Bound<Label> number{"number"};
};
