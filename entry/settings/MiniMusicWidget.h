#pragma once
// A small player for the songs that were downloaded, in place of the game's own music. Without songs it isn't there.

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

class Image;
class Label;

class MiniMusicWidget : public Component {
 public:
  static MiniMusicWidget* Instance();              // The one made last, or null when there are no songs.
  bool StandsInFor(std::string_view music) const;  // True only for home's music, while a song plays.

  void Bind(Binder& b) override;

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  void OnBtnClicked();
  void OnFinishSong();
  void LoadPlayList();
  void PlayShuff();
  void PlayMusic(const std::string& path);
  void StopMusic();
  void UpdateState();
  void ShowTitle(const std::string& title);

  Bound<Image> btnSprite{"btnSprite"}, titleSprite{"titleSprite"};
  Bound<Label> titleLb{"titleLb"};
  Tween rotatinAnimation, scaleAnimation;

  std::string folder;                            // Where the songs lie.
  std::vector<std::string> playList;             // The file names of all songs.
  std::vector<std::string> playingList;          // The songs that this round has not played yet.
  std::map<std::string, std::string> songNames;  // titles by file
  std::string currentMusic;                      // the path of the song that was started last
  bool isPlaying = false;
};
