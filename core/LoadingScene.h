#pragma once
// The overlay that shows while a request is under way, and that the network is missing if it is.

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
