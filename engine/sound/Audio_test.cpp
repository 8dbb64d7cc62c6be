/*
 * Drives the static sound interface from outside, with SDL's driver chosen through environment
 * variables before a start. The first tests use no device and a dummy one, and check the
 * remembered music and the calls at a song's end. The others let SDL write the mix into a raw file
 * and judge it by its loudest sample. Results from other threads arrive through MainQueue::Drain,
 * so the waiting loops drain as they sleep.
 */
#include "engine/sound/Audio.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>
#include <thread>

#include "engine/Background.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"

namespace {

// A WAV file of so much silence.
std::string Silence(const std::string& name, double seconds) {
  // Lowest byte first, as WAV wants: number(44'100, 4) gives the bytes 44 AC 00 00.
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
    // Nothing drains the queue within this block, so the owner is gone by the time an end could be
    // told.
    Audio::PlaySong(brief, false, &gone, note("orphaned "));
  }
  Audio::PlaySong(brief, false, nullptr, note("brief "));
  // The mixer's own thread plays it, in real time.
  for (int i = 0; i < 5000 && ended.empty(); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    MainQueue::Drain();
  }
  EXPECT_EQ(ended, "brief ");
  // A file that can't be opened counts as a song that has ended, so a caller that waits for atEnd
  // isn't left waiting.
  Audio::PlaySong("/no/such/song.mp3", false, nullptr, note("missing "));
  MainQueue::Drain();
  EXPECT_EQ(ended, "brief missing ");
  Audio::End();
}

// Hears what the mixer plays, which SDL writes into a file in real time.
class ListeningTest : public testing::Test {
 protected:
  void SetUp() override {
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", recording.c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
    ASSERT_TRUE(Audio::Start());
    Audio::SetEffectVolume(1);
    Audio::SetMusicVolume(1);
  }
  void TearDown() override {
    // Closes the device first, so that SDL no longer writes into the file that is deleted.
    Audio::End();
    Files::Delete(recording);
  }

  // The highest sample of the next seconds, after what was already mixed.
  float Peak(double seconds) {
    // Skips 4096 stereo frames, about 93 milliseconds, so that sound from before the call doesn't
    // count.
    constexpr size_t kUnderWay = 32'768;  // bytes
    const size_t from = std::filesystem::file_size(recording) + kUnderWay;
    const size_t samples = static_cast<size_t>(seconds * 2 * 44'100);
    while (std::filesystem::file_size(recording) < from + samples * sizeof(float)) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      MainQueue::Drain();
    }
    std::vector<float> heard(samples);
    // Rounded down to a whole float; the loop above has waited until the file holds the last one.
    std::memcpy(heard.data(), Files::Read(recording)->data() + from / 4 * 4, samples * sizeof(float));
    return std::abs(std::ranges::max(heard, {}, [](float sample) { return std::abs(sample); }));
  }

  // Lets the search finish before draining, so that its result has been taken up on this thread
  // when the test goes on.
  static void Retry() {
    Audio::Retry();
    Background::Finish();
    MainQueue::Drain();
  }

  const std::string recording = fmt::format("{}heard{}.raw", testing::TempDir(), getpid());
};

TEST_F(ListeningTest, AMinimisedGameIsSilentAndItsMusicComesBack) {
  Audio::PlayMusic("Home");
  EXPECT_GT(Peak(0.5), 0.05f);
  Audio::PlayJingle("Victory");
  Application::paused(true);
  Audio::Play("crit");
  Audio::PlayMusic("Combat");
  EXPECT_EQ(Peak(0.5), 0);
  Application::paused(false);
  EXPECT_GT(Peak(1), 0.05f);
}

TEST_F(ListeningTest, TheMusicFollowsAJingle) {
  Audio::PlayMusic("Combat");
  Audio::PlayJingle("Victory");
  Audio::PlayMusic("Home");
  // Only lets time pass until the jingle is over; the level doesn't matter.
  Peak(4.5);
  MainQueue::Drain();
  EXPECT_GT(Peak(1), 0.05f);
}

TEST_F(ListeningTest, TheMusicGoesOnWhenTheSoundServerIsBack) {
  Audio::PlayMusic("Home");
  Audio::Play("crit");
  EXPECT_GT(Peak(0.5), 0.05f);
  SDL_Event lost{.type = SDL_AUDIODEVICEREMOVED};
  // SDL numbers the devices opened by SDL_OpenAudioDevice from 2 on, so this names the first.
  lost.adevice.which = 2;
  SDL_PushEvent(&lost);
  setenv("SDL_AUDIODRIVER", "none yet", 1);
  Retry();
  Audio::Play("crit");
  setenv("SDL_AUDIODRIVER", "disk", 1);
  Retry();
  EXPECT_GT(Peak(1), 0.05f);
}

TEST_F(ListeningTest, ADeviceThatComesLatePlaysWhatWasAskedForMeanwhile) {
  Audio::End();
  Retry();  // nobody wants sound
  setenv("SDL_AUDIODRIVER", "none yet", 1);
  EXPECT_FALSE(Audio::Start());
  Audio::PlayMusic("Home");
  setenv("SDL_AUDIODRIVER", "disk", 1);
  // The failed start still counts as a wish for sound, so this search, unlike the first, opens the
  // device.
  Retry();
  EXPECT_GT(Peak(1), 0.05f);
}

TEST_F(ListeningTest, WithoutASoundServerTheMouseAndTheKeyboardAreStillHeard) {
  Audio::End();
  SDL_InitSubSystem(SDL_INIT_EVENTS);  // as the window does
  setenv("SDL_AUDIODRIVER", "none yet", 1);
  EXPECT_FALSE(Audio::Start());
  Retry();
  Audio::End();
  // SDL counts the users of a subsystem: the failed start and retry must not give back the count
  // taken above.
  EXPECT_TRUE(SDL_WasInit(SDL_INIT_EVENTS));
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
