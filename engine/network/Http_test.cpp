#include "engine/network/Http.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>
#include <thread>

#include "engine/network/ScriptedHttp.h"

namespace {

constexpr std::string_view kAndSoOn = "...";  // ends an answer that never ends, and brings a byte now and then

// Answers each connection with what the test says for the request's text.
class TinyServer {
 public:
  explicit TinyServer(std::function<std::string(const std::string&)> newAnswer) : answer(std::move(newAnswer)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(listener, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    listen(listener, 8);
    root = fmt::format("http://127.0.0.1:{}", ntohs(address.sin_port));
    thread = std::thread([this] { Serve(); });
  }
  ~TinyServer() {
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
  }
  std::string root;

 private:
  void Serve() {
    for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
      std::string request;
      std::array<char, 4096> buffer;
      while (request.find("\r\n\r\n") == request.npos) {
        const ssize_t got = read(client, buffer.data(), buffer.size());
        if (got <= 0) break;
        request.append(buffer.data(), static_cast<size_t>(got));
      }
      const std::string reply = answer(request);
      send(client, reply.data(), reply.size(), MSG_NOSIGNAL);
      if (reply.ends_with(kAndSoOn)) Drip(client);
      shutdown(client, SHUT_WR);
    }
  }
  static void Drip(int client) {
    while (send(client, ".", 1, MSG_NOSIGNAL) == 1) poll(nullptr, 0, 20);
  }
  std::function<std::string(const std::string&)> answer;
  int listener = socket(AF_INET, SOCK_STREAM, 0);
  std::thread thread;
};

std::string Page(std::string_view status, std::string_view body, std::string_view headers = "") {
  return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\n{}\r\n{}", status, body.size(), headers, body);
}

HttpReply Wait(HttpRequest request) {
  std::promise<HttpReply> promise;
  Http::Instance().Get(std::move(request), [&](HttpReply reply) { promise.set_value(std::move(reply)); });
  return promise.get_future().get();
}

}  // namespace

TEST(Http, GivesStatusAndTextOrNoResponse) {
  TinyServer server([](const std::string& request) {
    if (request.starts_with("GET /missing")) return Page("404 Not Found", "none");
    if (request.starts_with("GET /cut")) return Page("200 OK", "whole").substr(0, 40);
    return Page("200 OK", request.find("no-cache") != request.npos ? "fresh" : "cached");
  });
  EXPECT_EQ(Wait({server.root + "/x?a=b"}).text, "fresh");
  const HttpReply missing = Wait({server.root + "/missing"});
  EXPECT_EQ(missing.status, 404);
  EXPECT_EQ(missing.text, "none");
  EXPECT_FALSE(Wait({server.root + "/cut"}).HasResponse());
  EXPECT_FALSE(Wait({.url = server.root + "/long", .limit = 3}).HasResponse());
  EXPECT_FALSE(Wait({"http://127.0.0.1:1/"}).HasResponse());
  // Refused before anything is sent.
  for (const char* url : {"http://example.com/", "file:///etc/passwd", "nonsense", ""}) {
    EXPECT_FALSE(Wait({url}).problem.empty()) << url;
  }
}

TEST(Http, AProblemQuotesNoPasswordOfAProxy) {
  const char* usual = std::getenv("https_proxy");
  const std::string before = usual ? usual : "";
  setenv("https_proxy", "ftp://me:secret@127.0.0.1:1", 1);
  const std::string problem = Wait({"https://nobody.invalid/"}).problem;
  usual ? setenv("https_proxy", before.c_str(), 1) : unsetenv("https_proxy");
  EXPECT_FALSE(problem.empty());
  EXPECT_EQ(problem.find("secret"), problem.npos) << problem;
}

TEST(Http, AnAnswerThatDripsEndsInTime) {
  TinyServer server([](const std::string&) { return fmt::format("HTTP/1.1 200 OK\r\n\r\n{}", kAndSoOn); });
  EXPECT_FALSE(Wait({.url = server.root, .seconds = 1}).HasResponse());
}

TEST(Http, DownloadGoesOnWhereItWasCut) {
  const std::string file = "0123456789";
  bool ranges = true;
  TinyServer server([&](const std::string& request) {
    if (!ranges || request.find("Range: bytes=4-") == request.npos) return Page("200 OK", file);
    return Page("206 Partial Content", file.substr(4), "Content-Range: bytes 4-9/10\r\n");
  });
  for (const int64_t start : {4, 0}) {
    std::string got = file.substr(0, 4);
    HttpRequest request{.url = server.root, .from = 4};
    request.piece = [&](std::string_view bytes, int64_t at, int64_t total) {
      EXPECT_EQ(total, 10);
      got.resize(static_cast<size_t>(at));
      got += bytes;
      return true;
    };
    EXPECT_EQ(Wait(request).status, start == 4 ? 206 : 200);
    EXPECT_EQ(got, file);
    ranges = false;
  }
  EXPECT_FALSE(Wait({.url = server.root, .piece = [](auto...) { return false; }}).HasResponse());
}

TEST(Http, AbortedCallsStaySilent) {
  std::promise<void> asked, go;
  TinyServer server([&](const std::string&) {
    asked.set_value();
    go.get_future().wait();
    return Page("200 OK", "late");
  });
  bool told = false;
  const Http::Call call = Http::Instance().Get(server.root, [&](const HttpReply&) { told = true; });
  asked.get_future().wait();
  Http::Instance().Abort(call);
  Http::Instance().Abort(call);
  go.set_value();
  EXPECT_FALSE(Wait({"http://127.0.0.1:1/"}).HasResponse());  // the network thread has gone round since
  EXPECT_FALSE(told);
}

TEST(ScriptedHttp, AnswersByTheLongestMatch) {
  ScriptedHttp http;
  http.On("https://a/", 404, "");
  http.On("https://a/b", 200, "b");
  std::vector<int> statuses;
  for (const char* url : {"https://a/c", "https://a/b?x", "https://other/"}) {
    http.Get(url, [&](const HttpReply& reply) { statuses.push_back(reply.status); });
  }
  http.Abort(http.Get("https://a/b", [&](const HttpReply&) { statuses.push_back(-1); }));
  EXPECT_TRUE(statuses.empty());
  http.Deliver();
  EXPECT_EQ(statuses, (std::vector<int>{404, 200, 0}));
}
