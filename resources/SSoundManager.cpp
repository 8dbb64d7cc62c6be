/*
 * Plays music, effects and speech by name through Audio. PreloadSounds has to come first, because
 * it fills the two sets of names, without which themes and effects stay silent. Each theme goes
 * through Start, which notes it in currentTheme; PlayTheme compares with that, so as not to begin
 * the same song again.
 */
#include "resources/SSoundManager.h"

#include "engine/files/Files.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "resources/Volume.h"

namespace {

constexpr const char* kName = "SSoundManager";

std::set<std::string, std::less<>> NamesIn(const char* folder) {
  std::set<std::string, std::less<>> names;
  // "Home.ogg" becomes "Home"; a name without a dot is kept whole.
  for (const std::string& file : Files::List(Files::Asset(folder))) names.insert(file.substr(0, file.rfind('.')));
  return names;
}

}  // namespace

SSoundManager& SSoundManager::Instance() {
  static Ref<SSoundManager> instance;
  if (!instance) instance = &World::Root().NewChild(kName).Add<SSoundManager>();
  return *instance;
}

void SSoundManager::PreloadSounds() {
  if (std::exchange(loaded, true)) return;
  effecs = NamesIn("resources/Sounds/FX");
  audios = NamesIn("resources/Sounds/Bg");
  PlayTheme("Main_Music_4");
}

void SSoundManager::Start(std::string_view name, bool loop) {
  if (Volume::MusicValue() <= 0 || !audios.contains(name)) return;
  // Noted only after the checks, so a refused request leaves the earlier theme's name in place.
  currentTheme = name;
  Audio::PlaySong(currentTheme, loop, this);
}

void SSoundManager::PlayTheme(std::string_view name) {
  if (name != currentTheme) Start(name, true);
}
void SSoundManager::PlayThemeOneShot(std::string_view name) { Start(name, false); }
// Emptied as it is read, so a second call asks for an empty name and changes nothing.
void SSoundManager::PlayNext() { PlayTheme(std::exchange(nextSong, {})); }

void SSoundManager::StopTheme() {
  Audio::StopMusic();
  // Otherwise PlayTheme would take the stopped song for one that still plays.
  currentTheme.clear();
}

void SSoundManager::DimBackgroundMusic(bool dimmed) {
  // Ends a fade that is under way, so that two don't set the volume against each other.
  StopTweens(*this);
  Animate(*this, volume, dimmed ? 0 : 1, 1, [this](float now) {
    volume = now;
    // Halfway through a fade, with the player's choice at 0.8, this is 0.5 * 0.8 = 0.4.
    Audio::SetMusicVolume(volume * Volume::MusicValue());
  });
}

void SSoundManager::PlaySoundEffect(std::string_view soundName) {
  if (effecs.contains(soundName)) Audio::Play(soundName);
}

void SSoundManager::PlayTalk(std::string_view path) {
  // Checked before StopTalk, so that an unknown line doesn't cut off the one being spoken.
  if (!Audio::Exists(path)) return;
  StopTalk();
  Audio::Play(path, this);
}
void SSoundManager::StopTalk() { Audio::StopSoundsOf(this); }
