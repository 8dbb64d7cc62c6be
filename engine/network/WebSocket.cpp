#include "engine/network/WebSocket.h"

#include <curl/curl.h>
#include <sys/socket.h>

#include <chrono>
#include <csignal>
#include <mutex>

#include "engine/network/Url.h"

namespace {

constexpr size_t kLongestHead = 16 << 10;

std::mutex trustLock;
std::string trustedFile;

// The game's clock can stand still in a test; a network can't.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

// As it stands in an address.
std::string HostOf(const Url& url) { return url.host.find(':') == std::string::npos ? url.host : "[" + url.host + "]"; }

}  // namespace

struct WebSocket::Line {
  ~Line() {
    if (!easy) return;
    // The system would go on delivering what the server hasn't taken yet, long after somebody has given up waiting.
    constexpr linger kAtOnce{.l_onoff = 1, .l_linger = 0};
    if (isUnanswered) setsockopt(socket, SOL_SOCKET, SO_LINGER, &kAtOnce, sizeof kAtOnce);
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
  }
  CURLM* multi = nullptr;
  CURL* easy = nullptr;
  curl_socket_t socket = CURL_SOCKET_BAD;
  std::unique_ptr<WebSocketFrames> frames;
  std::string output;
  bool isUnanswered = false;  // Nothing has come since the last message was sent.
  bool over = false;          // the network has ended it; messages that came before are still to be read
};

WebSocket::WebSocket(WebSocketLimits newLimits) : limits(newLimits) {
  static const CURLcode ready = [] {
    std::signal(SIGPIPE, SIG_IGN);  // a TLS write to a line that is gone raises it, and would end the game
    return curl_global_init(CURL_GLOBAL_DEFAULT);
  }();
  multi = ready == CURLE_OK ? curl_multi_init() : nullptr;
  if (!multi) throw std::bad_alloc();
}

WebSocket::~WebSocket() {
  Close();
  curl_multi_cleanup(multi);
}

bool WebSocket::Open(const std::string& url, double timeout) {
  Close();
  problem.clear();
  const std::optional<Url> address = Url::Parse(url);
  if (!address || !(address->scheme == "wss" || address->scheme == "ws")) return Fail("not a WebSocket address");
  if (address->scheme == "ws" && !address->IsLoopback()) return Fail("refused: only wss may leave this machine");
  const double end = Now() + timeout;
  if (Connect(*address, end) && Agree(*address, end)) return true;
  line.reset();
  return false;
}

bool WebSocket::Connect(const Url& url, double end) {
  const std::string server = fmt::format("{}://{}:{}", url.scheme == "wss" ? "https" : "http", HostOf(url), url.port);
  line = std::make_unique<Line>();
  line->multi = multi;
  CURL* easy = line->easy = curl_easy_init();
  if (!easy) throw std::bad_alloc();
  curl_easy_setopt(easy, CURLOPT_URL, server.c_str());
  curl_easy_setopt(easy, CURLOPT_CONNECT_ONLY, 1L);
  curl_easy_setopt(easy, CURLOPT_HTTP_VERSION, static_cast<long>(CURL_HTTP_VERSION_1_1));  // HTTP/2 has no upgrade
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // doesn't wait for a name server that is gone
  curl_easy_setopt(easy, CURLOPT_TCP_KEEPALIVE, 1L);
  if (url.IsLoopback()) curl_easy_setopt(easy, CURLOPT_PROXY, "");
  {
    const std::lock_guard lock(trustLock);
    if (!trustedFile.empty()) curl_easy_setopt(easy, CURLOPT_CAINFO, trustedFile.c_str());
  }
  curl_multi_add_handle(multi, easy);

  for (int running = 1; running > 0;) {
    curl_multi_perform(multi, &running);
    if (aborted) return Fail("given up");
    if (running > 0 && Now() >= end) return Fail("no connection in time");
    if (running > 0) curl_multi_poll(multi, nullptr, 0, std::max(1, static_cast<int>((end - Now()) * 1000)), nullptr);
  }
  int left = 0;
  const CURLMsg* message = curl_multi_info_read(multi, &left);
  if (!message || message->data.result != CURLE_OK) {
    return Fail(message ? curl_easy_strerror(message->data.result) : "no connection");
  }
  curl_easy_getinfo(easy, CURLINFO_ACTIVESOCKET, &line->socket);
  return line->socket != CURL_SOCKET_BAD || Fail("no connection");
}

bool WebSocket::Agree(const Url& url, double end) {
  const std::string key = WebSocketHandshake::NewKey();
  line->output = WebSocketHandshake::Ask(fmt::format("{}:{}", HostOf(url), url.port), url.path, key);
  std::string head;
  size_t size = std::string::npos;
  while (size == std::string::npos) {
    line->over = !Flush() || !ReadMore(head);
    size = head.find("\r\n\r\n");
    if (size == std::string::npos && line->over) return Fail("the server hung up");
    if (aborted) return Fail("given up");
    if (size == std::string::npos && head.size() > kLongestHead) return Fail("the server speaks no HTTP");
    if (size == std::string::npos && Now() >= end) return Fail("no answer in time");
    if (size == std::string::npos) Wait(end - Now(), !line->output.empty());
  }
  size += 4;
  std::string extension;
  if (!WebSocketHandshake::IsAccepted(std::string_view(head).substr(0, size), key, extension, problem)) return false;
  line->frames = std::make_unique<WebSocketFrames>(WebSocketFrames::Role::Client, extension, limits);
  line->frames->Read(std::string_view(head).substr(size));  // an eager server's first frames; Receive tells the rest
  return true;
}

bool WebSocket::Send(std::string_view text) {
  if (!line || line->over) return false;
  line->frames->Write(text);
  line->isUnanswered = true;
  line->output += line->frames->TakeOutput();
  line->over = !Flush();
  return !line->over;
}

WebSocket::Event WebSocket::Receive(std::string& text, double timeout) {
  if (!line) return Event::Closed;
  for (const double end = Now() + timeout;;) {
    if (line->frames->NextMessage(text)) return Event::Message;
    if (!line->frames->Error().empty()) {
      problem = line->frames->Error();
      return Event::Error;
    }
    if (line->over || line->frames->IsCloseReceived()) {
      if (problem.empty()) problem = "the server ended the connection";
      return Event::Closed;
    }

    std::string bytes;
    const bool alive = ReadMore(bytes);
    if (!bytes.empty()) line->frames->Read(bytes);
    line->output += line->frames->TakeOutput();
    line->over = !Flush() || !alive;
    if (!bytes.empty() || line->over) continue;
    if (aborted || Now() >= end) return Event::None;
    if (!Wait(end - Now(), !line->output.empty())) return Event::None;
  }
}

void WebSocket::Close() {
  if (line && line->frames && !line->over) {
    line->frames->Close();
    line->output += line->frames->TakeOutput();
    Flush();
  }
  line.reset();
}

void WebSocket::Wake() { curl_multi_wakeup(multi); }

void WebSocket::Abort() {
  aborted = true;
  Wake();
}

void WebSocket::TrustOnly(const std::string& file) {
  const std::lock_guard lock(trustLock);
  trustedFile = file;
}

// False when somebody woke the thread before the network did.
bool WebSocket::Wait(double seconds, bool forWriting) {
  curl_waitfd socket{line->socket, static_cast<short>(CURL_WAIT_POLLIN | (forWriting ? CURL_WAIT_POLLOUT : 0)), 0};
  int ready = 0;
  const int milliseconds = std::clamp(static_cast<int>(std::ceil(seconds * 1000)), 0, 60'000);
  curl_multi_poll(multi, &socket, 1, milliseconds, &ready);
  return ready > 0;
}

bool WebSocket::Flush() {
  while (!line->output.empty()) {
    size_t sent = 0;
    const CURLcode code = curl_easy_send(line->easy, line->output.data(), line->output.size(), &sent);
    line->output.erase(0, sent);
    if (code == CURLE_AGAIN) return true;
    if (code != CURLE_OK) return false;
  }
  return true;
}

// Adds what has arrived. False once the connection is gone.
bool WebSocket::ReadMore(std::string& bytes) {
  char buffer[16 << 10];
  for (size_t got = 0;; bytes.append(buffer, got)) {
    const CURLcode code = curl_easy_recv(line->easy, buffer, sizeof buffer, &got);
    if (code == CURLE_AGAIN) return true;
    if (code != CURLE_OK || got == 0) return false;
    line->isUnanswered = false;
    if (bytes.size() > limits.message) return true;
  }
}

bool WebSocket::Fail(std::string why) {
  if (problem.empty()) problem = std::move(why);
  return false;
}
