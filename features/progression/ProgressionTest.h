#pragma once
// What the tests of training and recruiting share: a player with a crew of five.

#include "engine/text/TextTable.h"
#include "features/progression/Growth.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeServer.h"
#include "tests/ScreenTest.h"

class ProgressionTest : public ScreenTest {
 protected:
  using enum GiftItemType;

  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
  }
  bool Tells(const std::string& text) { return Notice().starts_with(text); }
};
