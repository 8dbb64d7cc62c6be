// The game's own client on the whole road from registration to the player's record, without sockets and over real ones.

#include <gtest/gtest.h>

#include <thread>

#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "net/AccountApi.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeHost.h"

namespace {

// Runs each test once against a server in the same process and once through a host with sockets.
// Exactly one of `local` and `host` is set, and the helpers choose their way by that.
class GameRoadTest : public testing::TestWithParam<const char*>, public Referable {
 protected:
  void SetUp() override {
    Clock::UseManual();
    if (GetParam() == std::string_view("local")) {
      local = std::make_unique<LocalPractice>();
    } else {
      host = std::make_unique<PracticeHost>();
      UsePracticeServer(host->Address());
    }
  }
  void TearDown() override {
    // Callbacks still in the queue are run now, so that they don't turn up in the next test.
    PlayerSession::End();
    MainQueue::Drain();
  }

  // Runs the main thread until something is there. Only real sockets need more than one round.
  template <class T>
  T Await(const std::optional<T>& value) {
    // With sockets each round sleeps a millisecond, so the wait gives up after some five seconds.
    // It then reports a failure and returns an empty value, and the test doesn't hang.
    for (int round = 0; !value && round < 5000; ++round) {
      MainQueue::Drain();
      if (host && !value) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(value);
    return value.value_or(T());
  }
  JsonNode Ask(std::string_view route, JsonNode body = JsonNode::NewObject(), bool compress = false) {
    std::optional<JsonNode> reply;
    client.request(
        route, std::move(body), [&](const JsonNode& node) { reply = node; }, compress);
    return Await(reply);
  }
  // Over sockets the server is reached only through its host, in-process directly.
  void Do(const std::function<void(PracticeServer&)>& action) { host ? host->Do(action) : action(local->server); }

  std::unique_ptr<LocalPractice> local;
  std::unique_ptr<PracticeHost> host;
  GameClient& client = GameClient::Instance();
};

// Each step needs the one before: registration gives the token, the token opens the connection,
// and only then can requests be sent.
TEST_P(GameRoadTest, FromRegistrationToThePlayersRecord) {
  std::optional<RegisterSceneData> account;
  AccountApi::RegisterUser("an+1@gullwake.test", "mật khẩu & 1", "mật khẩu & 1",
                           [&](RegisterSceneData data) { account = data; });
  const std::string token = Await(account).token;
  std::optional<bool> isValid;
  // No answer about the token is stored as false. So the wait ends at once and the check fails,
  // instead of running into the time limit.
  AccountApi::GetUserInfo(token, [&](std::optional<bool> valid) { isValid = valid.value_or(false); });
  EXPECT_TRUE(Await(isValid));

  std::optional<std::string> connected;
  client.token = token;
  client.areaId = "5";
  // Both outcomes fill the same text, so a refused connection shows its error in the assertion
  // below.
  client.Connect({.OnConnected = [&](const std::string& text) { connected = text; },
                  .OnConnectError = [&](const JsonNode& error) { connected = error.Write(); }});
  ASSERT_EQ(Await(connected), "Connected");

  JsonNode deltas;
  client.onDeltas = [&](const JsonNode& body) {
    if (body.Has("add")) deltas = body["add"];
  };
  EXPECT_EQ(Ask("area.userHandler.editTeamName", {{"team_name", "Hải_Âu"}}, true)["result"].Int(), 1);
  Ask("area.userHandler.selectionUserCharacter");
  Do([](PracticeServer& server) { server.compressFrom = 1000; });
  const JsonNode info = Ask("area.userHandler.getUserInfo")["user_info"];
  EXPECT_EQ(info["team_name"].Text(), "Hải_Âu");
  EXPECT_EQ(info["collection_team"].Size(), 5u);
  Ask("area.settingsHandler.receiveGiftCode", {{"code", "GULLWAKE"}});
  // The pushed number is the new total and not the gain, hence the comparison with the coins read
  // before plus the gift.
  EXPECT_EQ(deltas[0]["number"].Int(), info["coin"].Int() + 300);

  std::optional<std::string> kicked;
  // This message answers no request, so it shows that the server can speak first on either road.
  client.on("onkickout", this, [&](const JsonNode& body) { kicked = body["msg"].Text(); });
  Do([](PracticeServer& server) { server.Accounts().front()->Push("onkickout", {{"msg", "Bảo trì"}}); });
  EXPECT_EQ(Await(kicked), "Bảo trì");
}

INSTANTIATE_TEST_SUITE_P(Practice, GameRoadTest, testing::Values("local", "sockets"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
