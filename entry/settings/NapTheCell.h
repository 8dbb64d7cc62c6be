#pragma once
// One kind of card, and what it brings.

#include <array>
#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;
class SuKienGiftItem;

class NapTheCell : public Component {
 public:
  void Bind(Binder& b) override;
  void setExchanged(bool exchanged);  // one that was exchanged can't be pressed

  std::function<void(NapTheCell&)> onExchangeCard;
  int cellIndex = 0;

 private:
  void Exchange();

  BoundRow<SuKienGiftItem, 3> giftItemList{"gift{}"};
  Bound<SuKienGiftItem> exchangeItem{"exchangeItem"};
  Bound<Button> acceptButtonSprite{"acceptButtonSprite"};
};
