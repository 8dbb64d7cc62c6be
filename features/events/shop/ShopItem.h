#pragma once
// An offer on a shelf: what, for how much, and how many are left today.

#include <functional>

#include "engine/scene/Component.h"

class Label;
class RecruitGiftItem;
struct ShopItemObject;

class ShopItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const ShopItemObject& offer, bool isSelected = false);

  std::function<void()> callback;  // of a press

 private:
  void OnSelectItemClicked();

  Ref<RecruitGiftItem> texIcon;
  Ref<Label> labelName, labelPrice, labelListPrice, labelDiscount, labelQuantity, labelVip;
  Ref<Object> priceDiscount, spriteExpireDash, spriteSelected, vipLock, stock;
};

// Wherever an offer shows.
void ShowOfferIcon(RecruitGiftItem& icon, const ShopItemObject& offer);
std::string OfferName(const ShopItemObject& offer);
int CountToShow(const ShopItemObject& offer);  // what is left today; 0 for a pack, and for what has no limit
