#pragma once
// Another transport whose Nth operation fails: for tests that let every step of a road fail once.

#include "net/socket/Transport.h"

// Counts over all lines of a link, and shared by them.
struct Failure {
  int at = 0;     // this operation fails, counted from 1; 0 for none
  int count = 0;  // operations so far
  bool IsNow() { return ++count == at; }
};

class FailingTransport : public Transport {
 public:
  FailingTransport(std::unique_ptr<Transport> newInner, Failure& newFailure)
      : inner(std::move(newInner)), failure(newFailure) {}

  std::optional<std::string> Get(const std::string& url, double timeout, std::string& problem) override;
  bool Open(const std::string& url, double timeout, std::string& problem) override;
  bool Send(std::string_view text) override;                  // a failure loses the text
  Event Receive(std::string& text, double timeout) override;  // a failure drops the line
  void Close() override { inner->Close(); }
  void Wake() override { inner->Wake(); }
  void Abort() override { inner->Abort(); }
  double Now() const override { return inner->Now(); }
  bool IsLocal() const override { return inner->IsLocal(); }
  void WhenReady(std::function<void()> tell) override { inner->WhenReady(std::move(tell)); }

 private:
  std::unique_ptr<Transport> inner;
  Failure& failure;
};
