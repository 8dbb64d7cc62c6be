/*
 * Opens screens on top of each other and compares what Audio reports as the current music at each
 * step, both on the way in and on the way back. The second test puts a song of the music box in
 * the place of the home tune, and the last one lets the sound start only after a first attempt has
 * failed.
 */
#include <ranges>

#include "core/ScreenManager.h"
#include "engine/Background.h"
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
  // The check comes before the close, so the first round still expects StoryScene on top. Once
  // that is closed, VipInfoScene has to report ShopScene again, and Bag at the end Home.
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

// Without a device no song ever ends, not even one that can't be read.
TEST_F(MusicTest, ASoundCardThatComesLaterIsFound) {
  setenv("SDL_AUDIODRIVER", "none", 1);
  ASSERT_FALSE(Audio::Start());
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Start("EmptyScene");
  // The callback is the proof that a device was found.
  bool isOver = false;
  Audio::PlaySong("/no/such/song.mp3", false, nullptr, [&] { isOver = true; });
  Run(6);
  Background::Finish();
  Run();
  EXPECT_TRUE(isOver);
  Audio::End();
}

}  // namespace
