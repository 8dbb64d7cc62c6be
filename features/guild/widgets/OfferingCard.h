#pragma once
// One way to give something for something: a picture that grows with the card's place in its row, what the player
// gets, and a button with the price. 184 by 250.

#include <functional>
#include <string>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/GiftItem.h"

class Image;
class Label;
class PriceButton;

struct Offering {
  GiftItemType pictured = GiftItemType::Silver;  // silver, gold, food or hearts
  int place = 0;                                 // in its row, from 0
  std::string title, note;
  GiftItem price;
  bool isOpen = true;  // there are turns left
};

class OfferingCard : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const Offering& offering, std::function<void()> pressed);
  PriceButton& GetPriceButton() const { return *btn; }

 private:
  std::function<void()> action;
  Bound<Image> ground{"ground"}, picture{"picture"};
  Bound<Label> titleLb{"titleLb"}, noteLb{"noteLb"};
  Bound<PriceButton> btn{"btn"};
};
