#pragma once
// The popup while the player waits for an answer and there is no line. It closes itself when the Reconnector has
// brought the player back; when that takes long, it says why and offers the login.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

class ReconnectScene : public ScreenController {
 public:
  // For GameClient::reconnectAction2: opens the popup unless there is one.
  static void Open();

  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnHide() override;

 protected:
  void OnStart() override;
  void OnFrame(float seconds) override;

 private:
  void Retry();
  void ToLogin();

  Bound<Label> textLb{"textLb"}, reasonLb{"reasonLb"}, statusLb{"statusLb"};
  Bound<Object> waiting{"waiting"}, choice{"choice"}, ship{"ship"}, beam{"beam"}, cloud{"cloud"}, surf{"surf"};
};
