#pragma once
// The practice server without sockets, in the place of the network: the game's link and its web requests are answered
// at once, on the main thread.

#include <map>
#include <memory>

#include "engine/network/ScriptedHttp.h"
#include "net/socket/LocalTransport.h"
#include "practice/PracticeServer.h"
#include "practice/Session.h"

class LocalPractice : public LocalServer {
 public:
  explicit LocalPractice(PracticeOptions options = {});
  ~LocalPractice() override;

  void Step();  // Sends heartbeats and late answers; call it after stepping the clock.
  void DropLines();
  double latency = 0;  // seconds that a message travels, on the way there and on the way back

  PracticeServer server;
  ScriptedHttp http;

 private:
  std::optional<std::string> OnHandshake(const std::string& url) override;
  void OnOpen(const std::shared_ptr<LocalLine>& line, const std::string& url) override;
  void OnText(const std::shared_ptr<LocalLine>& line, const std::string& text) override;
  void OnClose(const std::shared_ptr<LocalLine>& line) override;
  void Travel(std::function<void()> arrive);
  HttpReply Answer(const HttpRequest& request);

  std::map<std::shared_ptr<LocalLine>, std::unique_ptr<Session>> sessions;
  TransportMaker network;  // the game's real transport, which the destructor puts back
};

// Points the game to a practice server: all the settings that otherwise name the operator's addresses.
void UsePracticeServer(const std::string& address);  // "http://127.0.0.1:7010"
