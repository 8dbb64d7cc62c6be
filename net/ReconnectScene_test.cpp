/*
 * Plays a lost connection from start to end on a manual clock, with a ScriptedGame in place of the
 * network. Requests without a line bring up the popup, another popup covers it, and the returning
 * server must lead to all answers and to the closing of the covered popup alone.
 */
#include "net/ReconnectScene.h"

#include <gtest/gtest.h>

#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/files/Files.h"
#include "engine/scene/Layout.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "net/GameClient.h"
#include "net/ScriptedGame.h"

namespace {

class Plain : public ScreenController {};
REGISTER_LAYOUT(Plain);

// Advances by steps of 0.05 seconds, so one second is about 20 frames. The client is updated
// before the world, so each frame shows the client's latest state.
void Play(float seconds) {
  for (float passed = 0; passed < seconds; passed += 0.05f) {
    Clock::Step(0.05);
    GameClient::Instance().Update();
    World::Frame();
  }
}

}  // namespace

TEST(ReconnectScene, OpensOnceAndClosesOnlyItself) {
  Clock::UseManual();
  Layout::LoadFolder(Files::Asset("layouts"));
  Layout::Load("<Screen name='Below' class='Plain'/>", "test");
  Layout::Load("<Popup name='Above' class='Plain'/>", "test");
  auto& manager = World::Root().NewChild("Manager").Add<ScreenManager>();
  manager.m_LoadingSceneName.clear();
  manager.Screen("Below");
  Play(1);

  ScriptedGame game;
  GameClient& client = GameClient::Instance();
  const TransportMaker network =
      std::exchange(client.makeTransport, [&] { return std::make_unique<LocalTransport>(game); });
  client._host = "gate";
  client.token = "token";
  client.reconnectAction2 = ReconnectScene::Open;
  // Without a handshake LocalTransport::Get fails, and no line can be opened.
  game.handshake.reset();
  int answers = 0;
  for (int i = 0; i < 3; ++i) client.request("a.b.c", [&](const JsonNode&) { ++answers; });
  Play(2);
  EXPECT_EQ(manager.TopScene(), "ReconnectScene");
  EXPECT_FALSE(World::Find("textLb")->Get<Label>()->GetText().empty());

  manager.PopUp("Above");
  Play(1);
  game.handshake = "abc:60:60:websocket";
  // Long enough for the growing pauses: even after a third failure in a row, the Reconnector waits
  // at most 6 seconds.
  Play(10);
  EXPECT_EQ(answers, 3);
  EXPECT_EQ(manager.TopScene(), "Above");
  EXPECT_FALSE(manager.SceneIsPopup("ReconnectScene"));

  PlayerSession::End();
  // The maker set above captures the local `game` by reference, so it mustn't outlast this test.
  client.makeTransport = network;
  World::Clear();
}
