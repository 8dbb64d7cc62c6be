#pragma once
// Development builds only: a test login through the publisher's web API.

#include "core/ScreenController.h"

class TextInput;

class LoginScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;

 private:
  void DoLogin();
  void OnToken(const std::string& token);

  Ref<TextInput> email, password;
};
