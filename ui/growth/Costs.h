#pragma once
// Costs, compared with what the player has.
//
// These widgets follow the player's money by themselves. After a change of the bag, call Show again.

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "model/items/GiftItem.h"
#include "ui/cells/GiftCells.h"
#include "ui/growth/Sources.h"

class Button;
class Image;
class Picture;
enum class Points;

int Owned(const GiftItem& thing);                                     // how many of its kind the player has
int Missing(const GiftItem& cost);                                    // 0 when the player has enough
int NumberIn(const std::vector<GiftItem>& costs, GiftItemType type);  // 0 when they name no such thing

std::string GreenOrRed(bool isGreen, std::string_view text);  // for a condition, on parchment

// Puts into words what is missing. Without one the player reads "Còn thiếu 3 ...".
using Complaint = std::function<std::string(const GiftItem& lacking)>;
// When something is missing, this tells the player what, and where to get it, and returns false.
bool CanPay(const std::vector<GiftItem>& costs, const Complaint& complaint = {});

// "3/5" below the thing, red while it is too little; of money only the price. A press tells where to get it.
class CostCell : public GiftCell {
 public:
  CostCell() : GiftCell("icon", "count") {}
  void Bind(Binder& b) override;
  void Show(const GiftItem& cost);
  void Show(const GiftItem& cost, int owned);  // For a thing whose stock the screen counts itself.

  std::function<void(const GiftItem&)> pressed;  // If it is set, a press calls it and explains nothing.

 protected:
  void OnCreate() override;

 private:
  void Refresh();
  void Explain();
  int Owned() const;

  std::optional<int> counted;
  Bound<Object> plus{"plus"};
};

// Cells side by side, in the middle; smaller when they are many, and a heap at the end when they are too many.
//   <CostRow id="costs" size="520,110"/>
class CostRow : public Widget {
 public:
  void Show(const std::vector<GiftItem>& list);  // Leaves out costs of 0.
  bool IsMet() const;
  const std::vector<GiftItem>& Costs() const { return costs; }

  // Set it before Show. Without it a press tells where to get the thing.
  std::function<void(const GiftItem&)> costPressed;

 private:
  std::vector<GiftItem> costs;
};

// Beside a Button, whose attributes it takes: its text, if any, then icon and amount ("price").
//   <PriceButton id="buy" style="green" text="ui_mua" size="220,64" click="Buy"/>
class PriceButton : public Component {
 public:
  void Show(const GiftItem& newPrice);            // a number of 0 reads "free"
  void Show(Points kind, int points, int owned);  // a price in the points of a feature (offers/Points.h)
  void SetText(std::string_view text);
  const GiftItem& Price() const { return price; }
  Button& GetButton() const;
  void Read(const Element& element) override;

 protected:
  void OnCreate() override;

 private:
  void Refresh();

  GiftItem price;
  std::optional<int> ownedPoints;
  Ref<Label> caption, amount;
  Ref<Picture> icon;
  Ref<Image> coin;  // in the icon's place, for money
};
