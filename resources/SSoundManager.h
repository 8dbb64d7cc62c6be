#pragma once
// Themes, effects and spoken lines for a scene that chooses its own, by the names of their files. Screens and battles
// use Audio.

#include <set>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

class SSoundManager : public Component {
 public:
  static SSoundManager& Instance();  // stays when scenes change

  void PreloadSounds();  // once: learns what there is, and starts the main theme

  // All are silent for an unknown name, and while the player has turned that kind of sound off.
  void PlayTheme(std::string_view name);  // in a loop; the one that plays goes on
  void PlayThemeOneShot(std::string_view name);
  void PlayNext();  // `nextSong`, once
  void StopTheme();
  void DimBackgroundMusic(bool dimmed);  // within a second
  void PlaySoundEffect(std::string_view soundName);
  void PlayTalk(std::string_view path);  // among the resources; in place of the line that is being spoken
  void StopTalk();

  bool loaded = false;
  std::string nextSong, currentTheme;

 private:
  void Start(std::string_view name, bool loop);

  std::set<std::string, std::less<>> audios, effecs;
  float volume = 1;  // of the music, beside the player's own choice
};
