#include "engine/sound/Audio.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include <atomic>

#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/JsonNode.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/sound/Limiter.h"

namespace {

constexpr int kChannels = 32;  // effects at the same time
constexpr size_t kMostClipBytes = 48 << 20;
constexpr double kInstant = 0.05;     // seconds
constexpr double kCrowdMemory = 0.8;  // seconds for which an effect counts among the crowd
constexpr int kFadeInMilliseconds = 700;

struct FreeClip {
  void operator()(Mix_Chunk* clip) const { Mix_FreeChunk(clip); }
  void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};
using Clip = std::unique_ptr<Mix_Chunk, FreeClip>;

struct Sounding {
  const Referable* owner = nullptr;
  Referable::Life life;
  float volume = 1;
  const Mix_Chunk* clip = nullptr;
  double since = 0;
};

struct Player {
  bool isStarted = false;
  bool isOpen = false;
  bool isSearching = false;  // for a device, on another thread; the mixer is its own until then
  bool isInBackground = false;
  float effectVolume = 1, musicVolume = 1;
  std::map<std::string, Clip, std::less<>> clips;  // none for a name without a file
  size_t clipBytes = 0;
  std::array<Sounding, kChannels> sounding;
  double crowd = 0, crowdTime = 0;  // the effects that have started lately, and when they were last counted
  int jingle = -1;                  // its channel
  Limiter limiter;                  // belongs to the mixer's thread

  std::unique_ptr<Mix_Music, FreeClip> song;
  std::string music;
  std::string path;                      // its file; none when there was no device yet
  double stoppedAt = 0;                  // seconds, when the device was lost
  std::string track;                     // the file of a group's music
  std::map<std::string, double> leftAt;  // seconds, by track
  int loops = 0;
  Action atEnd;
  Referable::Life endLife;
  bool endHasOwner = false;
};

// A machine without a sound card plays in silence; ALSA would fill the terminal with its search for one.
// The mix is made of floats, which hold any sum until the limiter has heard it.
bool OpenQuietly() {
  const int terminal = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY);
  WriteLogTo(terminal);
  dup2(nowhere, STDERR_FILENO);
  const bool isOpen = Mix_OpenAudio(44'100, AUDIO_F32SYS, 2, 1024) == 0;
  dup2(terminal, STDERR_FILENO);
  WriteLogTo(STDERR_FILENO);
  close(terminal);
  close(nowhere);
  return isOpen;
}

void CloseDevice() {
  if (Mix_QuerySpec(nullptr, nullptr, nullptr) > 0) Mix_CloseAudio();
  // The next start looks for a sound server anew. To close what isn't open would end SDL's events, and with them the
  // mouse and the keyboard.
  if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// SDL plays on into nowhere when the sound server is gone. Of devices that nobody has opened it tells as number 0.
std::atomic<bool> isDeviceLost{false};
int HearOfLoss(void*, SDL_Event* event) {
  if (event->type == SDL_AUDIODEVICEREMOVED && event->adevice.which != 0) isDeviceLost = true;
  return 0;
}

Player& The() {
  static Player player;
  return player;
}

// Which song the mixer's thread speaks of when it says that one has ended. 0 while songs are changed.
std::atomic<uint32_t> songNumber{0};
uint32_t songsPlayed = 0;

int ToMixer(float volume) { return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME + 0.5f); }

std::string FindFile(std::string_view name, std::string_view folder) {
  const std::string stem = Files::Asset(fmt::format("resources/{}{}", name.find('/') == name.npos ? folder : "", name));
  for (const char* extension : {".ogg", ".mp3", ".wav"}) {
    if (Files::Exists(stem + extension)) return stem + extension;
  }
  return {};
}

bool IsPlaying(const Mix_Chunk* clip) {
  for (int channel = 0; channel < kChannels; ++channel) {
    if (Mix_Playing(channel) && Mix_GetChunk(channel) == clip) return true;
  }
  return false;
}

// Drops the clips that are silent now when all together take too much memory. Spoken lines are long, and mostly heard
// once.
void MakeRoom(Player& player) {
  if (player.clipBytes < kMostClipBytes) return;
  std::erase_if(player.clips, [&](const auto& entry) {
    if (!entry.second || IsPlaying(entry.second.get())) return false;
    player.clipBytes -= entry.second->alen;
    return true;
  });
}

Mix_Chunk* FindClip(Player& player, std::string_view name) {
  const auto known = player.clips.find(name);
  if (known != player.clips.end()) return known->second.get();
  MakeRoom(player);
  const std::string path = FindFile(name, "Sounds/FX/");
  Clip clip(path.empty() ? nullptr : Mix_LoadWAV(path.c_str()));
  if (clip) player.clipBytes += clip->alen;
  else LogWarning("no sound \"{}\" {}", name, path.empty() ? "" : Mix_GetError());
  return (player.clips[std::string(name)] = std::move(clip)).get();
}

void DropSong(Player& player) {
  songNumber = 0;
  player.atEnd = nullptr;
  player.music.clear();
  player.path.clear();
  const std::string track = std::exchange(player.track, {});
  if (!player.isOpen) return;
  if (!track.empty() && player.song) player.leftAt[track] = Mix_GetMusicPosition(player.song.get());
  Mix_HaltMusic();  // also ends a fade, for which the mixer would make the next song wait
  player.song.reset();
}

void SongEnded(uint32_t number) {
  Player& player = The();
  if (number == 0 || number != songNumber) return;
  const Action atEnd = player.endHasOwner && player.endLife.IsOver() ? Action() : std::move(player.atEnd);
  DropSong(player);
  if (atEnd) atEnd();
}

// The music rests in the background and during a jingle.
bool MayMusicPlay(const Player& player) { return !player.isInBackground && player.jingle < 0; }

// From anywhere but its beginning, a song comes in softly.
bool PlaySongFrom(Player& player, double seconds) {
  const int fade = seconds > 0 ? kFadeInMilliseconds : 0;
  return Mix_FadeInMusicPos(player.song.get(), player.loops, fade, std::max(seconds, 0.0)) == 0;
}

void StartSong(Player& player, const std::string& path, bool loop, double from = 0) {
  player.path = path;
  player.loops = loop ? -1 : 1;
  player.stoppedAt = 0;
  if (!player.isOpen) return;
  player.song.reset(Mix_LoadMUS(path.c_str()));
  songNumber = ++songsPlayed;
  if (!player.song || !(PlaySongFrom(player, from) || PlaySongFrom(player, 0))) {
    LogWarning("{}: no music: {}", path, Mix_GetError());
    // Counts as played, so that its owner goes on to the next song.
    MainQueue::Post([number = songNumber.load()] { SongEnded(number); });
    return;
  }
  Mix_VolumeMusic(ToMixer(player.musicVolume));
  if (!MayMusicPlay(player)) Mix_PauseMusic();
}

void EndJingleIfOver() {
  Player& player = The();
  if (!player.isOpen || player.jingle < 0 || Mix_Playing(player.jingle)) return;
  player.jingle = -1;
  if (!MayMusicPlay(player)) return;
  if (!player.music.empty() && player.song) PlaySongFrom(player, Mix_GetMusicPosition(player.song.get()));
  Mix_ResumeMusic();
}

// The channel on which the mixer's thread watches for the jingle's end.
std::atomic<int> watchedChannel{-1};

// However many effects start in a second, together they are about as loud as one.
float JoinCrowd(Player& player, double now) {
  player.crowd = player.crowd * std::exp(std::min(player.crowdTime - now, 0.0) / kCrowdMemory) + 1;
  player.crowdTime = now;
  return static_cast<float>(std::sqrt(1 / player.crowd));
}

// The channel on which it plays, or -1.
int StartEffect(Player& player, std::string_view name, const Referable* owner, float volume, bool isOfCrowd) {
  if (!player.isOpen || player.isInBackground || name.empty() || player.effectVolume <= 0) return -1;
  Mix_Chunk* clip = FindClip(player, name);
  if (!clip) return -1;
  const double now = Clock::Real();
  int free = -1;
  for (int channel = 0; channel < kChannels; ++channel) {
    const Sounding& other = player.sounding[channel];
    if (!Mix_Playing(channel)) free = channel == player.jingle ? free : channel;
    else if (other.clip == clip && now - other.since < kInstant) return -1;
  }
  if (free < 0) return -1;
  if (isOfCrowd) volume *= JoinCrowd(player, now);
  player.sounding[free] = {owner, Referable::Life(owner), volume, clip, now};
  Mix_Volume(free, ToMixer(volume * player.effectVolume));
  return Mix_PlayChannel(free, clip, 0);
}

// The music goes on where it was; effects are over by then.
void SetInBackground(bool isInBackground) {
  The().isInBackground = isInBackground;
  if (!The().isOpen) return;
  if (!isInBackground) return Mix_ResumeMusic();
  Mix_HaltChannel(-1);
  Mix_PauseMusic();
  The().jingle = -1;
}

std::string TrackOf(std::string_view group) {
  static const JsonNode groups =
      JsonNode::Parse(Files::Read(Files::Asset("resources/Sounds/groups.json")).value_or(""));
  const JsonNode& tracks = groups[group];
  const int count = static_cast<int>(tracks.Size());
  return count ? tracks[Random::ForShow().Range(0, count)].Text() : std::string(group);
}

void UseDevice(Player& player) {
  Mix_AllocateChannels(kChannels);
  Mix_HookMusicFinished([] { MainQueue::Post([number = songNumber.load()] { SongEnded(number); }); });
  Mix_ChannelFinished([](int channel) {
    if (channel == watchedChannel) MainQueue::Post(EndJingleIfOver);
  });
  Mix_SetPostMix(
      [](void* limiter, Uint8* mix, int bytes) {
        static_cast<Limiter*>(limiter)->Process(
            {reinterpret_cast<float*>(mix), static_cast<size_t>(bytes) / sizeof(float)});
      },
      &player.limiter);
  Application::paused.Add(nullptr, SetInBackground, "sound");
  isDeviceLost = false;
  SDL_DelEventWatch(HearOfLoss, nullptr);
  SDL_AddEventWatch(HearOfLoss, nullptr);
  player.isOpen = true;
  if (player.music.empty()) return;
  if (player.path.empty()) Audio::PlayMusic(std::exchange(player.music, {}));
  else StartSong(player, player.path, player.loops < 0, player.stoppedAt);
}

// Clips were made for this device. The music is remembered.
void LeaveDevice(Player& player) {
  songNumber = 0;
  if (player.song) player.stoppedAt = Mix_GetMusicPosition(player.song.get());
  Mix_HaltMusic();
  Mix_HaltChannel(-1);
  player.song.reset();
  player.clips.clear();
  player.clipBytes = 0;
  player.jingle = -1;
  player.isOpen = false;
}

}  // namespace

bool Audio::Start() {
  Player& player = The();
  if (player.isOpen) return true;
  player.isStarted = true;
  Mix_Init(MIX_INIT_OGG | MIX_INIT_MP3);
  if (!OpenQuietly()) return false;
  UseDevice(player);
  return true;
}

void Audio::Retry() {
  Player& player = The();
  if (!player.isStarted || player.isSearching || (player.isOpen && !isDeviceLost)) return;
  if (player.isOpen) LeaveDevice(player);
  player.isSearching = true;
  Background::Run([] {  // takes up to 200 ms
    CloseDevice();
    const bool isOpen = OpenQuietly();
    SDL_TLSCleanup();  // of what SDL notes for each thread, it frees only what belongs to threads of its own
    MainQueue::Post([isOpen] {
      if (std::exchange(The().isSearching, false) && isOpen) UseDevice(The());
    });
  });
}

void Audio::End() {
  Player& player = The();
  StopAll();
  if (std::exchange(player.isSearching, false)) Background::Finish();
  player.clips.clear();
  player.clipBytes = 0;
  player.isOpen = false;
  if (std::exchange(player.isStarted, false)) CloseDevice();
}

void Audio::Play(std::string_view name, const Referable* owner, float volume) {
  StartEffect(The(), name, owner, volume, true);
}

void Audio::PlayJingle(std::string_view name, const Referable* owner) {
  Player& player = The();
  const int channel = StartEffect(player, name, owner, 1, false);
  if (channel < 0) return;
  watchedChannel = player.jingle = channel;
  Mix_PauseMusic();
  EndJingleIfOver();
}

void Audio::StopSoundsOf(const Referable* owner) {
  Player& player = The();
  if (!player.isOpen || !owner) return;
  for (int channel = 0; channel < kChannels; ++channel) {
    const Sounding& sounding = player.sounding[channel];
    if (sounding.owner == owner && !sounding.life.IsOver()) Mix_HaltChannel(channel);
  }
}

bool Audio::Exists(std::string_view name) { return !name.empty() && !FindFile(name, "Sounds/FX/").empty(); }

void Audio::PlayMusic(std::string_view group) {
  Player& player = The();
  if (player.music == group) return;
  DropSong(player);
  if (group.empty()) return;
  player.music = group;
  if (!player.isOpen) return;
  const std::string path = FindFile(TrackOf(group), "Sounds/Bg/");
  if (path.empty()) return LogWarning("no music \"{}\"", group);
  player.track = path;
  StartSong(player, path, true, player.leftAt[path]);
}

void Audio::PlaySong(const std::string& path, bool loop, const Referable* owner, Action atEnd) {
  Player& player = The();
  DropSong(player);
  player.music = path;
  player.atEnd = std::move(atEnd);
  player.endLife = Referable::Life(owner);
  player.endHasOwner = owner != nullptr;
  StartSong(player, path.starts_with('/') ? path : FindFile(path, "Sounds/Bg/"), loop);
}

void Audio::StopMusic(float fadeSeconds) {
  Player& player = The();
  if (fadeSeconds <= 0 || !player.isOpen || !Mix_PlayingMusic() || !MayMusicPlay(player)) return DropSong(player);
  player.atEnd = nullptr;
  player.music.clear();
  Mix_FadeOutMusic(static_cast<int>(fadeSeconds * 1000));
}

const std::string& Audio::CurrentMusic() { return The().music; }

void Audio::StopAll() {
  DropSong(The());
  The().jingle = -1;
  if (The().isOpen) Mix_HaltChannel(-1);
}

void Audio::SetEffectVolume(float volume) {
  Player& player = The();
  player.effectVolume = volume;
  if (!player.isOpen) return;
  for (int channel = 0; channel < kChannels; ++channel) {
    Mix_Volume(channel, ToMixer(player.sounding[channel].volume * volume));
  }
}

void Audio::SetMusicVolume(float volume) {
  The().musicVolume = volume;
  if (The().isOpen) Mix_VolumeMusic(ToMixer(volume));
}
