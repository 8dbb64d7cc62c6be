#pragma once
// How loud the player wants effects and music: from 0 to 1, remembered.

class Volume {
 public:
  static float SoundValue();
  static void SetSoundValue(float value);
  static float MusicValue();
  static void SetMusicValue(float value);
};
