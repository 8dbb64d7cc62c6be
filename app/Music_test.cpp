#include <ranges>

#include "core/ScreenManager.h"
#include "engine/sound/Audio.h"
#include "tests/ScreenTest.h"

namespace {

using MusicTest = ScreenTest;

TEST_F(MusicTest, AScreenHasItsOwnOrThatOfTheOneBelowAndGivesItBack) {
  Start();
  Run(3);
  EXPECT_EQ(Audio::CurrentMusic(), "Main_Music_4");

  EnterWithCrew();
  const std::pair<const char*, const char*> way[] = {
      {"Bag", "Home"}, {"ShopScene", "ShopScene"}, {"VipInfoScene", "ShopScene"}, {"StoryScene", "StoryScene"}};
  for (const auto& [scene, music] : way) {
    Open(scene);
    EXPECT_EQ(Audio::CurrentMusic(), music) << scene;
  }
  for (const auto& [scene, music] : way | std::views::reverse) {
    EXPECT_EQ(Audio::CurrentMusic(), music) << "back at " << scene;
    Screens().CloseScene(scene);
    Run();
  }
}

TEST_F(MusicTest, TheMusicBoxStandsInForHomesTuneOnly) {
  EnterWithCrew();
  Start("Home");
  const std::string song = Audio::CurrentMusic();
  EXPECT_TRUE(song.ends_with(".mp3")) << song;
  Open("Bag");
  EXPECT_EQ(Audio::CurrentMusic(), song);
  Open("ShopScene");
  EXPECT_EQ(Audio::CurrentMusic(), "ShopScene");
  Screens().Close();
  Run();
  EXPECT_EQ(Audio::CurrentMusic(), "Home");
  Screens().Close();
  Run();
  EXPECT_EQ(Audio::CurrentMusic(), song);
}

}  // namespace
