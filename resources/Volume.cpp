/*
 * Keeps both volumes in the preferences and hands each new value to Audio at once.
 */
#include "resources/Volume.h"

#include "engine/files/Preferences.h"
#include "engine/sound/Audio.h"

namespace {

// The first reading stores 1, so a player who has never chosen gets full volume.
float Remembered(const char* name) {
  if (!Preferences::Has(name)) Preferences::SetFloat(name, 1);
  return Preferences::GetFloat(name);
}

}  // namespace

float Volume::SoundValue() { return Remembered("SoundOn"); }
float Volume::MusicValue() { return Remembered("MusicOn"); }
void Volume::SetSoundValue(float value) {
  Preferences::SetFloat("SoundOn", value);
  Audio::SetEffectVolume(value);
}
void Volume::SetMusicValue(float value) {
  Preferences::SetFloat("MusicOn", value);
  Audio::SetMusicVolume(value);
}
