/*
 * Runs HTTP transfers with curl's multi interface on one thread of its own. Get puts a numbered
 * Transfer into a queue and wakes the thread, which starts it, feeds its body to Take and ends it
 * in Complete. The set of live calls decides whether a callback may still run: Abort only removes
 * the number, and the thread drops the transfer later. Curl's handles and the list of running
 * transfers are touched by that thread alone while it runs, and the lock guards what it shares
 * with callers.
 */
#include "engine/network/Http.h"

#include <curl/curl.h>

#include <charconv>
#include <condition_variable>
#include <csignal>
#include <mutex>
#include <set>
#include <thread>

#include "engine/Guarded.h"
#include "engine/Log.h"
#include "engine/network/Url.h"

namespace {

constexpr long kConnectSeconds = 15;
constexpr long kStalledSeconds = 10;  // in which a download brings no byte

// "bytes 100-199/200": where the body begins in the file, and how long the file is.
void ReadContentRange(std::string_view text, int64_t& at, int64_t& total) {
  if (!text.starts_with("bytes ")) return;
  text.remove_prefix(6);
  std::from_chars(text.data(), text.data() + text.size(), at);
  const size_t slash = text.find('/');
  if (slash != text.npos) std::from_chars(text.data() + slash + 1, text.data() + text.size(), total);
}

class CurlHttp;

// Must stay at one address while it runs, because curl holds pointers to it and to its error text.
struct Transfer {
  CurlHttp* http = nullptr;
  Http::Call call = 0;
  HttpRequest request;
  Http::Callback done;
  HttpReply reply;
  CURL* easy = nullptr;
  char reason[CURL_ERROR_SIZE] = "";  // of a failure, in curl's words
  int64_t at = 0;
  int64_t total = -1;
  bool begun = false;

  ~Transfer() { curl_easy_cleanup(easy); }

  bool IsSuccess() const { return reply.status >= 200 && reply.status < 300; }

  // The first bytes of the body have come, and with them all headers.
  void Begin() {
    begun = true;
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    reply.status = static_cast<int>(status);
    curl_off_t length = -1;
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // Curl gives -1 for a length that the server didn't tell.
    total = length;
    // Any other status means that the body isn't a part, so the place stays 0 even if the request
    // asked to go on further in.
    if (status != 206) return;
    at = request.from;
    // Worked out from the request in case the header is missing: from 100 with 100 bytes to come
    // makes 200. Content-Range overrules it.
    total = length < 0 ? -1 : at + length;
    curl_header* range = nullptr;
    if (curl_easy_header(easy, "Content-Range", 0, CURLH_HEADER, -1, &range) == CURLHE_OK)
      ReadContentRange(range->value, at, total);
  }
};

class CurlHttp : public Http {
 public:
  CurlHttp() {
    std::signal(SIGPIPE, SIG_IGN);  // a TLS write to a line that is gone raises it, and would end the game
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
    // Last, because the thread uses the multi handle at once.
    thread = std::thread([this] { Work(); });
  }

  ~CurlHttp() override {
    {
      const std::lock_guard guard(lock);
      ending = true;
      // With no call live, no further callback starts. One that is running is waited for by the
      // join.
      live.clear();
    }
    curl_multi_wakeup(multi);
    thread.join();
    curl_multi_cleanup(multi);
    curl_slist_free_all(headers);
  }

  using Http::Get;
  Call Get(HttpRequest request, Callback done) override {
    auto transfer = std::make_unique<Transfer>();
    transfer->http = this;
    transfer->request = std::move(request);
    transfer->done = std::move(done);
    Call call = 0;
    {
      const std::lock_guard guard(lock);
      call = transfer->call = ++last;
      live.insert(call);
      // From here the thread may take the call, so its callback can run before Get has returned
      // the number.
      fresh.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi);
    return call;
  }

  void Abort(Call call) override {
    std::unique_lock guard(lock);
    if (live.erase(call) > 0) curl_multi_wakeup(multi);
    // A callback may abort its own call. On the network thread it would wait for itself for ever,
    // so only other threads wait.
    if (std::this_thread::get_id() != thread.get_id()) calledBack.wait(guard, [&] { return calling != call; });
  }

 private:
  void Work() {
    for (;;) {
      std::vector<std::unique_ptr<Transfer>> starting;
      {
        const std::lock_guard guard(lock);
        if (ending) break;
        // Taken out under the lock and started without it, because a refused request runs its
        // callback within Start.
        starting.swap(fresh);
      }
      for (auto& transfer : starting) Start(std::move(transfer));
      DropAborted();
      int running = 0;
      curl_multi_perform(multi, &running);
      FinishTransfers();
      // Sleeps until there is traffic or a wakeup, at most a second. Curl remembers a wakeup that
      // comes before the poll, so a new call isn't left lying.
      curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
    for (const auto& transfer : transfers) curl_multi_remove_handle(multi, transfer->easy);
    transfers.clear();
  }

  void Start(std::unique_ptr<Transfer> transfer) {
    const std::optional<Url> url = Url::Parse(transfer->request.url);
    if (!url || !(url->scheme == "https" || (url->scheme == "http" && url->IsLoopback()))) {
      transfer->reply.problem =
          url ? "refused: only https may leave this machine" : "not a web address, such as https://host";
      // A refusal takes the usual way through the callback, so callers have one path for all
      // results.
      Complete(*transfer);
      return;
    }

    CURL* easy = transfer->easy = curl_easy_init();
    curl_easy_setopt(easy, CURLOPT_URL, transfer->request.url.c_str());
    // Lets FinishTransfers get from curl's message back to the transfer.
    curl_easy_setopt(easy, CURLOPT_PRIVATE, transfer.get());
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, transfer->reason);
    // Without this curl may use signals for timeouts, which doesn't go together with threads.
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // doesn't wait for a name server that is gone
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
    // A download may be long. Any other answer has to be whole in time, or a server that sends a byte now and then
    // would keep the player waiting for ever.
    if (transfer->request.piece) {
      curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
      curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, kStalledSeconds);
    } else {
      curl_easy_setopt(easy, CURLOPT_TIMEOUT, transfer->request.seconds);
    }
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, url->scheme.c_str());
    // Applies to redirects from this machine too: none of them leads to plain http.
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy, CURLOPT_FORBID_REUSE, 1L);
    if (url->IsLoopback()) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
    // In a download the place and the total must count the same bytes. Decoding would change the
    // length of the pieces but not the announced size.
    if (!transfer->request.piece) curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    if (transfer->request.from > 0) {
      // An open range, such as "100-" for all from byte 100 on. Curl copies the text, so the
      // temporary may go.
      curl_easy_setopt(easy, CURLOPT_RANGE, fmt::format("{}-", transfer->request.from).c_str());
    }
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
    // The plus turns the lambda into a plain function pointer, since a variadic function can't
    // convert it by itself.
    curl_easy_setopt(
        easy, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t size, void* target) -> size_t {
          auto& transfer = *static_cast<Transfer*>(target);
          return transfer.http->Take(transfer, {bytes, size}) ? size : CURL_WRITEFUNC_ERROR;
        });
    curl_multi_add_handle(multi, easy);
    transfers.push_back(std::move(transfer));
  }

  bool Take(Transfer& transfer, std::string_view bytes) {
    if (!transfer.begun) transfer.Begin();
    // The error page of a failed download is gathered as text and doesn't reach the piece
    // callback, which would take it for part of the file.
    if (!transfer.request.piece || !transfer.IsSuccess()) {
      if (transfer.reply.text.size() + bytes.size() > transfer.request.limit) {
        transfer.reply.problem = "the answer is too long";
        return false;
      }
      transfer.reply.text += bytes;
      return true;
    }
    // Stays false when the call was aborted and the callback is skipped, which makes curl end the
    // transfer.
    bool goOn = false;
    CallBack(transfer.call, [&] { goOn = transfer.request.piece(bytes, transfer.at, transfer.total); });
    transfer.at += static_cast<int64_t>(bytes.size());
    return goOn;
  }

  void FinishTransfers() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      // Copied now, because the message is no longer valid once its handle is removed.
      const CURLcode result = message->data.result;
      Transfer* transfer = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
      if (result == CURLE_OK) {
        // An answer without a body never came through Take, so its status is still unread.
        if (!transfer->begun) transfer->Begin();
      } else {
        transfer->reply.status = 0;
        // Half an answer isn't handed on: the caller sees status 0 and no text.
        transfer->reply.text.clear();
        // The log says what is wrong with a certificate. Other reasons may quote a proxy's address with its password.
        const bool isTold = result == CURLE_PEER_FAILED_VERIFICATION && *transfer->reason;
        // A reason set by Take is kept, as curl would only report a failed write.
        if (transfer->reply.problem.empty())
          transfer->reply.problem = isTold ? transfer->reason : curl_easy_strerror(result);
      }
      curl_multi_remove_handle(multi, transfer->easy);
      Complete(*transfer);
      // Only after Complete, since this destroys the transfer.
      std::erase_if(transfers, [&](const auto& entry) { return entry.get() == transfer; });
    }
  }

  void Complete(Transfer& transfer) {
    if (!transfer.reply.HasResponse()) {
      const std::optional<Url> url = Url::Parse(transfer.request.url);
      LogWarning("no response from {}: {}", url ? url->ForLog() : "an address that is none", transfer.reply.problem);
    }
    // The number stays live until the callback has returned, because CallBack runs nothing for a
    // call that isn't.
    CallBack(transfer.call, [&] { transfer.done(std::move(transfer.reply)); });
    const std::lock_guard guard(lock);
    live.erase(transfer.call);
  }

  void DropAborted() {
    std::erase_if(transfers, [&](const auto& transfer) {
      {
        const std::lock_guard guard(lock);
        if (live.contains(transfer->call)) return false;
      }
      curl_multi_remove_handle(multi, transfer->easy);
      return true;
    });
  }

  // Runs a callback of a call, unless that was aborted. No lock is held meanwhile.
  template <class Callable>
  void CallBack(Call call, Callable callable) {
    {
      const std::lock_guard guard(lock);
      if (!live.contains(call)) return;
      // Checked and marked under one lock: an Abort either comes first and prevents the callback,
      // or finds the mark and waits.
      calling = call;
    }
    Guarded("the handling of an answer", callable);
    const std::lock_guard guard(lock);
    calling = 0;
    calledBack.notify_all();
  }

  CURLM* multi = nullptr;
  curl_slist* headers =
      curl_slist_append(curl_slist_append(nullptr, "Cache-Control: no-cache"), "User-Agent: Gullwake");
  std::vector<std::unique_ptr<Transfer>> transfers;  // of the network thread

  std::mutex lock;
  std::condition_variable calledBack;
  std::vector<std::unique_ptr<Transfer>> fresh;
  std::set<Call> live;  // neither over nor aborted
  Call calling = 0;     // whose callback runs
  Call last = 0;
  bool ending = false;
  std::thread thread;
};

CurlHttp& RealHttp() {
  // Made at the first use without a replacement, so a program that sets one before starts no
  // network thread.
  static CurlHttp http;
  return http;
}

Http* replacement = nullptr;

}  // namespace

Http& Http::Instance() { return replacement ? *replacement : RealHttp(); }
// The pointer isn't owned: the object must live until another call replaces it.
void Http::Use(Http* http) { replacement = http; }
