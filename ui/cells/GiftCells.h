#pragma once
// Rewards with their count, and their details at a press.

#include <vector>

#include "engine/scene/Bound.h"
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
  GiftCell(const char* iconId, const char* countId) : icon(iconId), count(countId) {}
  void Show(const GiftItem& shown, const std::string& countText);

  GiftItem gift;
  Bound<RecruitGiftItem> icon;
  Bound<Label> count;
};

// Shows the count as "x20". It is meant for the rows of events, exchanges and shops.
class SuKienGiftItem : public GiftCell {
 public:
  SuKienGiftItem() : GiftCell("giftItem", "itemNumber") {}
  void Bind(Binder& b) override;
  void SetItem(const GiftItem& i);
};

// With the name below, where the template has one: layouts "GiftItemGrid" and "GiftItemNamed".
class GiftItemGrid : public GiftCell {
 public:
  GiftItemGrid() : GiftCell("itemImg", "countLb") {}
  void Bind(Binder& b) override;
  void SetData(const GiftItem& data);

 private:
  Bound<Label> nameLb{"nameLb", kIfThere};
};

// Shows the bare count, "20". It doesn't react to a press; its owner may.
class GiftGridItemKN : public GiftCell {
 public:
  GiftGridItemKN() : GiftCell("recruitGiftItem", "lGiftCount") {}
  void SetContent(const GiftItem& shown);
};

// A whole box of rewards: few stand in the middle, more begin at the left and scroll.
class UIListGift : public Component {
 public:
  void SetData(const std::vector<GiftItem>& list);

 private:
  Bound<Object> notifyLb{"notifyLb"};
  Bound<Grid> gridCenter{"gridCenter"}, gridLeft{"gridLeft"};
  Bound<ScrollView> scroll{"scroll"};
};
