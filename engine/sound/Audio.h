#pragma once
// Sound effects and music. Without a sound device everything goes on in silence. Main thread only.

#include <string>
#include <string_view>

#include "engine/MainQueue.h"

class Audio {
 public:
  static bool Start();  // opens the sound device; false when there is none. Until then nothing sounds
  // Once started: looks for a device when there is none, because the sound server was restarted or comes late. The
  // music then goes on.
  static void Retry();
  static void End();

  // An effect, once: by name ("sfx_action"), or by its path among the resources ("Sounds/Feature/intro"), without the
  // extension. One that doesn't exist is silent. With an owner, all that play for it can be stopped together.
  // The same effect doesn't start twice in one instant, and in a crowd of effects each is quieter.
  static void Play(std::string_view name, const Referable* owner = nullptr, float volume = 1);
  // An effect that is music itself, such as a fanfare: the music rests until it is over or stopped.
  static void PlayJingle(std::string_view name, const Referable* owner = nullptr);
  static void StopSoundsOf(const Referable* owner);
  static bool Exists(std::string_view name);

  // A random track of a music group, looping. A group that already plays goes on, and a track that was heard before
  // goes on where it was left.
  static void PlayMusic(std::string_view group);
  // One song in place of the music: a file (full path), or a path among the resources. `atEnd` is called when it has
  // played to its end, unless its owner is gone, or the song was stopped or replaced.
  static void PlaySong(const std::string& path, bool loop, const Referable* owner = nullptr, Action atEnd = {});
  static void StopMusic(float fadeSeconds = 0);
  static const std::string& CurrentMusic();  // the group or the path; empty when there is none

  static void StopAll();

  static void SetEffectVolume(float volume);  // 0 to 1
  static void SetMusicVolume(float volume);
};
