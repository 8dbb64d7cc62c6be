/*
 * Carries the link's traffic by direct calls into a LocalServer. Text from the client reaches the
 * server inside Send itself, while text from the server waits on the LocalLine until Receive takes
 * it.
 */
#include "net/socket/LocalTransport.h"

#include "engine/Clock.h"

void LocalLine::Send(std::string text) {
  if (dropped) return;
  toClient.push_back(std::move(text));
  if (ready) ready();
}

void LocalLine::Drop() {
  dropped = true;
  if (ready) ready();
}

std::optional<std::string> LocalTransport::Get(const std::string& url, double, std::string& problem) {
  auto answer = server.OnHandshake(url);
  if (!answer) problem = "the server can't be reached";
  return answer;
}

bool LocalTransport::Open(const std::string& url, double, std::string&) {
  Close();
  line = std::make_shared<LocalLine>();
  line->ready = [this] {
    if (ready) ready();
  };
  const auto opened = line;  // the server may end it at once
  server.OnOpen(opened, url);
  return !opened->dropped;
}

bool LocalTransport::Send(std::string_view text) {
  if (!line || line->dropped) return false;
  const auto current = line;
  server.OnText(current, std::string(text));
  return true;
}

Transport::Event LocalTransport::Receive(std::string& text, double) {
  if (!line) return Event::Closed;
  // Queued text goes out before the end is told, so what the server sent just before a Drop still
  // arrives.
  if (!line->toClient.empty()) {
    text = std::move(line->toClient.front());
    line->toClient.pop_front();
    return Event::Message;
  }
  return line->dropped ? Event::Closed : Event::None;
}

void LocalTransport::Close() {
  const auto old = std::exchange(line, nullptr);
  if (!old) return;
  // Cleared before OnClose, so that nothing the server still does with the old line calls back
  // into this transport.
  old->ready = {};
  old->dropped = true;
  server.OnClose(old);
}

double LocalTransport::Now() const { return Clock::Real(); }
