/*
 * Plays the part of the game's screens and stores against a GameClient whose server is scripted in
 * the same process. A test scripts replies in `game.routes`, asks, lets the main queue run, and
 * then compares `order`, `errors`, `popups` and what the server was asked. Time is a manual clock
 * that Wait moves, so minutes of pauses cost nothing and each run is the same. Nothing comes back
 * from the server before MainQueue::Drain runs, and tests use this to act while a reply or a drop
 * is still under way. The last tests with random deeds print the seed and the story, from which a
 * failure can be repeated.
 */
#include "net/GameClient.h"

#include <gtest/gtest.h>

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/Random.h"
#include "net/Ask.h"
#include "net/Harmless.h"
#include "net/Reconnector.h"
#include "net/ScriptedGame.h"
#include "net/socket/FailingTransport.h"
#include "net/socket/Protocol.h"

namespace {

using Texts = std::vector<std::string>;

// These two routes may be asked again after a lost line. "a.b.buy" is left out on purpose of the
// tests: it stands for a request that must not be sent twice.
const Harmless readings(Harmless::Reading, {"a.b.c", "a.b.packed"});

// It is Referable so that it can own push handlers, signal listeners and observers itself.
class GameClientTest : public testing::Test, public Referable {
 protected:
  // Manual time must be on before a test takes its first step. Only what an entry needs is set:
  // the gate's host, a token and a version.
  GameClientTest() {
    Clock::UseManual();
    client._host = "gate";
    client.token = "secret";
    client.currentVersion = "1.2";
    // Each line gets a new transport, but all share the one `failure`, so its count runs on from
    // the gate to the connector and to later lines.
    client.makeTransport = [this] {
      return std::make_unique<FailingTransport>(std::make_unique<LocalTransport>(game), failure);
    };
    // Only a reply with "add" leaves "model" in `order`. Its place there shows whether the totals
    // came before the caller's callback.
    client.onDeltas = [this](const JsonNode& body) {
      if (body.Has("add")) order.push_back("model");
    };
    // The client calls this each frame while the player waits, so the exchange lets only the first
    // call through, and `popups` counts openings instead of frames. Requests are then held until
    // Wait or a test calls SendPending.
    client.reconnectAction2 = [this] {
      if (std::exchange(isPopupOpen, true)) return;
      ++popups;
      client.HoldPending();
    };
  }
  // The session is shared by the whole process, so it must end before the next test. The body of a
  // destructor runs before the members die, so the client is still there to hear of it.
  ~GameClientTest() override { PlayerSession::End(); }

  // As the list of servers does it.
  void Connect() {
    // Because OnConnectError is set, a refusal ends here and the Reconnector doesn't take over.
    client.Connect({.OnConnected = [this](const std::string& text) { order.push_back(text); },
                    .OnConnectError = [this](const JsonNode& event) { errors.push_back(event); }});
    // One drain is enough for the whole entry, as the scripted server answers without any time
    // passing.
    MainQueue::Drain();
  }
  // Clears the "Connected" that the entry has left, so that a test compares only what comes after
  // it.
  void Enter() {
    Connect();
    order.clear();
  }
  // Notes the route and the code of the answer. An error without a code leaves the route and a
  // trailing blank.
  void Ask(const std::string& route) {
    client.request(route, [this, route](const JsonNode& body) { order.push_back(route + " " + body["code"].Text()); });
  }
  // Lives through the time in frames of a quarter second: Wait(1) makes four rounds and Wait(0)
  // none. A quarter is exact in binary, so the sum doesn't drift. The clock moves before Update,
  // which therefore sees each limit in the frame in which it passes.
  void Wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.25) {
      Clock::Step(0.25);
      client.Update();
      MainQueue::Drain();
      // From here on it acts as the popup, which closes when the line is back. "popup closed" is
      // noted before SendPending, so the answers to held requests must stand after it.
      if (!isPopupOpen || !client.connected()) continue;
      isPopupOpen = false;
      order.push_back("popup closed");
      client.SendPending();
      MainQueue::Drain();
    }
  }

  // The transport maker refers to `game` and `failure`. They are declared before the client, and
  // so outlive it.
  ScriptedGame game;
  Failure failure;
  GameClient client;
  Texts order;
  std::vector<JsonNode> errors;
  bool isPopupOpen = false;
  int popups = 0;
};

}  // namespace

TEST_F(GameClientTest, EntersThroughGateAndConnector) {
  client.areaId = "7";
  EXPECT_FALSE(client.connected());
  Connect();
  EXPECT_TRUE(client.connected());
  EXPECT_EQ(order, Texts{"Connected"});
  // Two addresses for each door: the handshake over HTTPS, then the websocket with the id from the
  // handshake. Both doors get the id "abc", since the script has one handshake for all.
  ASSERT_EQ(game.urls.size(), 4u);
  EXPECT_TRUE(game.urls[0].starts_with("https://gate:443/socket.io/1//?t=1798")) << game.urls[0];
  EXPECT_EQ(game.urls[1], "wss://gate:443/socket.io/1/websocket/abc");
  EXPECT_EQ(game.urls[3], "wss://connector:1/socket.io/1/websocket/abc");
  EXPECT_EQ(game.lines, 1) << "the gate's line is closed";
  ASSERT_EQ(game.asked.size(), 2u);
  EXPECT_EQ(game.asked[0].id, 1);
  EXPECT_EQ(game.asked[0].body["v"].Text(), "1.2");
  EXPECT_EQ(game.asked[1].body["serverGame"].Text(), "7");
  EXPECT_EQ(game.asked[1].body["token"].Text(), "secret");
}

TEST_F(GameClientTest, ARefusalReachesWhoeverAsked) {
  for (const char* route : {"gate.gateHandler.queryEntry", "connector.entryHandler.entry"}) {
    // The exchange keeps the accepting handler, which is put back after the round. Otherwise the
    // second round would fail at the gate again and never reach the connector.
    const auto accept = std::exchange(game.routes[route], [](const auto&) {
      return JsonNode{{"code", 500}, {"mess", "full"}};
    });
    Connect();
    EXPECT_EQ(errors.back()["mess"].Text(), "full");
    EXPECT_FALSE(client.connected());
    EXPECT_EQ(game.lines, 0);
    game.routes[route] = accept;
  }
  Wait(60);
  // The first round asks the gate alone, the second asks the gate and the connector: 1 + 2 = 3. A
  // minute of frames has added nothing.
  EXPECT_EQ(game.asked.size(), 3u) << "who is told decides what comes next";
  client.disconnect();  // nothing to end
  Connect();
  EXPECT_TRUE(client.connected());
  EXPECT_EQ(errors.size(), 2u);
}

TEST_F(GameClientTest, AReplyReachesTheModelBeforeItsCaller) {
  Enter();
  game.routes["a.b.gift"] = [](const auto&) { return JsonNode{{"code", 200}, {"add", JsonNode::NewList()}}; };
  Ask("a.b.gift");
  // The reply needs the main queue, so the request is still in the list.
  EXPECT_EQ(client.Pending().size(), 1u);
  MainQueue::Drain();
  EXPECT_EQ(order, (Texts{"model", "a.b.gift 200"}));
  EXPECT_TRUE(client.Pending().empty());
}

TEST_F(GameClientTest, BodiesTravelPackedBothWays) {
  Enter();
  // The record travels the whole way: 77 is packed by the client, unpacked here, put into the
  // reply as its code and packed again. "77" in `order` therefore needs both directions to work.
  game.routes["a.b.fight"] = [](const ScriptedGame::Request& request) {
    const auto text = Protocol::UnZip(request.body["__datacompress__"].Text());
    const JsonNode body = {{"code", JsonNode::Parse(*text)["record"].Text()}};
    return JsonNode{{"__datacompress__", Protocol::Zip(body.Write())}};
  };
  client.request(
      "a.b.fight", {{"record", 77}}, [this](const JsonNode& body) { order.push_back(body["code"].Text()); }, true);
  MainQueue::Drain();
  EXPECT_EQ(order, Texts{"77"});
}

TEST_F(GameClientTest, NonsenseOfTheServerHarmsNobody) {
  Enter();
  game.routes["a.b.packed"] = [](const auto&) { return JsonNode{{"__datacompress__", "no gzip"}}; };
  // The same reply arrives three times: twice in one list sent by hand, and once as the handler's
  // result. Only the first may find a request waiting for its id.
  game.routes["a.b.twice"] = [this](const ScriptedGame::Request& request) {
    const JsonNode reply = {{"id", request.id}, {"body", {{"code", 200}}}};
    game.line->Send("3:::" + JsonNode::NewList().Add(reply).Add(reply).Write());
    return reply["body"];
  };
  Ask("a.b.packed");
  game.line->Send("3:::<html>502</html>");
  game.line->Send("3:::{\"id\":99,\"body\":{}}");
  game.line->Send("3:::{\"id\":2}");
  game.line->Send("9");
  Ask("a.b.twice");
  MainQueue::Drain();
  EXPECT_EQ(order, Texts{"a.b.twice 200"});
  EXPECT_TRUE(client.connected());
  EXPECT_EQ(client.Pending().size(), 1u) << "the damaged reply's request is asked again on the next line";
}

// 255 characters is the longest route that goes through. The longer one fails without the server,
// so its error, which has no code, comes before the reply to the request made first. It must not
// stay in the list, or it would fail again after each admission.
TEST_F(GameClientTest, ARouteThatIsTooLongFailsAndDoesNotComeBack) {
  Enter();
  Ask(std::string(255, 'r'));
  Ask(std::string(256, 'r'));
  MainQueue::Drain();
  EXPECT_EQ(order, (Texts{std::string(256, 'r') + " ", std::string(255, 'r') + " 200"}));
  EXPECT_TRUE(client.Pending().empty());
  EXPECT_TRUE(client.connected());
}

TEST_F(GameClientTest, APushReachesEachOwnerOnceAndOnLaterLinesToo) {
  struct Listener : Referable {};
  auto chat = std::make_unique<Listener>(), badge = std::make_unique<Listener>();
  const auto hear = [this](const char* who) {
    return [this, who](const JsonNode& body) { order.push_back(who + body["t"].Text()); };
  };
  client.on("onchat", chat.get(), hear("early "));
  // The same owner and route again: this handler takes the place of the "early" one, which is
  // never heard.
  client.on("onchat", chat.get(), hear("chat "));
  client.on("onchat", badge.get(), hear("badge "));
  Enter();
  game.Push("onchat", {{"t", 1}});
  MainQueue::Drain();
  // The handler isn't taken off by hand. The owner's death alone must silence it before the second
  // push.
  badge.reset();
  game.line->Drop();
  MainQueue::Drain();
  game.Push("onchat", {{"t", 2}});
  MainQueue::Drain();
  EXPECT_EQ(order, (Texts{"chat 1", "badge 1", "chat 2"}));
}

// The player on the train: what was asked before, during and after the tunnel is answered once, in its order.
TEST_F(GameClientTest, ADroppedLineComesBackByItselfAndNothingIsLost) {
  Enter();
  // An empty node means that the server sends no reply at all.
  const auto silent = [](const auto&) { return JsonNode(); };
  Texts expected, sent;
  for (int i = 0; i < 50; ++i) {
    const std::string route = fmt::format("a.b.{}", i);
    // The registration outlasts this temporary object. Without it, these requests wouldn't be sent
    // a second time.
    Harmless(Harmless::Reading, {route});
    game.routes[route] = silent;
    Ask(route);
    sent.push_back(route);
    expected.push_back(route + " 200");
  }
  MainQueue::Drain();
  EXPECT_EQ(game.Asked(), sent);
  // A route without a handler is answered with code 200, so the second sending succeeds.
  for (const std::string& route : sent) game.routes.erase(route);
  game.asked.clear();
  game.line->Drop();
  Ask("chat.late");  // not harmless, and the main thread hasn't heard of the drop: but it never leaves on that line
  EXPECT_TRUE(client.connected());
  MainQueue::Drain();
  sent.push_back("chat.late");
  expected.push_back("chat.late 200");
  // Asked leaves out the entry's own two requests, which were made again on the new line. Each
  // reading has gone out once more, in its old order, and the late one after them.
  EXPECT_EQ(game.Asked(), sent);
  EXPECT_EQ(order, expected);
  EXPECT_EQ(game.lines, 1);
  EXPECT_EQ(popups, 0);
  EXPECT_TRUE(client.Pending().empty());
}

// A purse on the server and its copy in the game. Totals are read and pushed; a price is taken off by hand. Answers
// come late and in any order, and yet both purses hold the same in the end.
TEST_F(GameClientTest, AnAnswerNeverUndoesWhatHasHappenedSinceTheQuestion) {
  Enter();
  int gold = 1000, known = 1000;
  // A push brings the new total, not the difference, so it replaces `known`.
  client.on("onsync", this, [&](const JsonNode& body) { known = body["add"][0]["number"].Int(); });
  for (unsigned seed = 1; seed <= 400; ++seed) {
    SCOPED_TRACE(seed);
    std::vector<JsonNode> late;
    // Keeps the reply back and tells the script to stay silent. The body is fixed when the server
    // handles the request, so it grows old while it lies in `late`.
    const auto answer = [&](const ScriptedGame::Request& request, const JsonNode& body) {
      late.push_back({{"id", request.id}, {"body", body}});
      return JsonNode();
    };
    game.routes["a.b.c"] = [&](const auto& request) { return answer(request, {{"code", 200}, {"gold", gold}}); };
    game.routes["a.b.buy"] = [&](const auto& request) {
      gold -= 10;
      return answer(request, {{"code", 200}});
    };
    Random chance(seed);
    std::string story;
    const auto deliver = [&] {
      // The upper end of Range is excluded, so the size is a valid bound. Any waiting answer may
      // come next, not just the oldest.
      const auto message = late.begin() + chance.Range(0, static_cast<int>(late.size()));
      const JsonNode frame = *message;
      late.erase(message);
      game.line->Send(ScriptedGame::Frame(frame));
    };
    for (int step = 0; step < 12; ++step) {
      // Nine characters, blanks included: in nine steps there are on average three readings, two
      // purchases, one push and three deliveries.
      const char deed = "rrrbbp   "[chance.Range(0, 9)];
      story += deed;
      if (deed == 'r') client.request("a.b.c", [&](const JsonNode& body) { known = body["gold"].Int(); });
      // If a push came while the purchase was under way, its total already contains the price.
      // With 1000 gold, buying leaves 990 and a push makes it 1090; taking off 10 again would show
      // 1080.
      if (deed == 'b')
        client.request("a.b.buy", [&](const JsonNode& body) { known -= body.Has(kPushedTotals) ? 0 : 10; });
      if (deed == 'p') game.Push("onsync", {{"add", JsonNode::ListOf(std::array{JsonNode{{"number", gold += 100}}})}});
      if (deed == ' ' && !late.empty()) deliver();
      MainQueue::Drain();
    }
    // A reading whose answer was outdated is asked again during the drain and puts a new answer
    // into `late`, so the loop runs until that is empty, too.
    for (; !late.empty(); MainQueue::Drain()) deliver();
    EXPECT_EQ(known, gold) << story;
    EXPECT_TRUE(client.Pending().empty());
  }
}

// Other players fight the boss all the time, and the screen has to open nevertheless.
TEST_F(GameClientTest, SteadyPushesDontPostponeAReadingForEver) {
  Enter();
  // The push leaves before the reply each time, so each answer arrives outdated. Dropping them all
  // would mean asking for ever; the client has to accept one after a few attempts.
  game.routes["a.b.c"] = [this](const auto&) {
    game.Push("onsync", {{"add", JsonNode::NewList()}});
    return JsonNode{{"code", 200}};
  };
  Ask("a.b.c");
  MainQueue::Drain();
  EXPECT_EQ(order, (Texts{"a.b.c 200"}));
  EXPECT_LE(game.Asked().size(), 5u);
}

TEST_F(GameClientTest, WhatIsNotHarmlessLeavesOnceAndEndsAfterTheStoresHaveReadAnew) {
  Enter();
  // Acts as a store that reads anew after the return. Its reading must be answered before
  // `unknown` runs, so that whoever hears "unknown" can already see whether the purchase worked.
  client.cameBack.Add(this, [this] { Ask("a.b.c"); });
  game.routes["a.b.buy"] = [this](const auto&) {
    game.line->Drop();
    return JsonNode();
  };
  client.request({.route = "a.b.buy", .unknown = [this] { order.push_back("unknown"); }});
  Wait(30);
  EXPECT_EQ(game.Asked(), (Texts{"a.b.buy", "a.b.c"}));
  EXPECT_EQ(order, (Texts{"a.b.c 200", "unknown"}));
  EXPECT_TRUE(client.Pending().empty());
}

// Nobody knows the old line any more, so what is sent there would be lost, and may not be sent again.
TEST_F(GameClientTest, WhatIsPressedAfterTheComputerHasSleptIsDone) {
  Enter();
  // `old` is the line at this moment. It swallows the request, and only a later line answers.
  game.routes["a.b.buy"] = [this, old = game.line](const auto&) {
    return game.line == old ? JsonNode() : JsonNode{{"code", 200}};
  };
  // An hour passes without a single Update, as during sleep. The server sees the purchase once, so
  // the client must have given up the old line before sending.
  Clock::Step(3600);
  Ask("a.b.buy");
  Wait(3);
  EXPECT_EQ(order, (Texts{"popup closed", "a.b.buy 200"}));
  EXPECT_EQ(game.Asked(), (Texts{"a.b.buy"}));
}

TEST_F(GameClientTest, WhenTheLineStaysAwayThePopupShowsUntilThePlayerIsBack) {
  Enter();
  NotificationCenter::AddObserver(this, NT::ON_GAME_LOGIN, [this](const Notification&) {
    order.push_back("login");
    Ask("chat.news");
  });
  // Without a handshake the server can't be reached, so the attempts that follow the drop fail.
  game.handshake.reset();
  game.line->Drop();
  Ask("a.b.1");
  Wait(3.5);
  EXPECT_EQ(popups, 0);
  Wait(1);
  EXPECT_EQ(popups, 1) << "four seconds for the first attempt";
  Ask("a.b.2");
  game.handshake = "abc:60:60:websocket";
  Wait(20);
  // "chat.news" is asked during the login, while the popup still holds the list. It joins the end,
  // behind the two requests that have waited longer.
  EXPECT_EQ(order, (Texts{"login", "popup closed", "a.b.1 200", "a.b.2 200", "chat.news 200"}));
  EXPECT_EQ(game.Asked(), (Texts{"a.b.1", "a.b.2", "chat.news"}));
  EXPECT_TRUE(client.connected());
  EXPECT_EQ(popups, 1);
  NotificationCenter::RemoveObserver(this, NT::ON_GAME_LOGIN);
}

// Without a popup, as nobody waits: letters, bids and invitations come again all the same. Whoever begins to wait
// doesn't wait for the next attempt, too.
TEST_F(GameClientTest, WhoOnlyReadsComesBackInGrowingPauses) {
  const auto entries = [this] {
    return std::ranges::count(game.asked, "connector.entryHandler.entry", &ScriptedGame::Request::route);
  };
  Enter();
  // The gate still answers, but the connector drops the line at each entry, so `entries` counts
  // the attempts.
  const auto accept = std::exchange(game.routes["connector.entryHandler.entry"], [&](const auto&) {
    game.line->Drop();
    return JsonNode();
  });
  game.asked.clear();
  game.line->Drop();
  Wait(180);
  EXPECT_GE(entries(), 9) << "no pause is longer than half a minute";
  EXPECT_LE(entries(), 14);
  EXPECT_EQ(game.lines, 0);
  EXPECT_EQ(popups, 0);

  const auto before = entries();
  Ask("a.b.c");
  // Two frames are enough for one more attempt: the rest of the running pause is skipped once
  // somebody waits.
  Wait(0.5);
  EXPECT_EQ(entries(), before + 1);
  EXPECT_EQ(popups, 1);
  EXPECT_FALSE(client.WayBack().Reason().empty());
  game.routes["connector.entryHandler.entry"] = accept;
  // Longer than the longest pause of thirty seconds, so at least one attempt falls into it.
  Wait(31);
  EXPECT_EQ(order, (Texts{"popup closed", "a.b.c 200"}));
}

// It lets the player in and drops the line at once, again and again.
TEST_F(GameClientTest, AServerThatKeepsNobodyIsNotStormed) {
  Enter();
  // The drop follows each admission at once. An admission alone must not count as recovery, or the
  // pauses would start from the beginning each time.
  client.cameBack.Add(this, [this] { game.line->Drop(); });
  game.asked.clear();
  game.line->Drop();
  Wait(180);
  // An entry takes two requests, so this allows 25 entries in three minutes.
  EXPECT_LE(game.asked.size(), 50u);
  EXPECT_EQ(popups, 0);
}

// Each time the line holds for a second, and then the server is away for some seconds.
TEST_F(GameClientTest, ALineThatNeverHoldsIsTriedInGrowingPauses) {
  Enter();
  game.asked.clear();
  for (int i = 0; i < 100; ++i) {
    Wait(1);
    // While the line is away, a round only lets a second pass, so longer pauses use up more
    // rounds.
    if (game.lines == 0) continue;
    const auto handshake = std::exchange(game.handshake, std::nullopt);
    game.line->Drop();
    Wait(3.5);
    game.handshake = handshake;
  }
  EXPECT_LE(game.asked.size(), 16u) << "two for each entry";
}

TEST_F(GameClientTest, AnotherAttemptFollowsThreeSecondsAfterARefusalOrAClosedLine) {
  const JsonNode refusal = {{"code", 500}};
  for (const bool closes : {false, true}) {
    game.routes["connector.entryHandler.entry"] = [&](const auto&) {
      if (closes) game.line->Send("0::");
      return closes ? JsonNode() : refusal;
    };
    Ask("a.b.c");
    Wait(0.5);
    game.asked.clear();
    // Half a second and these two make 2.5 seconds, still within the pause. The next 1.5 seconds
    // pass the three-second mark, and one entry with its two requests follows.
    Wait(2);
    EXPECT_EQ(game.asked.size(), 0u);
    EXPECT_EQ(client.WayBack().Status(), "msg_chuan_bi_ket_noi_lai");
    // Only a refusal gives a reason to show; a closed line gives none.
    EXPECT_EQ(client.WayBack().Reason().empty(), closes);
    Wait(1.5);
    EXPECT_EQ(game.asked.size(), 2u);
    client.Logout();
    // A logout takes away the token and the function that opens the popup, and the second round
    // needs both.
    client.token = "secret";
    client.reconnectAction2 = [] {};
  }
}

TEST_F(GameClientTest, WhoeverKeepsTappingRetryGetsInOnASlowLine) {
  game.routes["connector.entryHandler.entry"] = [](const auto&) { return JsonNode(); };
  Ask("a.b.c");
  // Five taps in five seconds stay within the entry's limit of ten. A tap that began the entry
  // anew would ask the gate again each time and never let a slow connector finish.
  for (int tap = 0; tap < 5; ++tap) {
    Wait(1);
    client.WayBack().RetryConnect();
  }
  MainQueue::Drain();
  EXPECT_EQ(game.asked.size(), 2u) << "the gate and the connector, once each";
}

// Neither the pauses nor an attempt from before tell anything of the network that is back, and its name server may need
// a moment more.
TEST_F(GameClientTest, ANetworkThatIsBackIsTriedWithoutAPause) {
  Enter();
  // Coming back after each whole second up to 90 meets the pauses at many different points.
  for (int away = 1; away <= 90; ++away) {
    for (const double late : {0, 2}) {
      NotificationCenter::PostNotification(this, NT::INTERNET_OFF);
      const auto handshake = std::exchange(game.handshake, std::nullopt);
      game.line->Drop();
      Ask("a.b.c");
      Wait(away);
      NotificationCenter::PostNotification(this, NT::INTERNET_ON);
      Wait(late);
      game.handshake = handshake;
      // If the server is there at once, two frames must do. If it comes two seconds later, the
      // first attempt may have failed, and the next one needs its three-second pause.
      Wait(late > 0 ? 4 : 0.5);
      EXPECT_TRUE(client.connected()) << "after " << away << " seconds, and " << late;
      Wait(35);
    }
  }
}

// The old line may lead nowhere, and nobody would notice before the next request. Only an answer that can't be asked
// for again is still waited for.
TEST_F(GameClientTest, ANetworkThatIsBackGetsANewLine) {
  Enter();
  std::shared_ptr<LocalLine> old;
  for (const char* route : {"a.b.c", "a.b.buy"}) {
    // The handlers hold `old` by reference, so each round's assignment decides anew which line is
    // dead. The pointer also keeps that line alive, so a new one can't have the same address.
    game.routes[route] = [&](const auto&) { return game.line == old ? JsonNode() : JsonNode{{"code", 200}}; };
  }
  for (const std::string underWay : {"", "a.b.c", "a.b.buy"}) {
    SCOPED_TRACE(underWay);
    old = game.line;
    if (!underWay.empty()) Ask(underWay);
    NotificationCenter::PostNotification(this, NT::INTERNET_OFF);
    NotificationCenter::PostNotification(this, NT::INTERNET_ON);
    Wait(1);
    // With nothing or a reading under way, the line is replaced, and the reading is asked again on
    // the new one. A purchase keeps the old line, because its answer can come only there.
    EXPECT_EQ(game.line == old, underWay == "a.b.buy");
    EXPECT_TRUE(client.connected());
  }
  EXPECT_EQ(order, (Texts{"popup closed", "a.b.c 200"}));

  // Here the line has dropped and returned between the two notices. It is newer than the loss of
  // the network, so the second notice must leave it alone.
  NotificationCenter::PostNotification(this, NT::INTERNET_OFF);
  game.line->Drop();
  Wait(1);
  const auto newer = game.line;
  NotificationCenter::PostNotification(this, NT::INTERNET_ON);
  Wait(1);
  EXPECT_EQ(game.line, newer) << "it has come back before the game knew of the network";
}

TEST_F(GameClientTest, WithoutATokenTheWayBackLogsOut) {
  int logouts = 0;
  client.logOut = [&](const std::string&) {
    ++logouts;
    client.Logout();
  };
  client.token = "";
  Ask("a.b.c");
  Wait(1);
  // Update runs four times in this second, and the logout must not be repeated in each frame.
  EXPECT_EQ(logouts, 1);
  EXPECT_TRUE(game.urls.empty());
}

// Every operation of the entry, and of the request after it, fails once, in turn.
TEST_F(GameClientTest, WhicheverStepFailsThePlayerGetsInAndTheRequestIsAnsweredOnce) {
  const auto openPopup = client.reconnectAction2;
  do {
    // Round 1 breaks the first operation, round 2 the second, and so on. The count starts from
    // zero each time. The loop ends when a round has needed fewer operations than `at`, which
    // means that nothing failed in it.
    ++failure.at;
    failure.count = 0;
    SCOPED_TRACE(failure.at);
    order.clear();
    client.token = "secret";
    client.reconnectAction2 = openPopup;
    Ask("a.b.c");
    for (int i = 0; i < 100 && std::ranges::count(order, "a.b.c 200") == 0; ++i) Wait(1);
    EXPECT_EQ(std::ranges::count(order, "a.b.c 200"), 1);
    EXPECT_FALSE(isPopupOpen);
    EXPECT_TRUE(client.connected());
    EXPECT_EQ(game.lines, 1);
    client.Logout();
    MainQueue::Drain();
  } while (failure.count >= failure.at);
  // Guards the test itself: it would prove little if the sweep ended after a few operations.
  EXPECT_GT(failure.at, 8);
}

// The server refuses, stays silent, closes at once or comes back late, and lines drop at any moment, two in a row, too;
// popups are closed by other screens, players leave and others enter. In the end the player is in, nothing that was
// asked for is forgotten, and nothing is answered twice.
TEST_F(GameClientTest, WhateverHappensToTheLineThePlayerComesBack) {
  const std::string handshake = "abc:0:60:websocket";  // nobody sends heartbeats here
  const auto openPopup = client.reconnectAction2;
  const auto routes = game.routes;
  for (unsigned seed = 1; seed <= 1000; ++seed) {
    SCOPED_TRACE(seed);
    Random chance(seed);
    std::string story;
    int asked = 0, answered = 0;
    game.handshake = handshake;
    const auto enter = [&] {
      client.token = "secret";
      client.reconnectAction2 = openPopup;
      isPopupOpen = false;
      Connect();
    };
    enter();
    for (int step = 0; step < 30; ++step) {
      // One deed out of 22 characters, so a letter that occurs three times is three times as
      // likely. The small 'w' waits for up to half a second, the capital one for up to 39 seconds.
      const char deed = "dddrscltaaabbwwwWpopnn"[chance.Range(0, 22)];
      story += deed;
      // Drawn in each step, whether the deed needs it or not.
      const char* door = chance.Range(0, 2) ? "gate.gateHandler.queryEntry" : "connector.entryHandler.entry";
      if (deed == 'd' && game.lines > 0) game.line->Drop();
      if (deed == 'r') game.routes[door] = [](const auto&) { return JsonNode{{"code", 500}}; };
      if (deed == 's') game.routes[door] = [](const auto&) { return JsonNode(); };
      if (deed == 'c') {
        game.routes[door] = [this](const auto&) {
          game.line->Send("0::");
          return JsonNode();
        };
      }
      if (deed == 'l') game.handshake.reset();
      if (deed == 'n')
        NotificationCenter::PostNotification(this, chance.Range(0, 2) ? NT::INTERNET_ON : NT::INTERNET_OFF);
      if (deed == 't') {
        game.routes = routes;
        game.handshake = handshake;
      }
      if (deed == 'a' || deed == 'b') {
        ++asked;
        // The reply and `unknown` both count as the one end of a request. If both ran, or neither
        // did, `answered` would differ from `asked`.
        client.request({.route = deed == 'a' ? "a.b.c" : "a.b.buy",
                        .defaultCallback = [&](const JsonNode&) { ++answered; },
                        .isAwaited = chance.Range(0, 2) == 0,
                        .unknown = [&] { ++answered; }});
      }
      if (deed == 'w') Wait(chance.Range(0, 3) * 0.25);
      if (deed == 'W') Wait(chance.Range(1, 40));
      if (deed == 'p' && std::exchange(isPopupOpen, false)) client.SendPending();  // another screen has closed it
      if (deed == 'o') {
        client.Logout();
        asked = answered;  // the next player doesn't wait for the last one's answers
        enter();
      }
    }
    game.routes = routes;
    game.handshake = handshake;
    // The server is well again, and 80 seconds are more than twice the longest pause.
    for (int i = 0; i < 80; ++i) {
      if (client.IsIdle() && !client.IsAway()) Connect();  // a refused entry is the player's affair
      Wait(1);
    }
    EXPECT_TRUE(client.connected()) << story;
    EXPECT_FALSE(isPopupOpen) << story;
    EXPECT_TRUE(client.Pending().empty()) << story;
    EXPECT_EQ(answered, asked) << story;
    EXPECT_EQ(game.lines, 1) << story;
    // Stops at the first seed that fails, so that its story isn't buried under hundreds of others.
    if (HasFailure()) break;
    client.Logout();
    MainQueue::Drain();
  }
}

TEST_F(GameClientTest, ACallbackThatFailsLeavesTheOthersTheirAnswers) {
  Enter();
  client.cameBack.Add(this, [] { throw std::runtime_error("a store"); });
  client.request("a.b.c", [](const JsonNode&) { throw std::runtime_error("a screen"); });
  Ask("a.b.c");
  MainQueue::Drain();
  // This request has no `unknown`, so its callback gets an error after the return, and throws. The
  // reading asked after it must be answered all the same.
  game.routes["a.b.buy"] = [this](const auto&) {
    game.line->Drop();
    return JsonNode();
  };
  client.request("a.b.buy", [](const JsonNode&) { throw std::runtime_error("a shop"); });
  Ask("a.b.c");
  Wait(1);
  EXPECT_EQ(order, (Texts{"a.b.c 200", "a.b.c 200"}));
  EXPECT_TRUE(client.Pending().empty());

  struct : Referable {
  } other;
  client.on("a.push", this, [](const JsonNode&) { throw std::runtime_error("a list"); });
  // Another owner, since a second handler of the same owner would replace the one that throws.
  client.on("a.push", &other, [this](const JsonNode&) { order.push_back("push"); });
  game.Push("a.push", {});
  MainQueue::Drain();
  EXPECT_EQ(order.back(), "push");
}

TEST_F(GameClientTest, ALogoutEndsEverything) {
  Enter();
  int logouts = 0;
  NotificationCenter::AddObserver(this, NT::ON_GAME_LOGOUT, [&](const Notification&) { ++logouts; });
  Ask("a.b.c");  // its reply is on the way
  // The client hears of the end by itself; nobody calls Logout here. The reply that already waits
  // in the queue must not reach its caller any more.
  PlayerSession::End();
  MainQueue::Drain();
  // Asked after the logout: it must neither open a line nor bring up the popup.
  Ask("a.b.d");
  MainQueue::Drain();
  EXPECT_EQ(order, Texts{});
  EXPECT_EQ(logouts, 1);
  EXPECT_EQ(game.lines, 0);
  EXPECT_EQ(popups, 0);
  EXPECT_FALSE(client.token.has_value());
  NotificationCenter::RemoveObserver(this, NT::ON_GAME_LOGOUT);
}

TEST_F(GameClientTest, TheSameAccountElsewhereLogsOut) {
  int logouts = 0;
  client.logOut = [&](const std::string&) { ++logouts; };
  Enter();
  // This push alone makes the client call `logOut`, and only once.
  game.Push("onotherlogin", {});
  MainQueue::Drain();
  EXPECT_EQ(logouts, 1);
}
