#pragma once
// For tests of what a player owns and makes of it. Each begins with a crew of five.

#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeServer.h"
#include "tests/ScreenTest.h"

class CrewTest : public ScreenTest {
 protected:
  using enum GiftItemType;

  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
  }

  bool Tells(const std::string& text) { return Notice().starts_with(text); }

  // The server does what the press asks for, but the line ends before it can say so.
  void TapAndLoseTheAnswer(std::string_view button, const std::string& route) {
    Console("trick drop " + route);
    Tap(button);
    Run(10);
    Screens().CloseAllPopUp();
  }

  // How many the player has; model and server have to agree on it.
  int Owned(GiftItemType type, int id = 0) {
    const int held = DataManager::Instance().GetItemQuantity(id, type);
    EXPECT_EQ(held, player->Count(type, id)) << "kind " << static_cast<int>(type) << ", id " << id;
    return held;
  }
};
