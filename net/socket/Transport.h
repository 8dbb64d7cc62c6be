#pragma once
// What the link to the game server needs of the network below it: a GET for the handshake, then one line of text
// messages. WebTransport is the real one, LocalTransport reaches a server in the same process, FailingTransport fails
// on demand.
// Everything but Wake and Abort is called on the link's own thread, which may wait in it. Times are seconds.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Transport {
 public:
  enum class Event { None, Message, Closed, Error };  // an error is a peer that breaks the protocol

  virtual ~Transport() = default;

  // The body of the answer; nothing when it failed, and `problem` then says why.
  virtual std::optional<std::string> Get(const std::string& url, double timeout, std::string& problem) = 0;

  virtual bool Open(const std::string& url, double timeout, std::string& problem) = 0;
  virtual bool Send(std::string_view text) = 0;
  // The next thing that happens on the line; None when nothing did in time, or when somebody woke the thread.
  virtual Event Receive(std::string& text, double timeout) = 0;
  virtual void Close() = 0;

  // From any thread. After Abort nothing waits any more, and nothing opens.
  virtual void Wake() = 0;
  virtual void Abort() = 0;

  virtual double Now() const = 0;  // by the clock that its waits go by

  // A local server answers at once and on the caller's thread. The link then runs without a thread and without its
  // pace, and is told when there is something to receive.
  virtual bool IsLocal() const { return false; }
  virtual void WhenReady(std::function<void()>) {}
};

using TransportMaker = std::function<std::unique_ptr<Transport>()>;
