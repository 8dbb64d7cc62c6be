/*
 * Joins a client and a LocalServer within one process, without a socket. What the client sends
 * reaches the server as a direct call; what the server sends waits in the line's queue until
 * Receive takes it, one message per call. `ready` signals new text or a drop.
 */
#include "net/LocalTransport.h"

void LocalLine::Send(std::string text) {
  if (dropped) return;
  toClient.push_back(std::move(text));
  if (ready) ready();
}

void LocalLine::Drop() {
  dropped = true;
  if (ready) ready();
}

std::optional<std::string> LocalTransport::Get(const std::string& url, double, std::string& error) {
  auto answer = server.OnHandshake(url);
  if (!answer) error = "the server can't be reached";
  return answer;
}

bool LocalTransport::Open(const std::string& url, double, std::string&) {
  Close();
  line = std::make_shared<LocalLine>();
  line->ready = [this] { if (ready) ready(); };
  server.OnOpen(line, url);
  return !line->dropped;
}

bool LocalTransport::Send(std::string_view text) {
  if (!line || line->dropped) return false;
  server.OnText(line, std::string(text));
  return true;
}

Transport::Event LocalTransport::Receive(std::string& text, double) {
  if (!line) return Event::Closed;
  // Queued text goes out before the end is reported, so messages sent ahead of a drop still
  // arrive.
  if (!line->toClient.empty()) {
    text = std::move(line->toClient.front());
    line->toClient.pop_front();
    return Event::Message;
  }
  return line->dropped ? Event::Closed : Event::None;
}

void LocalTransport::Close() {
  // The member is emptied first, so a server that calls back during OnClose finds the transport
  // closed already. The server may keep the line longer, hence `ready`, which captures this
  // transport, is cleared too.
  const auto old = std::exchange(line, nullptr);
  if (!old) return;
  old->ready = {};
  if (!std::exchange(old->dropped, true)) server.OnClose(old);
}
