#pragma once
// An offer on a shelf: what, for how much, and how many are left today.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class RecruitGiftItem;
struct ShopItemObject;

class ShopItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const ShopItemObject& offer, bool isSelected = false);

  std::function<void()> callback;  // Runs when the cell is tapped.

 private:
  void OnSelectItemClicked();

  Bound<RecruitGiftItem> texIcon{"texIcon"};
  Bound<Label> labelName{"labelName"}, labelPrice{"labelPrice"}, labelListPrice{"labelListPrice"};
  Bound<Label> labelDiscount{"labelDiscount"}, labelQuantity{"labelQuantity"}, labelVip{"labelVip"};
  Bound<Object> priceDiscount{"priceDiscount"}, spriteExpireDash{"spriteExpireDash"};
  Bound<Object> spriteSelected{"spriteSelected"}, vipLock{"vipLock"}, stock{"stock"};
};

// The cell, the counter and the quantity popup all show an offer through these.
void ShowOfferIcon(RecruitGiftItem& icon, const ShopItemObject& offer);
std::string OfferName(const ShopItemObject& offer);
// How many are left today; 0 for a pack and for an offer without a daily limit.
int CountToShow(const ShopItemObject& offer);
