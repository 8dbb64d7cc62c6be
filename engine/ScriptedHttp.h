#pragma once
// Answers without a network, for tests and for the game without sockets. Answers come when Deliver is called, or at
// once when `immediate` is set.

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/Http.h"

class ScriptedHttp : public Http {
 public:
  using Answer = std::function<HttpReply(const HttpRequest&)>;

  // For all addresses that begin so; the longest match answers. What nothing matches gets no response.
  void On(std::string start, Answer answer) { answers[std::move(start)] = std::move(answer); }
  void On(std::string start, int status, std::string text);

  using Http::Get;
  Call Get(HttpRequest request, Callback done) override;
  void Abort(Call call) override;
  void Deliver();  // everything that waits

  std::vector<std::string> asked;  // the addresses, in order
  bool immediate = false;
  size_t pieceSize = 4096;  // of downloads

 private:
  struct Waiting {
    Call call;
    HttpRequest request;
    Callback done;
  };
  void Carry(Waiting waiting);

  std::map<std::string, Answer> answers;
  std::deque<Waiting> waiting;
  Call last = 0;
};
