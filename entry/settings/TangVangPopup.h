#pragma once
// Announces gold for a connected account, or asks the player to connect the account in order to get it.

#include "core/ScreenController.h"

class Button;
class Label;

class TangVangPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;  // Takes BaseUser::type_account.

 private:
  void NhanVangClick();
  void ConnectClick();

  Ref<Label> msgLabel;
  Ref<Object> btnConnect, imageGold, imageClose;
  Ref<Button> btnNhanVang;
};
