#pragma once
// The detail panel for use inside a popup: the count is chosen in place, an item's id says what it is used for, and the
// popup closes before another screen opens.

#include "engine/scene/Bound.h"
#include "features/inventory/bag/InventoryDetail.h"

class CountSlider;

class BagItemDetail : public InventoryDetail {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnCreate() override;
  std::string Describe(const BaseItem& shown) const override;
  ItemTypeOther UseOf(const BaseItem& shown) const override;
  void AskCount(bool isSale, Counted counted) override;
  void Leave(std::function<void()> way) override;
  void GoTo(const std::shared_ptr<BaseItem>& used, ItemTypeOther kind) override;
  void Compose(const std::shared_ptr<CharacterPiece>& piece) override;
  void OnShown() override;

 private:
  void OnSliderChanged(int count);
  void ShowSale(bool isShown);

  bool isSelling = false;
  Counted sell;
  Bound<CountSlider> sliderBar{"sliderBar"};
  Bound<Label> numberChar{"numberChar"};
  Bound<Object> scrollWidget{"scrollWidget"}, sliderObj{"sliderObj"}, confirmSellBtnl{"confirmSellBtnl"};
};
