#pragma once
// For tests of screens: the whole game without a window, without a socket and without waiting, against a practice
// server in the same process.
//
//   TEST_F(MailSceneTest, DeletingAnUnclaimedGiftAsksFirst) {
//     Enter();                       // a player who is logged in
//     Open("MailScene");
//     Tap("btnDelete");
//     EXPECT_EQ(Top(), "ConfirmPopupScene");
//   }

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/ScreenData.h"
#include "engine/JsonNode.h"
#include "engine/drawing/Geometry.h"

class Account;
enum class GiftItemType;
class LocalPractice;
class ScreenManager;
class SceneManager;

class ScreenTest : public testing::Test {
 protected:
  ScreenTest();
  ~ScreenTest() override;
  void SetUp() override;
  void TearDown() override;

  Account& Enter();      // logs a new player in and loads the model
  void EnterWithCrew();  // the same with a name and the first five heroes, on an empty screen
  void Open(const std::string& sceneName,
            ScreenData data = {});                          // as its layout says: a popup, or a screen above the others
  void Start(const std::string& sceneName = "StartScene");  // as the first screen

  // The player. Each lets the game run until it rests, and fails the test when it isn't possible.
  // Names may be paths and texts: "wrapper/7/btnBuy", "=Đồng ý" (dev/Hand.h).
  void Tap(std::string_view name);
  void Type(std::string_view name, std::string_view text);
  void Drag(std::string_view name, float x, float y);
  void Back();
  // A hasty player: taps a point, meets whatever lies there by then, and doesn't wait for the game to rest.
  Vec2 PointOf(std::string_view name);
  void TapAt(Vec2 point, double thenSeconds = 0.2);
  void TapTwice(std::string_view name);     // on one point, 0.2 s apart; then the game runs for a second
  std::string Read(std::string_view name);  // what it shows, without markup
  std::string Notice();                     // what the notice says that shows now; it is gone afterwards
  bool IsShown(std::string_view name);
  bool IsEnabled(std::string_view button);

  std::string Top();                                        // the popup in front, else the screen on top
  void Run(double seconds = 1);                             // game time, in frames of 1/50 s
  void Push(std::string_view route, const JsonNode& body);  // from the server

  // On the server and in the model.
  void Give(GiftItemType type, int number, int id = 0);
  void SetLevel(int level);
  void Reload();                          // the player, after a change of `player->user`
  void Console(const std::string& line);  // "trick refuse area.pageBagHandler.sellElementInBag" (practice/Console.h)
  int TimesCarriedOut(std::string_view route) const;
  std::vector<std::string> carriedOut;  // the routes of all that the server has done for the game

  // An error in the log fails the test, unless the test takes it from there.
  std::vector<std::string> TakeErrors();

  ScreenManager& Screens();
  std::unique_ptr<LocalPractice> practice;  // to ask the server itself, include practice/LocalPractice.h
  Account* player = nullptr;
};
