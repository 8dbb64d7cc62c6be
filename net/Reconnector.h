#pragma once
// Brings the player back whenever there is no line: one attempt after another, with growing pauses, until one succeeds
// or the login ends. It belongs to GameClient and looks at the state of things each frame, so there is no news that it
// could miss. The reconnect popup, which opens while the player waits for an answer, only shows what happens here.

#include <string>

#include "engine/JsonNode.h"
#include "engine/Ref.h"

class GameClient;

class Reconnector : public Referable {
 public:
  explicit Reconnector(GameClient& newClient);

  void Update();
  void Admitted();                     // the player is in, by whatever way
  void Failed(const JsonNode& error);  // the line has ended, or an attempt of its own
  void Forget();                       // what has failed tells nothing of the next line

  void RetryConnect();         // now; an attempt that is under way goes on, or whoever keeps tapping would never get in
  std::string Status() const;  // what happens now
  // Why it takes so long, or nothing. While there is a reason, the popup offers a retry and the login.
  std::string Reason() const;

 private:
  GameClient& client;
  int failures = 0;  // since a line last held; its end is the first
  JsonNode lastError;
  bool wasAwaited = false;
  bool isLineOld = false;  // The network has gone since the player was admitted.
  double lastConnect = 0, retryAt = 0, steadyFrom = 0;
};
