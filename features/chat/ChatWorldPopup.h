#pragma once
// The chat panel of a league as a popup. It opens with the league's key as a text; only the gallery shows it.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class ChatWorldUI;

class ChatWorldPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  Bound<ChatWorldUI> script{"script"};
};
