#pragma once
// Tells a player who has forgotten the password whom to write to. The operator offers no way to send a mail from here,
// so the screen asks for no address.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

class ForgotPasswordScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 private:
  void OnSendMail() { OnCloseBtnTapped(); }

  Bound<Label> help{"help"};
};
