#pragma once
// What a chest holds, and the button that takes it.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/items/GiftItem.h"

class Button;
class Label;
class UIListGift;

struct BoxNotifyPopupData {
  std::string title;
  int status = 0;  // 1: can be taken now, 2: was taken, others: not yet
  std::vector<GiftItem> gifts;
  std::function<void(bool)> callback;  // with true when the player takes it
};

class BoxNotifyPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnClickReceive();

  Bound<Label> title{"title"};
  Bound<Button> Btn{"Btn"};
  Bound<UIListGift> gifts{"gifts"};
  std::function<void(bool)> callback;
};
