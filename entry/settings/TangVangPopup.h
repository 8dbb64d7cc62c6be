#pragma once
// Gold that waits for the player: for an account that is connected, or once it is.

#include "core/ScreenController.h"

class Button;
class Label;

class TangVangPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;  // the kind of the player's account

 private:
  void NhanVangClick();
  void ConnectClick();

  Ref<Label> msgLabel;
  Ref<Object> btnConnect, imageGold, imageClose;
  Ref<Button> btnNhanVang;
};
