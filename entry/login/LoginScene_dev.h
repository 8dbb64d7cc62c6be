#pragma once
// Development builds only: a test login through the publisher's web API.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class TextInput;

class LoginScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;

 private:
  void DoLogin();
  void OnToken(const std::string& token);

  Bound<TextInput> email{"Email"}, password{"MatKhau"};
};
