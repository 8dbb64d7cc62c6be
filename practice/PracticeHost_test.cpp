// The real protocol on real sockets, spoken by a small client that knows only what a wire shows.

#include "practice/PracticeHost.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/Clock.h"
#include "engine/files/Cipher.h"
#include "engine/files/Codec.h"
#include "engine/network/WebSocketFrames.h"

namespace {

// A blocking client socket, so a test can read in a straight line while the host works on its own
// thread.
class Wire {
 public:
  explicit Wire(int port) : handle(::socket(AF_INET, SOCK_STREAM, 0)) {
    // An answer that never comes makes the read fail after five seconds instead of hanging the
    // test.
    const timeval patience{.tv_sec = 5};
    setsockopt(handle, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    const sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    connect(handle, reinterpret_cast<const sockaddr*>(&address), sizeof address);
  }
  ~Wire() { close(handle); }

  void Write(std::string_view bytes) { send(handle, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
  bool ReadMore(std::string& bytes) {  // false when the line has ended
    char some[16 << 10];
    const ssize_t count = recv(handle, some, sizeof some, 0);
    if (count > 0) bytes.append(some, static_cast<size_t>(count));
    // A read that timed out gives -1, so it looks like an ended line.
    return count > 0;
  }

  struct Page {
    std::string head, body;
  };
  // Reads until the body has the announced length. If the line ends earlier, the page holds what
  // has come so far, which the test of broken downloads relies on. If not even the head was
  // complete, `head` is empty.
  Page Get(std::string_view target, std::string_view headers = {}, std::string_view host = "127.0.0.1") {
    Write(fmt::format("GET {} HTTP/1.1\r\nHost: {}\r\n{}\r\n", target, host, headers));
    std::string bytes;
    size_t end = 0, length = 0;
    while (end == 0 || bytes.size() < end + length) {
      if (!ReadMore(bytes)) break;
      // `end` stays 0 until the blank line has come, so the head is measured once and later reads
      // only wait for the body.
      if (end == 0 && bytes.find("\r\n\r\n") != bytes.npos) {
        end = bytes.find("\r\n\r\n") + 4;
        length =
            static_cast<size_t>(JsonNode(WebSocketHandshake::Header(bytes.substr(0, end), "Content-Length")).Long());
      }
    }
    return {bytes.substr(0, end), bytes.substr(end)};
  }

 private:
  int handle;
};

// A line to the gate or the connector, after its handshake.
class Line {
 public:
  explicit Line(int port) : wire(port) {
    // The handshake has a connection of its own, which closes at the end of this statement; the id
    // from it is what counts.
    const std::string greeting = Wire(port).Get("/socket.io/1//?t=1").body;
    // Three colons separate four fields, of which the first is the id.
    EXPECT_EQ(std::ranges::count(greeting, ':'), 3) << greeting;
    const std::string key = WebSocketHandshake::NewKey();
    wire.Write(
        WebSocketHandshake::Ask("127.0.0.1", "/socket.io/1/websocket/" + greeting.substr(0, greeting.find(':')), key));
    std::string answer, extension, error;
    while (answer.find("\r\n\r\n") == answer.npos && wire.ReadMore(answer)) {
    }
    const size_t end = answer.find("\r\n\r\n") + 4;
    EXPECT_TRUE(WebSocketHandshake::IsAccepted(answer.substr(0, end), key, extension, error)) << error;
    EXPECT_NE(extension, "") << "messages should travel compressed";
    frames = std::make_unique<WebSocketFrames>(WebSocketFrames::Role::Client, extension);
    // Bytes behind the head are the start of the first frames and would be lost otherwise.
    frames->Read(answer.substr(end));
  }

  // The id's four bytes and the route's length stand before the route as one character each.
  void Ask(int id, std::string_view route, const JsonNode& body) {
    std::string message = "3:::";
    for (const int shift : {24, 16, 8, 0}) {
      const int byte = id >> shift & 0xFF;
      // Text frames carry UTF-8, so a byte from 0x80 on becomes two. The id 255 is 0, 0, 0, 0xFF,
      // and its last byte travels as 0xC3 0xBF.
      if (byte >= 0x80) message += static_cast<char>(0xC0 | byte >> 6);
      message += static_cast<char>(byte >= 0x80 ? 0x80 | (byte & 0x3F) : byte);
    }
    // The length is written as one plain byte, so a route has to be shorter than 128 bytes.
    frames->Write(message + static_cast<char>(route.size()) + std::string(route) + body.WriteForServer());
    wire.Write(frames->TakeOutput());
  }

  // The next message of replies and pushes; none when the line has ended.
  JsonNode Next() {
    std::string text;
    while (true) {
      while (frames->NextMessage(text)) {
        // Packets of other types, which carry no reply or push, are passed over.
        if (!text.starts_with("3:::")) continue;
        const JsonNode message = JsonNode::Parse(text.substr(4));
        // One packet may hold a list of messages. They queue in `waiting` and are handed out one
        // at a time, in order.
        for (const JsonNode& one : message.Items()) waiting.push_back(one);
        if (!message.IsList()) waiting.push_back(message);
      }
      if (!waiting.empty()) break;
      std::string bytes;
      if (!wire.ReadMore(bytes)) return {};
      frames->Read(bytes);
    }
    const JsonNode first = waiting.front();
    waiting.erase(waiting.begin());
    return first;
  }

  // Takes the very next message for the reply, so a push that arrives in between fails the check
  // of the id. Pushes that are expected have to be read with Next before.
  JsonNode Request(std::string_view route, const JsonNode& body = JsonNode::NewObject()) {
    Ask(++lastId, route, body);
    const JsonNode reply = Next();
    EXPECT_EQ(reply["id"].Int(), lastId) << route;
    const std::string packed = reply["body"]["__datacompress__"].Text();
    // A packed body is gzip in Base64. If either step fails, value() throws and the test fails.
    return packed.empty() ? reply["body"] : JsonNode::Parse(Gunzip(DecodeBase64(packed).value()).value());
  }

  int lastId = 254;  // so that ids need more than one byte soon

 private:
  Wire wire;
  std::unique_ptr<WebSocketFrames> frames;
  std::vector<JsonNode> waiting;
};

class PracticeHostTest : public testing::Test {
 protected:
  void SetUp() override {
    // From here on, time moves when a test steps it, which lets late answers be tested without
    // waiting.
    Clock::UseManual();
    ASSERT_TRUE(host.IsOpen());
  }

  JsonNode Web(const std::string& target) { return JsonNode::Parse(Wire(host.Port()).Get(target).body); }

  std::string Register(const std::string& email) {
    // Base64 can contain "+", "/" and "=", which have a meaning of their own in a query, so it is
    // percent-encoded as well.
    const std::string password = PercentEncode(EncodeBase64("mật khẩu"));
    return Web(fmt::format("/api/a/GET/auth/register?app_id=x&email={}&password={}&confirm_password={}&gver=1",
                           PercentEncode(email), password, password))["access_token"]
        .Text();
  }

  // Asks the gate for the port of the connector, leaves the gate, and enters through a new line
  // there. Entering again with the same token reaches the same player.
  std::unique_ptr<Line> Enter(const std::string& token) {
    const JsonNode gate = Line(host.Port()).Request("gate.gateHandler.queryEntry", {{"token", token}, {"v", "1.0"}});
    EXPECT_EQ(gate["code"].Int(), 200);
    EXPECT_NE(gate["port"].Int(), host.Port());
    auto line = std::make_unique<Line>(gate["port"].Int());
    const JsonNode entry =
        line->Request("connector.entryHandler.entry", {{"serverGame", "5"}, {"token", token}, {"v", "1.0"}});
    EXPECT_EQ(entry["code"].Int(), 200);
    EXPECT_GT(entry["uid"].Int(), 0);
    return line;
  }

  PracticeHost host;
};

TEST_F(PracticeHostTest, FromRegistrationToThePlayersRecord) {
  EXPECT_EQ(Web("/api/1.0/public/resource?version=0&os_type=2&v=1.0")["v"].Int(), 1);
  // The plus sign in the address would turn into a space if it weren't encoded.
  const std::string token = Register("an+1@gullwake.test");
  EXPECT_EQ(Web("/api/a/GET/me/info?access_token=" + token)["status"].Text(), "1");
  EXPECT_EQ(Web("/api/a/GET/me/info?access_token=other")["status"].Text(), "0");
  EXPECT_EQ(Web("/api/1.0/public/serverGame?v=1&os_type=2&token=" + token)["lists"]["focus"]["id"].Int(), 5);

  // The server is already running on its own thread, so even a plain setting is changed through
  // Do.
  host.Do([](PracticeServer& server) { server.compressFrom = 2000; });
  const auto line = Enter(token);
  EXPECT_EQ(line->Request("area.userHandler.editTeamName", {{"team_name", "Hải_Âu"}})["result"].Int(), 1);
  line->Request("area.userHandler.selectionUserCharacter");
  const JsonNode info = line->Request("area.userHandler.getUserInfo")["user_info"];
  EXPECT_EQ(info["team_name"].Text(), "Hải_Âu");
  EXPECT_EQ(info["collection_team"].Size(), 5u);
}

TEST_F(PracticeHostTest, RefusesPagesInABrowser) {
  const std::string path = "/api/1.0/public/resource?version=0&os_type=2&v=1.0";
  struct Case {
    const char *host, *headers, *status;
  };
  // The port 7010 in these names isn't the real one; the host compares only what stands before the
  // colon.
  for (const auto& [name, headers, status] : std::initializer_list<Case>{
           {"localhost:7010", "", "200"},
           {"127.0.0.1:7010", "Sec-Fetch-Site: none\r\n", "200"},
           {"127.0.0.1:7010", "Sec-Fetch-Site: cross-site\r\n", "403"},
           {"127.0.0.1:7010", "Origin: https://elsewhere.test\r\n", "403"},
           {"elsewhere.test:7010", "", "403"},
       }) {
    // "HTTP/1.1 " has nine characters, and the three digits of the status follow.
    EXPECT_EQ(Wire(host.Port()).Get(path, headers, name).head.substr(9, 3), status) << name << headers;
  }
}

TEST_F(PracticeHostTest, PushesReachThePlayerAndTheNewerLineWins) {
  const std::string token = Register("an@gullwake.test");
  const auto first = Enter(token);
  // The order is certain: the first push is written inside the job, while the gift is told by the
  // server's step after it.
  host.Do([](PracticeServer& server) {
    server.Accounts().front()->Push("onkickout", {{"msg", "Bảo trì"}});
    server.Accounts().front()->Give(GiftItemType::Silver, 5);
  });
  EXPECT_EQ(first->Next()["body"]["msg"].Text(), "Bảo trì");
  EXPECT_EQ(first->Next()["route"].Text(), "onsync");

  const auto second = Enter(token);
  EXPECT_EQ(first->Next()["route"].Text(), "onotherlogin");
  // The older line stays open but has lost its player, so its requests are turned down.
  EXPECT_EQ(first->Request("area.userHandler.getUserAsset")["code"].Int(), 401);
  EXPECT_EQ(second->Request("area.userHandler.getUserAsset")["code"].Int(), 200);
}

TEST_F(PracticeHostTest, MisbehavesOnDemand) {
  using Kind = Mischief::Kind;
  const std::string token = Register("an@gullwake.test"), route = "area.userHandler.getUserAsset";
  const auto plan = [&](Kind kind) {
    host.Do([&](PracticeServer& server) { server.mischief.Plan({.kind = kind, .on = route, .seconds = 3}); });
  };
  auto line = Enter(token);
  plan(Kind::AnswerTwice);
  line->Request(route);
  // Request has read the first copy; the second one carries the same id.
  EXPECT_EQ(line->Next()["id"].Int(), line->lastId);
  plan(Kind::Nonsense);
  line->Ask(900, route, JsonNode::NewObject());
  EXPECT_FALSE(line->Next().Has("id"));
  // The clock stands still, so 902 overtakes 901, which comes only after the step of three
  // seconds. Here the delay holds back one reply and not the whole line.
  plan(Kind::AnswerLate);
  line->Ask(901, route, JsonNode::NewObject());
  line->Ask(902, route, JsonNode::NewObject());
  EXPECT_EQ(line->Next()["id"].Int(), 902);
  Clock::Step(3);
  EXPECT_EQ(line->Next()["id"].Int(), 901);
  plan(Kind::DropLine);
  line->Ask(903, route, JsonNode::NewObject());
  // Next gives an empty node when the line has ended.
  EXPECT_TRUE(line->Next().IsNone());
  EXPECT_EQ(Enter(token)->Request(route)["code"].Int(), 200);
}

TEST_F(PracticeHostTest, ArchivesCanBeFetchedInPartsAndBreakOnDemand) {
  std::string archive;
  // The bytes run 0, 3, 7, 11 and so on, each 3 or 4 above the one before modulo 256, so a part
  // that is shifted by one byte doesn't match.
  for (int i = 0; i < 100'000; ++i) archive += static_cast<char>(i * 31 >> 3);
  host.Do([&](PracticeServer& server) {
    server.archives["s 1.zip"] = archive;
    server.resourceVersion = 2;
    // The two downloads below have to meet these tricks in this order; the page asked for in
    // between must not use one up.
    server.mischief.Plan({Mischief::Kind::BreakDownload});
    server.mischief.Plan({Mischief::Kind::DamageArchive});
  });
  const JsonNode file = Web("/api/1.0/public/resource?version=1&os_type=2&v=1.0")["lists"][0];
  EXPECT_EQ(file["size"].Int(), 100'000);
  EXPECT_EQ(file["md5_file"].Text(), Md5Sum(archive));
  ASSERT_TRUE(file["name"].Text().starts_with(host.Address()));
  // Get wants the target alone, so the host's address is cut off. The name stays encoded, as it
  // has a space.
  const std::string path = file["name"].Text().substr(host.Address().size());

  const std::string begun = Wire(host.Port()).Get(path).body;
  // Half of the announced 100,000 bytes arrives before the line closes.
  EXPECT_EQ(begun, archive.substr(0, 50'000));
  const std::string damaged = Wire(host.Port()).Get(path).body;
  EXPECT_EQ(damaged.size(), archive.size());
  EXPECT_NE(damaged, archive);
  // Resumes where the broken download stopped; both pieces together must give the archive.
  const auto rest = Wire(host.Port()).Get(path, "Range: bytes=50000-\r\n");
  EXPECT_TRUE(rest.head.starts_with("HTTP/1.1 206"));
  EXPECT_EQ(begun + rest.body, archive);
  // The first byte asked for is the one after the last, so the range is empty.
  EXPECT_TRUE(Wire(host.Port()).Get(path, "Range: bytes=100000-\r\n").head.starts_with("HTTP/1.1 416"));
}

}  // namespace
