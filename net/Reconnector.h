#pragma once
// Brings the player back after the line was lost: one attempt after another, with growing pauses, until one succeeds.
// The reconnect popup shows its texts, calls Update each frame, and lives no longer than it is needed.

#include <functional>
#include <string>

#include "engine/Ref.h"

class GameClient;
class JsonNode;

class Reconnector : public Referable {
 public:
  // `newClose` closes the popup and then calls back.
  using Close = std::function<void(std::function<void()> closed)>;
  Reconnector(GameClient& newClient, Close newClose);
  ~Reconnector();

  // Makes the first attempt. If a request has failed too often, it asks the player instead.
  void Start();
  void RetryConnect();  // now; an attempt that is under way goes on, or whoever keeps tapping would never get in
  void InternetOn();    // the network is back: no waiting now
  void Update();

  std::string Status() const;  // what happens now
  // Why it takes so long, or nothing. While there is a reason, the popup offers a retry and the login.
  const std::string& Reason() const { return reason; }

 private:
  enum class State { Asking, Pausing, Connecting, Connected };

  void Connect();
  void StopListening();
  void OnConnected();
  void OnConnectError(const JsonNode& error);

  GameClient& client;
  Close close;
  State state = State::Asking;
  std::string reason;
  int failures = 0;
  double lastConnect = 0;
  double retryAt = 0;
};
