/*
 * Takes the single sound manager through a chain of requests in which each step starts from the
 * state that the last one left, so their order matters. It compares what Audio would play, or the
 * theme that the manager has noted.
 */
#include "resources/SSoundManager.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "resources/Volume.h"

// Without a sound device Audio still knows what would play.
TEST(SSoundManager, ThemesFollowTheNameAndThePlayersChoice) {
  const std::string folder = testing::TempDir() + "gullwake-sounds-" + std::to_string(getpid());
  Files::SetDataFolder(folder);
  SSoundManager& sounds = SSoundManager::Instance();
  EXPECT_EQ(&sounds, &SSoundManager::Instance());
  sounds.PlayTheme("Home");
  EXPECT_EQ(Audio::CurrentMusic(), "");  // nothing is known yet
  sounds.PreloadSounds();
  EXPECT_EQ(Audio::CurrentMusic(), "Main_Music_4");
  sounds.nextSong = "Home";
  sounds.PlayNext();
  EXPECT_EQ(Audio::CurrentMusic(), "Home");
  // The queued name was used up by the first call, so "Home" goes on.
  sounds.PlayNext();
  sounds.PlayTheme("no such song");
  EXPECT_EQ(Audio::CurrentMusic(), "Home");
  sounds.StopTheme();
  // Starts again only because StopTheme has cleared the noted name.
  sounds.PlayTheme("Home");
  EXPECT_EQ(Audio::CurrentMusic(), "Home");
  Volume::SetMusicValue(0);
  sounds.PlayTheme("Combat");
  // At volume 0 the request is turned down before the name is noted.
  EXPECT_EQ(sounds.currentTheme, "Home");
  Audio::StopAll();
  World::Clear();
  Preferences::Save();  // what is under way, before its folder goes
  Files::Delete(folder);
}
