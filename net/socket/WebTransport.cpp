/*
 * Fits the engine's HTTP client and WebSocket to what the link expects. Get makes a blocking call
 * out of an asynchronous one: it shares an Answer with the network's callback and sleeps until a
 * reply, the timeout or Abort ends the wait. The line itself is passed on to the socket.
 */
#include "net/socket/WebTransport.h"

#include <chrono>
#include <condition_variable>

#include "engine/network/Http.h"

// What the network thread of the GETs and ours share.
struct WebTransport::Answer {
  void Finish(std::optional<HttpReply> with) {
    const std::lock_guard guard(lock);
    // The first to finish wins: a reply that comes after Abort changes nothing.
    if (isOver) return;
    reply = std::move(with);
    isOver = true;
    over.notify_all();
  }
  std::mutex lock;
  std::condition_variable over;
  std::optional<HttpReply> reply;
  bool isOver = false;
};

std::optional<std::string> WebTransport::Get(const std::string& url, double timeout, std::string& problem) {
  // Shared, because after a timeout the callback may still run when Get has returned.
  const auto answer = std::make_shared<Answer>();
  {
    // The check and the assignment are under one lock, so either Abort finds this answer or Get
    // sees that it was aborted.
    const std::lock_guard guard(lock);
    if (aborted) return std::nullopt;
    waitingFor = answer;
  }
  HttpRequest request{url};
  request.limit = 64 << 10;
  const Http::Call call =
      Http::Instance().Get(std::move(request), [answer](HttpReply reply) { answer->Finish(std::move(reply)); });

  std::unique_lock guard(answer->lock);
  // The condition also covers a reply that came before the wait began, and a wake-up without
  // cause.
  answer->over.wait_for(guard, std::chrono::duration<double>(timeout), [&] { return answer->isOver; });
  const std::optional<HttpReply> reply = answer->reply;
  guard.unlock();
  if (!reply) Http::Instance().Abort(call);

  if (reply && reply->IsOk()) return reply->text;
  // No reply means a timeout or Abort; a reply with a bad status gives a text such as "status
  // 404".
  problem = !reply                 ? "no answer in time"
            : reply->HasResponse() ? fmt::format("status {}", reply->status)
                                   : reply->problem;
  return std::nullopt;
}

bool WebTransport::Open(const std::string& url, double timeout, std::string& problem) {
  if (socket.Open(url, timeout)) return true;
  problem = socket.Problem();
  return false;
}

Transport::Event WebTransport::Receive(std::string& text, double timeout) {
  switch (socket.Receive(text, timeout)) {
    case WebSocket::Event::Message:
      return Event::Message;
    case WebSocket::Event::Closed:
      return Event::Closed;
    case WebSocket::Event::Error:
      return Event::Error;
    case WebSocket::Event::None:
      break;
  }
  return Event::None;
}

void WebTransport::Abort() {
  std::shared_ptr<Answer> answer;
  {
    const std::lock_guard guard(lock);
    aborted = true;
    answer = waitingFor;
  }
  // Called outside the transport's own lock, as Finish takes the lock of the answer. An answer
  // that is over already stays as it is.
  if (answer) answer->Finish(std::nullopt);
  socket.Abort();
}

// Not by the steady clock, which stands still while the computer sleeps.
double WebTransport::Now() const {
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
