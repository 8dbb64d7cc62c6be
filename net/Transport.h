#pragma once
// What the link to the game server needs of the network below it: a GET for the handshake, then one line of text
// messages. WebTransport is the real one, LocalTransport serves a server in the same process, FailingTransport fails
// on demand.
// Everything but Interrupt is called on the link's own thread, which may wait in it.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Transport {
 public:
  enum class Event { None, Message, Closed, Error };

  virtual ~Transport() = default;

  // The body of the answer; nothing when it failed, and `error` then says why. Times are seconds.
  virtual std::optional<std::string> Get(const std::string& url, double timeout, std::string& error) = 0;

  virtual bool Open(const std::string& url, double timeout, std::string& error) = 0;
  virtual bool Send(std::string_view text) = 0;
  // The next thing that happens on the line, or None when nothing did in time.
  virtual Event Receive(std::string& text, double timeout) = 0;
  virtual void Close() = 0;

  // From any thread: a wait in progress ends at once, or the next one does.
  virtual void Interrupt() = 0;

  // A local server answers at once and on the caller's thread: the link then runs without a thread and without its
  // pace, and asks to be told when there is something to receive.
  virtual bool IsLocal() const { return false; }
  virtual void WhenReady(std::function<void()>) {}
};

using TransportMaker = std::function<std::unique_ptr<Transport>()>;
