#pragma once
// A game server in the same process, without sockets: tests and the practice server's routes answer at once.

#include <deque>

#include "net/socket/Transport.h"

// The server's end of one line. Text is what would travel as one WebSocket message, such as "2::" or "3:::...".
class LocalLine {
 public:
  void Send(std::string text);  // to the client
  void Drop();                  // as if the network went away

 private:
  friend class LocalTransport;
  std::deque<std::string> toClient;
  bool dropped = false;
  std::function<void()> ready;
};

class LocalServer {
 public:
  virtual ~LocalServer() = default;
  // The answer to GET /socket.io/1/...; nothing stands for a server that can't be reached.
  virtual std::optional<std::string> OnHandshake(const std::string& url) = 0;
  virtual void OnOpen(const std::shared_ptr<LocalLine>& line, const std::string& url) = 0;
  virtual void OnText(const std::shared_ptr<LocalLine>& line, const std::string& text) = 0;
  virtual void OnClose(const std::shared_ptr<LocalLine>&) {}  // once for each line, whoever ended it
};

class LocalTransport : public Transport {
 public:
  explicit LocalTransport(LocalServer& newServer) : server(newServer) {}
  ~LocalTransport() override { Close(); }

  std::optional<std::string> Get(const std::string& url, double timeout, std::string& problem) override;
  bool Open(const std::string& url, double timeout, std::string& problem) override;
  bool Send(std::string_view text) override;
  Event Receive(std::string& text, double timeout) override;
  void Close() override;
  void Wake() override {}
  void Abort() override {}
  double Now() const override;
  bool IsLocal() const override { return true; }
  void WhenReady(std::function<void()> tell) override { ready = std::move(tell); }

 private:
  LocalServer& server;
  std::shared_ptr<LocalLine> line;
  std::function<void()> ready;
};
