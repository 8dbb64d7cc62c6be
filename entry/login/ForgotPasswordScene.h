#pragma once
// Where a player who has forgotten the password leaves an e-mail address.

#include "core/ScreenController.h"

class Label;
class TextInput;

class ForgotPasswordScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 private:
  void OnSendMail() { OnCloseBtnTapped(); }  // the operator offers no way to send it

  Ref<Label> help;
  Ref<TextInput> email;
};
