#pragma once
// The WebSocket protocol in memory, for both ends: bytes of the network go in, whole text messages come out, and the
// other way round. The owner of the socket moves the bytes.

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

struct WebSocketLimits {
  size_t message = 8 << 20;    // bytes of one message as it arrives
  size_t unpacked = 32 << 20;  // and after inflating
};

class WebSocketFrames {
 public:
  enum class Role { Client, Server };

  // `extension` is the accepted Sec-WebSocket-Extensions; empty for no compression.
  explicit WebSocketFrames(Role role, std::string_view extension = {}, WebSocketLimits limits = {});
  ~WebSocketFrames();

  // False once the other end broke the protocol. The close frame that tells it so then waits in the output.
  bool Read(std::string_view bytes);
  bool NextMessage(std::string& text);  // the oldest message that arrived whole

  void Write(std::string_view text);
  void Close(uint16_t code = 1000);
  std::string TakeOutput();  // bytes to send: messages, but also answers to pings and to a close

  bool IsCloseReceived() const;
  const std::string& Error() const;

 private:
  struct State;
  std::unique_ptr<State> state;
};

// The opening handshake, an HTTP request that turns into a WebSocket. Heads are whole: up to the empty line.
struct WebSocketHandshake {
  static std::string NewKey();
  static std::string Ask(std::string_view host, std::string_view path, std::string_view key);
  // The server's side. Empty when the head asks for no WebSocket; `extension` is what both then speak.
  static std::string Answer(std::string_view requestHead, std::string& extension);
  static bool IsAccepted(std::string_view answerHead, std::string_view key, std::string& extension, std::string& error);
  // A header's value, whatever the case of its name; empty when it's missing.
  static std::string_view Header(std::string_view head, std::string_view name);
};
