#pragma once
// A thing of the bag in a list: equipment, gem, amulet or any other.

#include "ui/cells/GridItem.h"

class BaseItem;

class BagGridItem : public GridItem {
 public:
  void Bind(Binder& b) override;

  BaseItem* Item() const;
  void SetData(const ItemPtr& data) override;
  void EnableNumber(bool enable) override;

 protected:
  std::string NameText() const override;  // with the level of an equipment: "Kiếm sắt +12"

 private:
  Ref<Label> number;
};
