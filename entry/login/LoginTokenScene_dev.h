#pragma once
// Development builds only: an operator logs in, and goes on as the player whose token was typed.

#include "engine/scene/Bound.h"
#include "entry/login/LoginVersion2Scene.h"

class LoginTokenScene : public LoginVersion2Scene {
 protected:
  void OnStart() override;
  void OnTyping(bool isTyping) override;
  void OnLoggedIn(const std::string& token) override;

 private:
  Bound<TextInput> tokenInput{"tokenInput"};
  Bound<Object> gameIcon{"icon"};
};
