#pragma once
// One WebSocket connection as a client, for a thread of its own that may wait. Certificates are always checked.

#include <atomic>
#include <memory>
#include <string>
#include <string_view>

#include "engine/network/WebSocketFrames.h"

struct Url;

class WebSocket {
 public:
  enum class Event { None, Message, Closed, Error };  // an error is a peer that breaks the protocol

  explicit WebSocket(WebSocketLimits limits = {});
  ~WebSocket();

  // "wss://host:port/path"; waits until the server has agreed or refused. Times are seconds.
  bool Open(const std::string& url, double timeout);
  bool Send(std::string_view text);  // never waits: what the network doesn't take now leaves during Receive
  Event Receive(std::string& text, double timeout);
  void Close();
  const std::string& Problem() const { return problem; }  // why it didn't open, or ended

  // From any thread. Wake ends a wait in Receive; after Abort nothing waits any more, and nothing opens.
  void Wake();
  void Abort();

  // A file of certificates to trust in place of the system's.
  static void TrustOnly(const std::string& file);

 private:
  struct Line;

  bool Connect(const Url& url, double end);
  bool Agree(const Url& url, double end);
  bool Wait(double seconds, bool forWriting);
  bool Flush();
  bool ReadMore(std::string& bytes);
  bool Fail(std::string why);

  WebSocketLimits limits;
  void* multi;  // curl's, the only part that other threads touch
  std::unique_ptr<Line> line;
  std::string problem;
  std::atomic<bool> aborted{false};
};
