#pragma once
// What the tests of bag, treasures and furnace share.

#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

class InventoryTest : public ScreenTest {
 protected:
  using enum GiftItemType;

  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
  }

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
