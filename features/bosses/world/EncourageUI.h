#pragma once
// The button that cheers the team on, with the cheers that are left, the price of the next, and what they have brought.

#include "engine/scene/Component.h"

class Button;
class Label;

class EncourageUI : public Component {
 public:
  void Bind(Binder& b) override;
  void Refresh();

 private:
  void OnEncourageClicked();
  void ShowHubText();

  Ref<Button> cheerBtn;
  Ref<Label> lblEncouage, lblCoin, cheeredLb, encourageHUD;
  Ref<Object> cheered;
};
