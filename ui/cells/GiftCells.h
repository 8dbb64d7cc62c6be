#pragma once
// Rewards with their count, and their details at a press.

#include <vector>

#include "model/items/GiftItem.h"
#include "ui/cells/RecruitGiftItem.h"

class Grid;
class Label;
class ScrollView;

// What a player reads as its name, also for a thing that the game's tables don't know.
std::string GiftName(const GiftItem& gift);

// What the cells below have in common.
class GiftCell : public Component {
 public:
  const GiftItem& Gift() const { return gift; }
  void OnClick();  // shows the details beside this cell

 protected:
  void Show(const GiftItem& shown, const std::string& countText);

  GiftItem gift;
  Ref<RecruitGiftItem> icon;
  Ref<Label> count;
};

// Shows the count as "x20". It is meant for the rows of events, exchanges and shops.
class SuKienGiftItem : public GiftCell {
 public:
  void Bind(Binder& b) override;
  void SetItem(const GiftItem& i);
};

// With the name below, where the template has one: layouts "GiftItemGrid" and "GiftItemNamed".
class GiftItemGrid : public GiftCell {
 public:
  void Bind(Binder& b) override;
  void SetData(const GiftItem& data);

 private:
  Ref<Label> nameLb;
};

// Shows the bare count, "20". It doesn't react to a press; its owner may.
class GiftGridItemKN : public GiftCell {
 public:
  void Bind(Binder& b) override;
  void SetContent(const GiftItem& shown);
};

// A whole box of rewards: few stand in the middle, more begin at the left and scroll.
class UIListGift : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const std::vector<GiftItem>& list);

 private:
  Ref<Object> notifyLb;
  Ref<Grid> gridCenter, gridLeft;
  Ref<ScrollView> scroll;
};
