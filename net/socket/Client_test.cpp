/*
 * Tests the client on three kinds of network. A local transport with a scripted server and a
 * manual clock runs everything on the test's thread, so that minutes of silence pass at once. A
 * variant of it uses up clock time for round trips, and one that blocks in real time shows how the
 * socket thread behaves. What the client tells is gathered in a string, whose words show the
 * events and their order.
 */
#include "net/socket/Client.h"

#include <gtest/gtest.h>

#include <condition_variable>
#include <future>
#include <mutex>

#include "engine/Clock.h"
#include "net/ScriptedGame.h"

using QuillonClient::Client;
using QuillonClient::SocketIOHandshake;

namespace {

// A network that needs time: it answers nothing until the test lets it.
class SlowTransport : public Transport {
 public:
  // Belongs to the test and outlives the client, since the socket thread may still use the
  // transport after the client's destructor has returned. The promise is kept when the transport
  // is destroyed; after waiting for it the test reads the rest without the lock.
  struct State {
    std::mutex lock;
    std::condition_variable changed;
    bool answers = true;
    bool woken = false;
    bool aborted = false;
    int opened = 0;
    std::vector<double> sentAt;
    std::promise<void> gone;
  };
  explicit SlowTransport(State& newState) : state(newState) {}
  ~SlowTransport() override { state.gone.set_value(); }

  std::optional<std::string> Get(const std::string&, double timeout, std::string&) override {
    std::unique_lock guard(state.lock);
    // An abort without answers gives nothing, as a time-out does. The flag stays set, so an abort
    // that comes before the wait ends it too.
    state.changed.wait_for(guard, Seconds(timeout), [this] { return state.answers || state.aborted; });
    return state.answers ? std::optional<std::string>("abc:60:60:websocket") : std::nullopt;
  }
  bool Open(const std::string&, double, std::string&) override { return ++state.opened > 0; }
  bool Send(std::string_view) override {
    const std::lock_guard guard(state.lock);
    state.sentAt.push_back(Now());
    state.changed.notify_all();
    return true;
  }
  Event Receive(std::string&, double timeout) override {
    std::unique_lock guard(state.lock);
    state.changed.wait_for(guard, Seconds(timeout), [this] { return state.woken || state.aborted; });
    // Used up by one wait, unlike the abort: a wake that came before Receive ends this wait at
    // once, and the next one waits again.
    state.woken = false;
    return Event::None;
  }
  void Close() override {}
  void Wake() override { Set(state.woken); }
  void Abort() override { Set(state.aborted); }
  double Now() const override { return Seconds(std::chrono::steady_clock::now().time_since_epoch()).count(); }

 private:
  using Seconds = std::chrono::duration<double>;
  void Set(bool& flag) {
    const std::lock_guard guard(state.lock);
    flag = true;
    state.changed.notify_all();
  }
  State& state;
};

// A server far away: three round trips for the handshake, and as many for the WebSocket.
class FarTransport : public LocalTransport {
 public:
  FarTransport(LocalServer& server, double newRoundTrip) : LocalTransport(server), roundTrip(newRoundTrip) {}
  std::optional<std::string> Get(const std::string& url, double timeout, std::string& problem) override {
    return IsInTime(timeout) ? LocalTransport::Get(url, timeout, problem) : std::nullopt;
  }
  bool Open(const std::string& url, double timeout, std::string& problem) override {
    return IsInTime(timeout) && LocalTransport::Open(url, timeout, problem);
  }

 private:
  bool IsInTime(double timeout) const {
    // Moves the clock by what the operation takes, but not past its limit: 3 trips of 2.4 seconds
    // need 7.2, so a limit of 4 costs 4 and fails.
    Clock::Step(std::min(timeout, 3 * roundTrip));
    return 3 * roundTrip <= timeout;
  }
  const double roundTrip;
};

QuillonClient::ClientEvents Note(std::string& events) {
  return {.Opened = [&](int) { events += "open "; },
          .Message = [](const std::string&) {},
          .Lost = [&] { events += "lost "; },
          .SocketConnectionClosed = [&] { events += "closed "; },
          .Error = [&](const std::string& code) { events += code + " "; }};
}

}  // namespace

TEST(SocketIOHandshake, HasFourFieldsAndAnIdThatFitsAnAddress) {
  const auto good = SocketIOHandshake::Parse("abc:25:60:websocket,xhr-polling");
  ASSERT_TRUE(good);
  EXPECT_EQ(good->SID, "abc");
  EXPECT_EQ(good->HeartbeatTimeout, 18);
  EXPECT_EQ(good->ConnectionTimeout, 60);
  EXPECT_EQ(good->Transports.size(), 2u);
  // A heartbeat that isn't a number doesn't spoil the handshake.
  EXPECT_EQ(SocketIOHandshake::Parse("abc:never:60:websocket")->HeartbeatTimeout, 0);
  for (const char* bad :
       {"", "abc:60:60", "abc:60:60:websocket:more", ":60:60:websocket", "a/../b:60:60:websocket", "<html>"}) {
    EXPECT_FALSE(SocketIOHandshake::Parse(bad)) << bad;
  }
}

// A list of what a server does, and of what its client then tells.
TEST(Client, TellsWhatBecameOfTheLine) {
  struct Case {
    const char* what;
    bool isAdmitted;
    std::function<void(ScriptedGame&)> before;
    std::function<void(ScriptedGame&)> after;
    double seconds;
    const char* events;
  };
  const auto nothing = [](ScriptedGame&) {};
  const auto drop = [](ScriptedGame& game) { game.line->Drop(); };
  const auto vanish = [](ScriptedGame& game) {
    game.handshake.reset();
    game.line->Drop();
  };
  const Case cases[] = {
      {"drops once", true, nothing, drop, 1, "open lost open "},
      {"drops before the admission", false, nothing, drop, 1, "open closed "},
      {"vanishes", true, nothing, vanish, 60, "open lost 103 "},
      {"says goodbye", true, nothing, [](auto& game) { game.line->Send("0::"); }, 60, "open closed "},
      {"leaves a room", true, nothing, [](auto& game) { game.line->Send("0::/chat"); }, 1, "open "},
      {"stops its heartbeats", true, nothing, nothing, 46, "open 102 "},
      {"answers with something else", false, [](auto& game) { game.handshake = "<html>"; }, nothing, 60, "103 "},
      {"isn't there", false, [](auto& game) { game.handshake.reset(); }, nothing, 60, "103 "},
      {"refuses the line", false, [](auto& game) { game.refuses = true; }, nothing, 60, "101 "},
  };
  Clock::UseManual();
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    ScriptedGame game;
    std::string events;
    Client client("http://host:1", std::make_unique<LocalTransport>(game), Note(events));
    c.before(game);
    client.Connect();
    // Comes before the line is disturbed, as a drop without it ends the client.
    if (c.isAdmitted) client.Admitted();
    c.after(game);
    for (int i = 0; i < c.seconds; ++i) {
      Clock::Step(1);
      client.Update();
    }
    EXPECT_EQ(events, c.events);
    EXPECT_LE(game.lines, 1);

    // For a client that has already ended this is a second close. A late frame and 100 more
    // seconds must bring neither a new line nor another request.
    client.Close();
    const size_t asked = game.urls.size();
    client.Send("late", 0);
    Clock::Step(100);
    client.Update();
    EXPECT_EQ(game.lines, 0) << "closed is final";
    EXPECT_EQ(game.urls.size(), asked);
  }
}

TEST(Client, FindsAServerFarAwayAndComesBackWithinFourSecondsOrNotAtAll) {
  Clock::UseManual();
  // Each half takes three trips. At 0.6 both together take 3.6 seconds and fit into four. At 1.0
  // the handshake takes 3 and leaves 1 for the WebSocket, too little. At 2.4 each half takes 7.2:
  // within the ten of a first connection, but not within four.
  for (const auto& [roundTrip, expected] :
       {std::pair(0.6, "open lost open "), {2.4, "open lost 103 "}, {1.0, "open lost 103 "}}) {
    ScriptedGame game;
    std::string events;
    Client client("http://host:1", std::make_unique<FarTransport>(game, roundTrip), Note(events));
    client.Connect();
    client.Admitted();
    ASSERT_TRUE(game.line) << roundTrip;
    const double before = Clock::Real();
    game.line->Drop();
    client.Update();
    EXPECT_EQ(events, expected) << roundTrip;
    EXPECT_LE(Clock::Real() - before, 4.01);
  }
}

TEST(Client, AnswersHeartbeats) {
  Clock::UseManual();
  ScriptedGame game;
  std::string events;
  Client client("http://host:1", std::make_unique<LocalTransport>(game), Note(events));
  client.Connect();
  for (int i = 0; i < 10; ++i) {
    // Ten heartbeats 40 seconds apart make 400 seconds. The line outlasts them because each one
    // moves the watchdog on.
    Clock::Step(40);
    game.line->Send("2::");
  }
  EXPECT_EQ(events, "open ");
  EXPECT_EQ(game.heartbeats, 10);
}

TEST(Client, SendsAtMostOneFrameIn50Milliseconds) {
  SlowTransport::State state;
  std::string events;
  {
    Client client("http://host:1", std::make_unique<SlowTransport>(state), Note(events));
    // Opening 0 lets them go out on any line, so they wait in the queue for the first one.
    for (int i = 0; i < 4; ++i) client.Send("x", 0);  // before there is a line
    client.Connect();
    client.Update();  // nothing to do here for the main thread
    // Declared after the client and so released before the client is destroyed: closing takes the
    // same lock through Abort, and would otherwise hang.
    std::unique_lock guard(state.lock);
    state.changed.wait_for(guard, std::chrono::seconds(20), [&] { return state.sentAt.size() == 4; });
  }
  state.gone.get_future().wait();
  ASSERT_EQ(state.sentAt.size(), 4u);
  // A little less than 0.05 leaves room for rounding.
  for (size_t i = 1; i < 4; ++i) EXPECT_GE(state.sentAt[i] - state.sentAt[i - 1], 0.0499);
}

TEST(Client, ItsOwnerNeverWaitsAndALateAnswerOpensNothing) {
  SlowTransport::State state;
  state.answers = false;
  std::string events;
  const auto start = std::chrono::steady_clock::now();
  {
    Client client("http://host:1", std::make_unique<SlowTransport>(state), Note(events));
    client.Connect();
    client.Send("x", 0);
  }
  // After the aborted handshake the thread finds the client closed, so ReConnect makes no second
  // attempt and nothing is told.
  state.gone.get_future().wait();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3)) << "the attempt would take ten";
  EXPECT_EQ(state.opened, 0);
  EXPECT_EQ(events, "");
}
