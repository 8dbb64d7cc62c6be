/*
 * Passes calls on to the inner transport and counts them, until the shared count reaches the
 * chosen operation, which then fails once.
 */
#include "net/socket/FailingTransport.h"

namespace {
constexpr const char* kProblem = "failed on demand";
}

std::optional<std::string> FailingTransport::Get(const std::string& url, double timeout, std::string& problem) {
  if (!failure.IsNow()) return inner->Get(url, timeout, problem);
  problem = kProblem;
  return std::nullopt;
}

bool FailingTransport::Open(const std::string& url, double timeout, std::string& problem) {
  if (!failure.IsNow()) return inner->Open(url, timeout, problem);
  problem = kProblem;
  return false;
}

// The loss isn't reported: the caller gets true.
bool FailingTransport::Send(std::string_view text) { return failure.IsNow() || inner->Send(text); }

Transport::Event FailingTransport::Receive(std::string& text, double timeout) {
  const Event event = inner->Receive(text, timeout);
  // Only a message is counted, not a time-out or a closed line. The one that fails is reported as
  // a closed line.
  if (event != Event::Message || !failure.IsNow()) return event;
  inner->Close();
  return Event::Closed;
}
