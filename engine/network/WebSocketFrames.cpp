#include "engine/network/WebSocketFrames.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>
#include <wslay/wslay.h>
#include <zlib.h>

#include <deque>
#include <stdexcept>

#include "engine/text/Utf8.h"

namespace {

constexpr std::string_view kDeflate = "permessage-deflate";
constexpr size_t kWorthPacking = 64;  // a shorter text rarely gets smaller

// Every packed message ends in these four bytes, which don't travel.
constexpr std::string_view kTail("\0\0\xff\xff", 4);

char Lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }

bool IsSameName(std::string_view a, std::string_view b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return Lower(x) == Lower(y); });
}

bool ContainsWord(std::string_view text, std::string_view word) {
  const auto same = [](char x, char y) { return Lower(x) == Lower(y); };
  return std::search(text.begin(), text.end(), word.begin(), word.end(), same) != text.end();
}

std::string Base64(const unsigned char* bytes, int size) {
  std::string text(static_cast<size_t>((size + 2) / 3 * 4), '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes, size);
  return text;
}

std::string AcceptFor(std::string_view key) {
  const std::string text = std::string(key) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
  unsigned char hash[SHA_DIGEST_LENGTH];
  SHA1(reinterpret_cast<const unsigned char*>(text.data()), text.size(), hash);
  return Base64(hash, sizeof hash);
}

}  // namespace

struct WebSocketFrames::State {
  State(Role role, std::string_view extension, WebSocketLimits newLimits) : limits(newLimits) {
    wslay_event_callbacks calls{};
    calls.recv_callback = [](auto context, uint8_t* buffer, size_t size, int, void* self) {
      return static_cast<State*>(self)->GiveInput(context, buffer, size);
    };
    calls.send_callback = [](auto, const uint8_t* bytes, size_t size, int, void* self) {
      static_cast<State*>(self)->output.append(reinterpret_cast<const char*>(bytes), size);
      return static_cast<ssize_t>(size);
    };
    calls.genmask_callback = [](auto, uint8_t* buffer, size_t size, void*) {
      return RAND_bytes(buffer, static_cast<int>(size)) == 1 ? 0 : -1;
    };
    calls.on_msg_recv_callback = [](auto, const wslay_event_on_msg_recv_arg* message, void* self) {
      static_cast<State*>(self)->Receive(*message);
    };
    const auto init = role == Role::Client ? wslay_event_context_client_init : wslay_event_context_server_init;
    if (init(&context, &calls, this) != 0) throw std::bad_alloc();
    wslay_event_config_set_max_recv_msg_length(context, limits.message);

    packs = ContainsWord(extension, kDeflate);
    if (!packs) return;
    wslay_event_config_set_allowed_rsv_bits(context, WSLAY_RSV1_BIT);
    startsAnew = ContainsWord(extension, role == Role::Client ? "client_no_context" : "server_no_context");
    if (deflateInit2(&packer, Z_BEST_SPEED, Z_DEFLATED, -15, 8, Z_DEFAULT_STRATEGY) != Z_OK ||
        inflateInit2(&unpacker, -15) != Z_OK) {
      throw std::bad_alloc();
    }
  }
  ~State() {
    wslay_event_context_free(context);
    if (!packs) return;
    deflateEnd(&packer);
    inflateEnd(&unpacker);
  }
  State(const State&) = delete;
  State& operator=(const State&) = delete;

  ssize_t GiveInput(wslay_event_context_ptr from, uint8_t* buffer, size_t size) {
    if (input.empty()) {
      wslay_event_set_error(from, WSLAY_ERR_WOULDBLOCK);
      return -1;
    }
    const size_t count = std::min(size, input.size());
    std::copy_n(input.data(), count, buffer);
    input.remove_prefix(count);
    return static_cast<ssize_t>(count);
  }

  void Receive(const wslay_event_on_msg_recv_arg& message) {
    if (wslay_is_ctrl_frame(message.opcode)) return;
    std::string text(reinterpret_cast<const char*>(message.msg), message.msg_length);
    if (wslay_get_rsv1(message.rsv) && !Unpack(text)) return;
    if (message.opcode == WSLAY_TEXT_FRAME) messages.push_back(std::move(text));
  }

  bool Unpack(std::string& text) {
    text += kTail;
    std::string result;
    char buffer[16 << 10];
    unpacker.next_in = reinterpret_cast<Bytef*>(text.data());
    unpacker.avail_in = static_cast<uInt>(text.size());
    do {
      unpacker.next_out = reinterpret_cast<Bytef*>(buffer);
      unpacker.avail_out = sizeof buffer;
      const int code = inflate(&unpacker, Z_SYNC_FLUSH);
      if (code != Z_OK && code != Z_BUF_ERROR)
        return Fail(WSLAY_CODE_PROTOCOL_ERROR, "a compressed message is damaged");
      result.append(buffer, sizeof buffer - unpacker.avail_out);
      if (result.size() > limits.unpacked) return Fail(WSLAY_CODE_MESSAGE_TOO_BIG, "a message is too large unpacked");
    } while (unpacker.avail_out == 0);
    text = std::move(result);
    return true;
  }

  std::string Pack(std::string_view text) {
    std::string result;
    char buffer[16 << 10];
    packer.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    packer.avail_in = static_cast<uInt>(text.size());
    do {
      packer.next_out = reinterpret_cast<Bytef*>(buffer);
      packer.avail_out = sizeof buffer;
      deflate(&packer, Z_SYNC_FLUSH);
      result.append(buffer, sizeof buffer - packer.avail_out);
    } while (packer.avail_out == 0);
    if (startsAnew) deflateReset(&packer);
    result.resize(result.size() - kTail.size());
    return result;
  }

  bool Fail(uint16_t code, const char* why) {
    if (error.empty()) error = why;
    wslay_event_shutdown_read(context);
    wslay_event_queue_close(context, code, nullptr, 0);
    return false;
  }

  WebSocketLimits limits;
  wslay_event_context_ptr context = nullptr;
  bool packs = false;
  bool startsAnew = false;  // each message is packed without what the earlier ones held
  z_stream packer{};
  z_stream unpacker{};
  std::string_view input;
  std::string output;
  std::deque<std::string> messages;
  std::string error;
};

WebSocketFrames::WebSocketFrames(Role role, std::string_view extension, WebSocketLimits limits)
    : state(std::make_unique<State>(role, extension, limits)) {}
WebSocketFrames::~WebSocketFrames() = default;

bool WebSocketFrames::Read(std::string_view bytes) {
  if (!state->error.empty()) return false;
  state->input = bytes;
  const int code = wslay_event_recv(state->context);
  state->input = {};
  // When the other end breaks a rule, wslay stops reading and queues our close frame, although none has been received.
  if (code != 0 || (!wslay_event_get_read_enabled(state->context) && !IsCloseReceived())) {
    state->Fail(WSLAY_CODE_PROTOCOL_ERROR, "the frames break the protocol or are too large");
  }
  return state->error.empty();
}

bool WebSocketFrames::NextMessage(std::string& text) {
  if (state->messages.empty()) return false;
  text = std::move(state->messages.front());
  state->messages.pop_front();
  return true;
}

void WebSocketFrames::Write(std::string_view text) {
  const bool packed = state->packs && text.size() >= kWorthPacking;
  const std::string small = packed ? state->Pack(text) : std::string();
  const std::string_view bytes = packed ? small : text;
  const wslay_event_msg message{WSLAY_TEXT_FRAME, reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()};
  wslay_event_queue_msg_ex(state->context, &message, packed ? WSLAY_RSV1_BIT : WSLAY_RSV_NONE);
}

void WebSocketFrames::Close(uint16_t code) { wslay_event_queue_close(state->context, code, nullptr, 0); }

std::string WebSocketFrames::TakeOutput() {
  wslay_event_send(state->context);
  return std::exchange(state->output, {});
}

bool WebSocketFrames::IsCloseReceived() const { return wslay_event_get_close_received(state->context); }
const std::string& WebSocketFrames::Error() const { return state->error; }

std::string WebSocketHandshake::NewKey() {
  unsigned char bytes[16];
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("no random numbers");
  return Base64(bytes, sizeof bytes);
}

std::string WebSocketHandshake::Ask(std::string_view host, std::string_view path, std::string_view key) {
  return fmt::format(
      "GET {} HTTP/1.1\r\nHost: {}\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\n"
      "Sec-WebSocket-Key: {}\r\nSec-WebSocket-Extensions: {}\r\n\r\n",
      path, host, key, kDeflate);
}

std::string WebSocketHandshake::Answer(std::string_view requestHead, std::string& extension) {
  const std::string_view key = Header(requestHead, "Sec-WebSocket-Key");
  if (key.empty() || !IsSameName(Header(requestHead, "Upgrade"), "websocket")) return {};
  extension = ContainsWord(Header(requestHead, "Sec-WebSocket-Extensions"), kDeflate) ? kDeflate : "";
  return fmt::format(
      "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
      "Sec-WebSocket-Accept: {}\r\n{}{}{}\r\n",
      AcceptFor(key), extension.empty() ? "" : "Sec-WebSocket-Extensions: ", extension,
      extension.empty() ? "" : "\r\n");
}

bool WebSocketHandshake::IsAccepted(std::string_view answerHead, std::string_view key, std::string& extension,
                                    std::string& error) {
  const std::string_view status = answerHead.substr(0, answerHead.find("\r\n"));
  if (!status.starts_with("HTTP/1.1 101")) {
    error = fmt::format("the server refused the WebSocket: {}", status.substr(0, 80));
    return false;
  }
  if (Header(answerHead, "Sec-WebSocket-Accept") != AcceptFor(key)) {
    error = "the server's answer belongs to another WebSocket request";
    return false;
  }
  extension = Header(answerHead, "Sec-WebSocket-Extensions");
  return true;
}

std::string_view WebSocketHandshake::Header(std::string_view head, std::string_view name) {
  for (size_t start = head.find("\r\n"); start != std::string_view::npos; start = head.find("\r\n", start)) {
    start += 2;
    const std::string_view line = head.substr(start, head.find("\r\n", start) - start);
    const size_t colon = line.find(':');
    if (colon != std::string_view::npos && IsSameName(line.substr(0, colon), name)) return Trim(line.substr(colon + 1));
  }
  return {};
}
