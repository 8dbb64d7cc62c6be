// The way in, the first battle and the guide on real sockets, through a network that breaks. Stepped time hides what
// only a socket does: what it still delivers after its end, and how long it tells of nothing. Nobody presses anything
// here to get the line back.
//   LINE_BREAKS=1-150   breaks it at each of these messages of the game in turn, and plays the guide to its end

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/network/Http.h"
#include "engine/text/TextTable.h"
#include "features/tutorial/TutoManager.h"
#include "net/GameClient.h"
#include "net/socket/WebTransport.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeHost.h"
#include "resources/HomeEntry.h"
#include "tests/ScreenTest.h"

namespace {

const bool isFarther = std::getenv("LINE_BREAKS");

struct Break {
  // Comes with that message of the game to the connector, counted from the last break on; with 0 at once.
  int message = 0;
  enum Kind {
    Cut,    // all connections are reset, and the message is lost
    Stall,  // all stand still until the game has come back by others; what they hold arrives then
  } kind = Cut;
  // What becomes of the connections that the game opens next, a letter for each: "r" is reset, "c" closed at once, "s"
  // hears nothing, and "." is served, as are all later ones.
  std::string next = {};
};

// Stands between the game and the two doors of its practice server: web pages and gate, and the connector.
class Network {
 public:
  explicit Network(std::array<int, 2> newBehind) : behind(newBehind) {
    for (size_t i = 0; i < 2; ++i) Listen(i);
    thread = std::thread([this] {
      while (!isOver) Step();
    });
  }
  ~Network() {
    isOver = true;
    thread.join();
    for (const Pair& pair : pairs) Close(pair);
    for (const int door : doors) close(door);
  }
  int Port(size_t door) const { return ports[door]; }

  void Plan(std::vector<Break> newBreaks) {
    const std::lock_guard guard(lock);
    breaks = std::move(newBreaks);
    messages = 0;
  }
  bool IsAllBroken() const {
    const std::lock_guard guard(lock);
    return breaks.empty();
  }

 private:
  struct Pair {
    size_t door = 0;
    int game = -1, server = -1;
    bool isMute = false, isHeld = false, isOver = false;
  };
  static constexpr int kEntry = 4;  // connections: a handshake and a WebSocket, at the gate and at the connector

  static double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }
  static sockaddr_in Address(int port) {
    return {
        .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  }
  void Listen(size_t i) {
    doors[i] = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address = Address(0);
    socklen_t size = sizeof address;
    bind(doors[i], reinterpret_cast<sockaddr*>(&address), size);
    getsockname(doors[i], reinterpret_cast<sockaddr*>(&address), &size);
    listen(doors[i], 16);
    ports[i] = ntohs(address.sin_port);
  }
  static void Close(const Pair& pair, bool isReset = true) {
    const linger atOnce{.l_onoff = isReset, .l_linger = 0};
    for (const int end : {pair.game, pair.server}) {
      if (end < 0) continue;
      setsockopt(end, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
      close(end);
    }
  }

  void Step() {
    std::vector<pollfd> watched;
    for (const int door : doors) watched.push_back({door, POLLIN, 0});
    for (const Pair& pair : pairs) {
      for (const int end : {pair.game, pair.server})
        watched.push_back({end, static_cast<short>(pair.isHeld ? 0 : POLLIN), 0});
    }
    poll(watched.data(), watched.size(), 5);

    const std::lock_guard guard(lock);
    if (!breaks.empty() && breaks.front().message == 0) BreakNow();
    if (awaited == 0 && Now() >= releaseAt) {
      for (Pair& pair : pairs) pair.isHeld = false;
    }
    for (size_t i = 0; i < pairs.size(); ++i) {
      Pair& pair = pairs[i];
      const short fromGame = watched[2 + 2 * i].revents, fromServer = watched[3 + 2 * i].revents;
      pair.isOver |= ((fromGame | fromServer) & POLLERR) != 0;  // A reset takes along what was still on its way.
      if (fromGame && pair.door == 1 && !pair.isOver && !pair.isHeld) Count(pair);
      if (fromGame) Carry(pair, pair.game, pair.server);
      if (fromServer) Carry(pair, pair.server, pair.game);
    }
    std::erase_if(pairs, [](const Pair& pair) {
      if (pair.isOver) Close(pair);
      return pair.isOver;
    });
    for (size_t i = 0; i < 2; ++i) {
      if (watched[i].revents) Welcome(i);
    }
  }

  void Count(const Pair& pair) {
    char first;
    const bool isMessage = recv(pair.game, &first, 1, MSG_PEEK) > 0;
    if (isMessage && ++messages == (breaks.empty() ? 0 : breaks.front().message)) BreakNow();
  }

  void BreakNow() {
    present = breaks.front();
    breaks.erase(breaks.begin());
    messages = 0;
    if (present.kind == Break::Stall) awaited = kEntry;
    for (Pair& pair : pairs) (present.kind == Break::Stall ? pair.isHeld : pair.isOver) = true;
  }

  static void Carry(Pair& pair, int from, int to) {
    if (pair.isOver || pair.isHeld) return;
    char bytes[64 << 10];
    const ssize_t count = recv(from, bytes, sizeof bytes, 0);
    if (count <= 0) pair.isOver = true;
    else if (!pair.isMute) send(to, bytes, static_cast<size_t>(count), MSG_NOSIGNAL);
  }

  void Welcome(size_t door) {
    Pair pair{.door = door, .game = accept4(doors[door], nullptr, nullptr, SOCK_CLOEXEC)};
    if (awaited > 0 && --awaited == 0) releaseAt = Now() + 0.3;
    const char fate = present.next.empty() ? '.' : present.next.front();
    if (!present.next.empty()) present.next.erase(0, 1);
    if (fate == 'r' || fate == 'c') return Close(pair, fate == 'r');
    pair.isMute = fate == 's';
    pair.server = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const sockaddr_in address = Address(behind[door]);
    connect(pair.server, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    pairs.push_back(pair);
  }

  const std::array<int, 2> behind;
  std::array<int, 2> doors{}, ports{};
  std::vector<Pair> pairs;
  Break present;
  int awaited = 0;  // so many connections until those that stand still go on
  double releaseAt = 0;

  mutable std::mutex lock;  // for the next two
  std::vector<Break> breaks;
  int messages = 0;

  std::atomic<bool> isOver = false;
  std::thread thread;
};

class RealLine : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    host = std::make_unique<PracticeHost>(PracticeOptions{.guides = true});
    int connector = 0;
    host->Do([&](PracticeServer& server) { connector = server.connectorPort; });
    network = std::make_unique<Network>(std::array{host->Port(), connector});
    host->Do([&](PracticeServer& server) { server.connectorPort = network->Port(1); });
    Http::Use(nullptr);
    UsePracticeServer(fmt::format("http://127.0.0.1:{}", network->Port(0)));
    GameClient::Instance().makeTransport = [] { return std::make_unique<WebTransport>(); };
    Start();
  }
  void TearDown() override {
    ScreenTest::TearDown();
    network = nullptr;
    host = nullptr;
  }

  static bool IsWhole() {
    const GameClient& client = GameClient::Instance();
    return client.IsAdmitted() && client.Pending().empty();
  }
  // Time flies, but less so while something is on its way.
  void Play(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.02) {
      std::this_thread::sleep_for(std::chrono::microseconds(IsWhole() ? 500 : 5000));
      Run(0.02);
    }
  }
  // As somebody who wants to get on, and who lets the game find its way back.
  bool PlayUntil(const std::function<bool()>& isReached) {
    const int rounds = isFarther ? 2000 : 600;  // some 30 s; the whole guide may take 2 minutes
    for (int i = 0; i < rounds && !isReached() && !HasFailure(); ++i) {
      GoOn(Top());
      Play(0.2);
    }
    return isReached();
  }
  void GoOn(const std::string& top) {
    if (top == "ReconnectScene" || Screens().IsBusy()) return;
    if (top == "TextPopupScene") {
      EXPECT_NE(Read("textLb"), Text("msg_tai_khoan_da_dang_nhap_tren_thiet_bi_khac"));
    }
    if (top == "RegisterScene") {
      Hand::Type("accountInput", "an@example.com");
      for (const char* field : {"passwordInput", "confirmInput"}) Hand::Type(field, "buồm & gió");
    }
    if (top == "CreateCharacter") Hand::Type("capName", "An");
    static const std::map<std::string, const char*> buttons = {
        {"LoginVersion2Scene", "registerBtn"}, {"RegisterScene", "registerBtn"},
        {"ServerListScene", "enterGameBtn"},   {"IntroScene", "SkipBtn"},
        {"IntroCombatScene", "SkipBtn"},       {"CreateCharacter", "goBtn"},
        {"TextPopupScene", "CloseBtn"},        {"NoticeConfirmPopup", "closeBtn"},
        {"ConfirmPopupScene", "acceptBtn"}};
    const auto button = buttons.find(top);
    if (button != buttons.end()) Hand::Tap(button->second);
    else Hand::Follow();
  }

  std::unique_ptr<PracticeHost> host;
  std::unique_ptr<Network> network;
};

TEST_F(RealLine, AnEntryThatArrivesLateThrowsNobodyOut) {
  ASSERT_TRUE(PlayUntil([] { return Hand::IsOnTop("ServerListScene"); }));
  network->Plan({{.message = 3, .kind = Break::Stall}});  // after the handshake and the WebSocket
  EXPECT_TRUE(PlayUntil([] { return Hand::IsOnTop("Home"); })) << Top();
  EXPECT_TRUE(network->IsAllBroken());
}

TEST_F(RealLine, ABattleMayEndWhileTheWayBackIsTried) {
  ASSERT_TRUE(PlayUntil([] { return Hand::IsOnTop("GuideCombatScene"); }));
  network->Plan({{.next = "r.r"}, {.message = 3}});
  for (int i = 0; i < 600 && GameClient::Instance().connected(); ++i) Play(0.1);
  Play(0.6);
  HomeEntry::Open();
  EXPECT_TRUE(PlayUntil([&] { return IsWhole() && network->IsAllBroken() && Top() != "ReconnectScene"; })) << Top();
  EXPECT_TRUE(TutoManager::Instance().List()) << "the guide leads on from home";
}

auto Messages() {
  int first = 9, last = 9;
  if (const char* range = std::getenv("LINE_BREAKS"); range && std::sscanf(range, "%d-%d", &first, &last) == 1)
    last = first;
  return testing::Range(first, last + 1);
}

class RealLineAtAStep : public RealLine, public testing::WithParamInterface<int> {};

TEST_P(RealLineAtAStep, BreaksTwiceInARowAndThePlayerGetsOn) {
  const auto kind = static_cast<size_t>(GetParam() % 3), number = static_cast<size_t>(GetParam() % 5);
  const std::string next = isFarther ? std::string(1 + number, "rcs"[kind]) : "";
  network->Plan({{.message = GetParam(), .next = next}, {.message = 3}});
  ASSERT_TRUE(PlayUntil([] { return Hand::IsOnTop("Home"); })) << Top();
  const auto isTaught = [] { return !TutoManager::Instance().List(); };
  EXPECT_TRUE(PlayUntil([&] { return IsWhole() && (!isFarther || isTaught()); })) << Top();
  EXPECT_TRUE(network->IsAllBroken());
}

INSTANTIATE_TEST_SUITE_P(Messages, RealLineAtAStep, Messages());

}  // namespace
