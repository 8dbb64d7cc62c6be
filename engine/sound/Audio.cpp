#include "engine/sound/Audio.h"

#include <SDL2/SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include <atomic>

#include "engine/JsonNode.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"

namespace {

constexpr int kChannels = 32;  // effects at the same time
constexpr size_t kMostClipBytes = 48 << 20;

struct FreeClip {
  void operator()(Mix_Chunk* clip) const { Mix_FreeChunk(clip); }
  void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};
using Clip = std::unique_ptr<Mix_Chunk, FreeClip>;

struct Sounding {
  const Referable* owner = nullptr;
  Referable::Life life;
  float volume = 1;
};

struct Player {
  bool isOpen = false;
  bool isInBackground = false;
  float effectVolume = 1, musicVolume = 1;
  std::map<std::string, Clip, std::less<>> clips;  // none for a name without a file
  size_t clipBytes = 0;
  std::array<Sounding, kChannels> sounding;

  std::unique_ptr<Mix_Music, FreeClip> song;
  std::string music;
  Action atEnd;
  Referable::Life endLife;
  bool endHasOwner = false;
};

// A machine without a sound card plays in silence; ALSA would fill the terminal with its search for one.
bool OpenQuietly() {
  const int terminal = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY);
  dup2(nowhere, STDERR_FILENO);
  const bool isOpen = Mix_OpenAudio(44'100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
  dup2(terminal, STDERR_FILENO);
  close(terminal);
  close(nowhere);
  return isOpen;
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

// Voices are long and heard once: they give way when the clips grow too many.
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
  if (!player.isOpen) return;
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

void StartSong(Player& player, const std::string& path, bool loop) {
  if (!player.isOpen) return;
  player.song.reset(Mix_LoadMUS(path.c_str()));
  songNumber = ++songsPlayed;
  if (!player.song || Mix_PlayMusic(player.song.get(), loop ? -1 : 1) != 0) {
    LogWarning("{}: no music: {}", path, Mix_GetError());
    // Whoever waits for its end goes on to the next song.
    MainQueue::Post([number = songNumber.load()] { SongEnded(number); });
    return;
  }
  Mix_VolumeMusic(ToMixer(player.musicVolume));
  if (player.isInBackground) Mix_PauseMusic();
}

// The music goes on where it was; effects are over by then.
void SetInBackground(bool isInBackground) {
  The().isInBackground = isInBackground;
  if (!The().isOpen) return;
  if (!isInBackground) return Mix_ResumeMusic();
  Mix_HaltChannel(-1);
  Mix_PauseMusic();
}

std::string TrackOf(std::string_view group) {
  static const JsonNode groups =
      JsonNode::Parse(Files::Read(Files::Asset("resources/Sounds/groups.json")).value_or(""));
  const JsonNode& tracks = groups[group];
  const int count = static_cast<int>(tracks.Size());
  return count ? tracks[Random::ForShow().Range(0, count)].Text() : std::string(group);
}

}  // namespace

bool Audio::Start() {
  Player& player = The();
  if (player.isOpen) return true;
  Mix_Init(MIX_INIT_OGG | MIX_INIT_MP3);
  if (!OpenQuietly()) return false;
  Mix_AllocateChannels(kChannels);
  Mix_HookMusicFinished([] { MainQueue::Post([number = songNumber.load()] { SongEnded(number); }); });
  Application::paused.Add(nullptr, SetInBackground, "sound");
  return player.isOpen = true;
}

void Audio::End() {
  Player& player = The();
  StopAll();
  player.clips.clear();
  player.clipBytes = 0;
  if (std::exchange(player.isOpen, false)) Mix_CloseAudio();
}

void Audio::Play(std::string_view name, const Referable* owner, float volume) {
  Player& player = The();
  if (!player.isOpen || player.isInBackground || name.empty() || player.effectVolume <= 0) return;
  Mix_Chunk* clip = FindClip(player, name);
  const int channel = clip ? Mix_PlayChannel(-1, clip, 0) : -1;
  if (channel < 0 || channel >= kChannels) return;
  player.sounding[channel] = {owner, Referable::Life(owner), volume};
  Mix_Volume(channel, ToMixer(volume * player.effectVolume));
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
  StartSong(player, path, true);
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

void Audio::CancelSongEnd() { The().atEnd = nullptr; }

void Audio::StopMusic(float fadeSeconds) {
  Player& player = The();
  if (fadeSeconds <= 0 || !player.isOpen || !Mix_PlayingMusic()) return DropSong(player);
  player.atEnd = nullptr;
  player.music.clear();
  Mix_FadeOutMusic(static_cast<int>(fadeSeconds * 1000));
}

const std::string& Audio::CurrentMusic() { return The().music; }

void Audio::StopAll() {
  DropSong(The());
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
