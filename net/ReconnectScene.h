#pragma once
// The popup while the game finds its way back to the server. It closes itself; when that takes long, it
// says why and offers the login.

#include <memory>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "net/Reconnector.h"

class Label;
struct ReconnectObject;

class ReconnectScene : public ScreenController {
 public:
  // For GameClient::reconnectAction2: opens the popup unless there is one.
  static void Open(const ReconnectObject* = nullptr);

  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 protected:
  void OnStart() override;
  void OnFrame(float seconds) override;

 private:
  void Retry() { reconnector->RetryConnect(); }
  void ToLogin();

  std::unique_ptr<Reconnector> reconnector;
  Bound<Label> textLb{"textLb"}, reasonLb{"reasonLb"}, statusLb{"statusLb"};
  Bound<Object> waiting{"waiting"}, choice{"choice"}, ship{"ship"}, beam{"beam"}, cloud{"cloud"}, surf{"surf"};
};
