#pragma once
// Answers without a network, for tests and for the game without sockets. Answers come when Deliver is called, or at
// once when `immediate` is set.

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/network/Http.h"

class ScriptedHttp : public Http {
 public:
  // Of a download, the reply's text is the whole file, and a request that goes on gets the rest of it. Status 0 with a
  // text is a connection that breaks behind those bytes.
  using Answer = std::function<HttpReply(const HttpRequest&)>;

  // For all addresses that begin so; the longest match answers. What nothing matches gets no response.
  void On(std::string start, Answer answer);
  void On(std::string start, int status, std::string text);

  using Http::Get;
  Call Get(HttpRequest request, Callback done) override;
  void Abort(Call call) override;
  void Deliver();  // all that waits now; what is asked meanwhile waits for the next time

  std::vector<std::string> asked;  // the addresses, in order
  bool immediate = false;
  bool goesOn = true;       // false: like a server that starts every download from the beginning
  size_t pieceSize = 4096;  // of downloads

 private:
  struct Waiting {
    Call call;
    HttpRequest request;
    Callback done;
  };
  HttpReply Ask(const HttpRequest& request) const;
  void Carry(const Waiting& next);

  std::map<std::string, Answer, std::less<>> answers;
  std::deque<Waiting> waiting;
  Call last = 0;
  Call carried = 0;  // its callbacks are being called
};
