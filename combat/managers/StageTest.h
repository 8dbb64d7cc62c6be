/*
 * Gives tests a fresh player and an empty scene, and the means to open a battle on the real stage
 * and wait for it. Stage loads the fighters' assets before it adds the scene, RunUntil and WaitFor
 * move time on, and Clear goes back to EmptyScene. RecModel outlives a single test, so it is reset
 * both before and after each.
 */
#pragma once
// For tests that put a match of their own on the real stage.

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/stage/BattleAssets.h"
#include "core/ScreenManager.h"
#include "engine/scene/Object.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

class StageTest : public ScreenTest {
 protected:
  // No replay may hang on these: nothing, nobody at a place, no turn's number, turns out of order.
  static constexpr const char* kBadRecords[] = {
      "[]", R"([{"name":"AT","tu":1,"te":1,"in":4,"ta":1,"hi":[{"da":5}]}])",
      R"([{"name":"AT","tu":0,"te":1,"in":1,"ta":1,"hi":[{"da":5}]}])",
      R"([{"name":"IN","tu":9,"te1":[{"in":4,"hp":7}]},{"name":"SK","tu":2,"te":2,"in":1,"ta":4},
          {"name":"AT","tu":-1,"te":1,"in":1,"ta":1,"hi":[{"da":1,"fa":true}]},
          {"name":"SK","tu":1,"te":2,"in":1,"ta":1,"si":77,"hi":[{"ta":4,"hi":[{"da":9}]}]}])"};

  void SetUp() override {
    ScreenTest::SetUp();
    RecModel::Instance() = {};
    practice->server.Handle(Enter(), "area.userHandler.selectionUserCharacter");
    Reload();
    Start("EmptyScene");
  }

  void TearDown() override {
    ScreenTest::TearDown();
    RecModel::Instance() = {};
  }

  template <class Manager>
  Manager& Stage(const char* scene, std::vector<std::shared_ptr<TeamItem>> teams) {
    Screens().Run(LoadBattleAssets(std::move(teams), ""));
    Run(0.6);
    Screens().AddScreen(scene);
    Run(0.1);
    return *Screens().GetRoot(scene)->GetBelow<Manager>();
  }

  void Clear() {
    Screens().CloseAllPopUp();
    Screens().DestroyCurrentStack();
    Start("EmptyScene");
  }

  // Checks before each step of 0.1 seconds, so a condition that already holds costs no time. The
  // final check also catches one that came true in the last step.
  bool RunUntil(const std::function<bool()>& isDone, double seconds = 600) {
    for (; seconds > 0 && !isDone(); seconds -= 0.1) Run(0.1);
    return isDone();
  }
  // Being on top isn't enough: taps should wait until the screens are no longer busy.
  bool WaitFor(std::string_view scene) {
    return RunUntil([&] { return Top() == scene && !Screens().IsBusy(); });
  }

  // Hit points below 0 count as 0, so overkill makes no difference. Two fighters with 800 and -20
  // give " 800 0".
  static std::string Standing(const TeamItem& team) {
    std::string text;
    for (const auto& fighter : team.slots) text += fmt::format(" {}", std::max(fighter->hp, 0));
    return text;
  }
};
