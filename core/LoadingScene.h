#pragma once
// The overlay that is shown while a request is under way. It also tells the player when the network is missing.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

class LoadingScene : public ScreenController {
 public:
  Bound<Object> spinAnimation{"spinAnimation"}, networkNotification{"networkNotification"};
  Bound<Label> networkLb{"networkLb"};

 protected:
  void OnStart() override;
  void OnCreate() override;
  void OnFrame(float seconds) override;
};
