#include "engine/sound/Audio.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/files/Files.h"

namespace {

// A WAV file of so much silence.
std::string Silence(const std::string& name, double seconds) {
  const auto number = [](uint32_t value, int bytes) {
    std::string text;
    for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> (8 * i));
    return text;
  };
  const auto length = static_cast<uint32_t>(44'100 * seconds) * 4;
  const std::string path = testing::TempDir() + name;
  Files::Write(path, "RIFF" + number(36 + length, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(2, 2) +
                         number(44'100, 4) + number(44'100 * 4, 4) + number(4, 2) + number(16, 2) + "data" +
                         number(length, 4) + std::string(length, '\0'));
  return path;
}

TEST(AudioTest, WithoutADeviceTheGameGoesOn) {
  Audio::Play("click");
  Audio::PlayMusic("Home");
  EXPECT_EQ(Audio::CurrentMusic(), "Home");
  Audio::SetMusicVolume(0.5f);
  Audio::StopAll();
  EXPECT_EQ(Audio::CurrentMusic(), "");
}

TEST(AudioTest, TheEndOfASongIsToldOnceAndOnlyIfItStillMatters) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  ASSERT_TRUE(Audio::Start());
  const std::string brief = Silence("brief.wav", 0.01), longer = Silence("longer.wav", 5);
  std::string ended;
  const auto note = [&ended](const char* name) { return [&ended, name] { ended += name; }; };

  Audio::PlaySong(longer, false, nullptr, note("stopped "));
  Audio::StopMusic();
  Audio::PlaySong(longer, false, nullptr, note("replaced "));
  {
    const struct : Referable {
    } gone;
    Audio::PlaySong(brief, false, &gone, note("orphaned "));
  }
  Audio::PlaySong(brief, false, nullptr, note("brief "));
  // The mixer's own thread plays it, in real time.
  for (int i = 0; i < 5000 && ended.empty(); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    MainQueue::Drain();
  }
  EXPECT_EQ(ended, "brief ");
  Audio::PlaySong("/no/such/song.mp3", false, nullptr, note("missing "));
  MainQueue::Drain();
  EXPECT_EQ(ended, "brief missing ");
  Audio::End();
}

}  // namespace
