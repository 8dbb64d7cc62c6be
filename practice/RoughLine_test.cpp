// A player on a train: the line drops again and again while the game asks for things over real sockets.

#include <gtest/gtest.h>

#include <thread>

#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeHost.h"

TEST(RoughLine, EveryRequestIsAnsweredOnceAndInOrder) {
  constexpr int requests = 40, perDrop = 8;
  // From here time moves only by the steps in `until`, a millisecond a round.
  Clock::UseManual();
  PracticeHost host;
  UsePracticeServer(host.Address());
  GameClient& client = GameClient::Instance();
  host.Do([&](PracticeServer& server) { client.token = server.Register("an@gullwake.test", "matkhau").token; });
  client.areaId = "5";

  client.reconnectAction2 = [] {};

  std::vector<int> answered, expected;
  const auto until = [&](auto isDone) {
    // Gives up after 60 seconds of that clock, so a lost answer fails the checks below instead of
    // hanging the test.
    for (int round = 0; !isDone() && round < 60'000; ++round) {
      MainQueue::Drain();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      Clock::Step(0.001);
      client.Update();
    }
  };
  client.Connect();
  until([&] { return client.connected(); });
  for (int i = 0; i < requests; ++i) {
    expected.push_back(i);
    client.request("area.userHandler.getUserAsset", [&, i](const JsonNode& reply) {
      EXPECT_EQ(reply["code"].Int(), 200);
      answered.push_back(i);
    });
    if (i % perDrop != perDrop - 1) continue;
    // After request 7 it waits for more than 3 answers, so up to 4 of these 8 are open when the
    // line drops.
    until([&] { return static_cast<int>(answered.size()) > i - perDrop / 2; });  // some are still on their way
    host.DropLines();
  }
  until([&] { return answered.size() >= expected.size(); });
  // A request may not be answered twice, and none may overtake another.
  EXPECT_EQ(answered, expected);
  EXPECT_TRUE(client.Pending().empty());

  PlayerSession::End();
  // Runs what is still queued while the locals that the callbacks refer to exist.
  MainQueue::Drain();
}
