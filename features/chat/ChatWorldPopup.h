#pragma once
// The chat of a league on its own. Takes the league's key, as a text.

#include "core/ScreenController.h"

class ChatWorldUI;

class ChatWorldPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<ChatWorldUI> script;
};
