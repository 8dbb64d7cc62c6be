#pragma once
// The overlay that is shown while a request is under way. It also tells the player when the network is missing.

#include "core/ScreenController.h"

class LoadingScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

  Ref<Object> spinAnimation;
  Ref<Object> networkNotification;

 protected:
  void OnStart() override;
  void OnCreate() override;
  void OnFrame(float seconds) override;
};
