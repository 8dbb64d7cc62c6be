/*
 * Drives the one shared AssetBundleManager by hand: a test asks for models, drains the main queue
 * frame by frame, and looks at who was told and what the cache holds. The fixture empties cache
 * and battle queue first, because the manager outlives each test. Covered are wishes of screens,
 * the loading for a battle, and models asked for by file without a name.
 */
#include "resources/AssetBundleManager.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/MainQueue.h"
#include "engine/drawing/Puppet.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "resources/ResourceFiles.h"

namespace {

// Plays with the bundles that the game brings along.
class AssetBundleManagerTest : public testing::Test {
 protected:
  AssetBundleManagerTest() {
    Files::SetDataFolder(folder);
    // Opened by the first test that finds none, and then shared by the others.
    if (!Application::HasWindow()) Application::Open({.noDrawing = true});
    bundles.Clear();
    bundles.Begin();
  }
  ~AssetBundleManagerTest() override {
    // Throws away a call that still waits. Its mark goes with it, so the manager can schedule
    // again in the next test.
    MainQueue::Clear();
    Files::Delete(folder);
  }
  static void Frames(int count = 10) {
    while (count-- > 0) MainQueue::Drain();
  }

  // The process id keeps test runs that go on at the same time out of each other's files.
  const std::string folder = testing::TempDir() + "gullwake-bundles-" + std::to_string(getpid());
  AssetBundleManager& bundles = AssetBundleManager::Instance();
  std::string told;
};

TEST_F(AssetBundleManagerTest, AHeroIsReadOnceForAllWhoWantToSeeHim) {
  const auto load = [&](const char* name, int id, int star, bool inMyTeam = false, bool isPet = false) {
    bundles.LoadHero(
        id, star, [this, name] { told += name; }, inMyTeam, isPet);
  };
  load("a", 7, 1, true);
  load("b", 7, 4);  // has no look of its own
  load("c", 9999, 1);
  load("d", 1, 1, false, true);
  EXPECT_EQ(told, "");
  // One frame reads one bundle. Hero 7's serves both "a" and "b", since star 4 falls back to the
  // same file; the missing 9999 and the pet need further frames.
  Frames(1);
  EXPECT_EQ(told, "ab");
  Frames();
  EXPECT_EQ(told, "abcd");
  ASSERT_TRUE(bundles.GetHeroObject(7, 1));
  // The same model, not merely an equal one: it is cached as "7" and as "7_4".
  EXPECT_EQ(bundles.GetHeroObject(7, 1), bundles.GetHeroObject(7, 4));
  EXPECT_TRUE(bundles.GetPetObject(1, 1));
  // Pet 1 is cached as "pe_1" and must not pass for hero 1.
  EXPECT_FALSE(bundles.GetHeroObject(1, 1));
  EXPECT_FALSE(bundles.GetHeroObject(9999, 1));

  load("e", 7, 4, true);  // at once: he joins the team, and stays
  EXPECT_EQ(told, "abcde");
  // Empties items only. The pet was there alone and is gone; "7_4" is also in the team since "e",
  // and "7" since "a".
  bundles.ClearHeroCache();
  EXPECT_TRUE(bundles.GetHeroObject(7, 4));
  EXPECT_FALSE(bundles.GetPetObject(1, 1));
  bundles.RemoveMyHero(7, 4);
  EXPECT_FALSE(bundles.GetHeroObject(7, 4));
  EXPECT_TRUE(bundles.GetHeroObject(7, 1));

  // What was missing may have been downloaded since.
  Files::Write(Files::DataPath("h/9999"), Files::Read(Files::Asset("data/h/7")).value());
  // The failure of "c" was not remembered, so the file is looked for again.
  load("f", 9999, 1);
  Frames();
  EXPECT_EQ(told, "abcdef");
  EXPECT_TRUE(bundles.GetHeroObject(9999, 1));
}

TEST_F(AssetBundleManagerTest, ABattleBringsItsFightersAndTheirEffects) {
  // Looks up each effect that the hero's model lists, expects it to be loaded, and returns the
  // models for a later comparison.
  const auto effects = [&](int hero) {
    std::vector<AssetBundleManager::Model> found;
    for (const JsonNode& effect : bundles.GetHeroObject(hero, 1)->Config()["EffectList"].Items()) {
      found.push_back(bundles.GetGameObject(effect.Text()));
      EXPECT_TRUE(found.back()) << effect.Text();
    }
    EXPECT_FALSE(found.empty());
    return found;
  };
  // Hero 3 is in the team beforehand, so AddFile passes him over; his effects have to come through
  // DoLoad.
  bundles.LoadHero(3, 1, {}, true, false);
  Frames();
  // Awkward cases on purpose: 0 has no name, 7 comes twice, 9999 has no bundle. None of them may
  // keep the battle waiting.
  for (const int hero : {7, 0, 7, 9999, 3}) bundles.AddFile(GOLoaderHero(hero, 1));
  bundles.AddFile(GOLoaderHero(1, 2, true));
  bundles.AddFile(GOLoaderBoss(501));
  bundles.AddFile(GOLoaderEffect(""));
  bundles.DoLoad();
  EXPECT_FALSE(bundles.IsAllLoad());
  Frames(30);
  ASSERT_TRUE(bundles.IsAllLoad());
  ASSERT_TRUE(bundles.GetHeroObject(7, 1));
  EXPECT_TRUE(bundles.GetPetObject(1, 2));
  EXPECT_TRUE(bundles.GetBossObject(501));
  effects(3);
  const auto before = effects(7);

  // The next one keeps whom it needs, drops the others, and has nothing to wait for.
  bundles.Begin();
  bundles.AddFile(GOLoaderHero(7, 1));
  bundles.DoLoad();
  // True without a single frame: hero 7 and his effects are still in items, and their pictures
  // were unpacked for the first battle.
  EXPECT_TRUE(bundles.IsAllLoad());
  EXPECT_FALSE(bundles.GetBossObject(501));
  // Compares pointers, so it would fail if the effects had been read anew.
  EXPECT_EQ(effects(7), before);
}

TEST_F(AssetBundleManagerTest, MapsAndAmuletsComeByTheirFiles) {
  AssetBundleManager::Model map, amulet, damaged;
  Files::Write(Files::DataPath("p/1"), "PK, but no more");
  const auto ask = [&](const std::string& path, AssetBundleManager::Model& into) {
    // These loaders have no name, so nothing is cached and the callback is the only way to the
    // model. It writes through into when the frames run, so the variables have to live until then.
    bundles.LoadGameObjectByLoader({.filelPath = path, .callback = [&](AssetBundleManager::Model model) {
                                      told += '.';
                                      into = std::move(model);
                                    }});
  };
  ask(ResourceFiles::Path("m/map1"), map);
  ask(ResourceFiles::Path("p/2"), amulet);
  ask(ResourceFiles::Path("p/1"), damaged);
  // An empty path is answered as well, with no model, which makes the fourth dot.
  ask("", damaged);
  Frames();
  EXPECT_EQ(told, "....");
  ASSERT_TRUE(map && amulet);
  EXPECT_GT(map->Config()["places"]["Stand"].Size(), 0u);
  EXPECT_FALSE(damaged);
}

}  // namespace
