#pragma once
// Announces gold for a connected account, or asks the player to connect the account in order to get it.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Label;

class TangVangPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;  // Takes BaseUser::type_account.

 private:
  void NhanVangClick();
  void ConnectClick();

  Bound<Label> msgLabel{"msgLabel"};
  Bound<Object> btnConnect{"btnConnect"}, imageGold{"imageGold"}, imageClose{"imageClose"};
  Bound<Button> btnNhanVang{"btnNhanVang"};
};
