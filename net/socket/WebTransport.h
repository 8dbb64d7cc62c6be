/*
 * Declares the Transport that passes the line on to a WebSocket and adds a GET which Abort can end
 * from another thread.
 */
#pragma once
// The real network.

#include <mutex>

#include "engine/network/WebSocket.h"
#include "net/socket/Transport.h"

class WebTransport : public Transport {
 public:
  std::optional<std::string> Get(const std::string& url, double timeout, std::string& problem) override;
  bool Open(const std::string& url, double timeout, std::string& problem) override;
  bool Send(std::string_view text) override { return socket.Send(text); }
  Event Receive(std::string& text, double timeout) override;
  void Close() override { socket.Close(); }
  void Wake() override { socket.Wake(); }
  void Abort() override;
  double Now() const override;

 private:
  struct Answer;

  WebSocket socket;
  std::mutex lock;  // for the two below
  // Stays after Get has returned, until the next Get replaces it.
  std::shared_ptr<Answer> waitingFor;
  // Once set it stays set, so later GETs fail at once.
  bool aborted = false;
};
