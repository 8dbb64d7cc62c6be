#pragma once
// One client's connection to the gate or to the connector. It reads and writes the text messages, without a socket.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Ref.h"

class Account;
class PracticeServer;

class Session : public Referable {
 public:
  // `send` takes whole messages, `drop` ends the connection; neither is called once the session is gone.
  Session(PracticeServer& server, std::function<void(std::string)> send, std::function<void()> drop);
  ~Session();

  void Receive(std::string_view message);

 private:
  struct Request {
    uint32_t id = 0;
    std::string route;
    JsonNode body;
  };
  static bool Read(std::string_view payload, Request& request);

  void Answer(const Request& request);
  JsonNode Handle(const Request& request);
  JsonNode Enter(const JsonNode& body);
  void TellTotals(JsonNode& reply);
  void Reply(uint32_t id, const JsonNode& body);
  void Send(const JsonNode& message);
  void Flush();
  void SendHeartbeats();
  void Leave();

  PracticeServer& server;
  std::function<void(std::string)> send;
  std::function<void()> drop;
  Account* account = nullptr;
  std::vector<std::string> outgoing;  // while a request is being answered
  bool answering = false;
};
