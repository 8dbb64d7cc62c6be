#pragma once
// The overlay that is shown while a request is under way. It also tells the player when the network is missing.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class LoadingScene : public ScreenController {
 public:
  Bound<Object> spinAnimation{"spinAnimation"}, networkNotification{"networkNotification"};

 protected:
  void OnStart() override;
  void OnCreate() override;
  void OnFrame(float seconds) override;
};
