#pragma once
// HTTP GET without blocking. All transfers share one network thread; callbacks come on it, so wrap them:
//   Http::Instance().Get(url, OnMain(this, [=, this](HttpReply reply) { ... }));
// Certificates are always checked, and plain "http" is for this machine only.

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

struct HttpReply {
  int status = 0;       // 0: no response
  std::string text;     // the body, unless it was taken in pieces
  std::string problem;  // why there is no response; for the log

  bool HasResponse() const { return status != 0; }
  bool IsOk() const { return status >= 200 && status < 300; }
};

struct HttpRequest {
  std::string url;
  size_t limit = 64 << 20;  // a longer body counts as no response
  long seconds = 30;        // after which an answer that isn't whole counts as none

  // A download: the body comes here as it arrives, with its place in the file, and with the size of the whole file
  // or -1. False aborts. It may take any time, as long as it doesn't stall.
  using Piece = std::function<bool(std::string_view bytes, int64_t at, int64_t total)>;
  Piece piece;
  // Where to go on. A server that can't do that starts again, and the pieces say so: `at` begins with 0.
  int64_t from = 0;
};

class Http {
 public:
  using Call = uint64_t;  // never 0
  using Callback = std::function<void(HttpReply)>;

  virtual ~Http() = default;
  virtual Call Get(HttpRequest request, Callback done) = 0;
  Call Get(std::string url, Callback done) { return Get(HttpRequest{std::move(url)}, std::move(done)); }
  // No callback of that call runs after this has returned; one that is running is waited for. Aborting a call that is
  // over does no harm.
  virtual void Abort(Call call) = 0;

  static Http& Instance();
  // Replaces the instance, for example by a ScriptedHttp. Passing none brings back the real one.
  static void Use(Http* http);
};
