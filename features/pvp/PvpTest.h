#pragma once
// For tests of fights against other players.

#include "dev/Hand.h"
#include "engine/Clock.h"
#include "practice/Calendar.h"
#include "tests/CrewTest.h"

class PvpTest : public CrewTest {
 protected:
  // At a level that opens the arenas and robbery, with heroes who beat the captains of that level.
  void SetUp() override {
    CrewTest::SetUp();
    Train(60);
    SetLevel(15);
  }
  void Train(int heroLevel) {
    for (JsonNode hero : player->user["collection_team"].Items()) hero.Set("level", heroLevel);
  }
  // Every captain becomes too strong for the player.
  void Outgrow() {
    Train(1);
    Increase(practice->server.Part("captains"), "first_day", -90);
  }

  void WatchUntil(const char* result) {
    for (int i = 0; i < 600 && !Hand::IsOnTop(result); ++i) Run(0.5);
    ASSERT_EQ(Top(), result);
    Run(3);
  }
  // From an arena's floor back to it.
  void Challenge(const std::string& slot) {
    Tap(slot + "/PKRankBtn");
    Tap("ButtonStart");
    WatchUntil("CombatPKResultScene");
    Tap("CloseBtn");
    Run();
  }
  void Skip(int64_t seconds) {
    Clock::Step(static_cast<double>(seconds));
    Run();
  }
  bool Alerts(const char* key) {
    const bool isShown = IsShown("=" + Text(key));
    if (isShown) Tap("CloseBtn");
    return isShown;
  }
  int Letters(std::string_view title) const {
    const auto isMeant = [&](const JsonNode& mail) { return mail["title"].Text().find(title) != std::string::npos; };
    return static_cast<int>(std::ranges::count_if(player->Part("mail")["list"].Items(), isMeant));
  }
};
