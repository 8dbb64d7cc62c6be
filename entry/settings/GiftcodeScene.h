#pragma once
// A form in which the player trades a gift code for rewards.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class TextInput;

class GiftcodeScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 private:
  void OnBtnAcceptClicked();
  void OnReceived(const JsonNode& reply);

  Bound<TextInput> inputGiftCode{"inputGiftCode"};
};
