#pragma once
// Brings the player back after the line was lost: one attempt after another until one succeeds. The reconnect popup
// shows its text, calls Update each frame, and lives no longer than it is needed.

#include <functional>
#include <string>

#include "engine/Ref.h"

class GameClient;

class Reconnector : public Referable {
 public:
  // `newClose` closes the popup and then calls back.
  using Close = std::function<void(std::function<void()> closed)>;
  Reconnector(GameClient& newClient, Close newClose);
  ~Reconnector();

  void RetryConnect();
  void InternetOn();  // the network is back: no waiting now
  void OnFocus() { index = 0; }
  void Update();

  const std::string& Text() const { return text; }

 private:
  void OnConnected();
  void OnConnectError();
  void UpdateText();

  GameClient& client;
  Close close;
  std::string text;
  int index = 0;
  double lastConnect = 0;
  double lastUpdateText = 0;
  double retryAt;
  bool isConnected = false;
  bool isConnecting = false;
};
