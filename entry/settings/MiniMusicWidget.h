#pragma once
// A small player for the songs that were downloaded, in place of the game's own music. Without songs it isn't there.

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

class Image;
class Label;

class MiniMusicWidget : public Component {
 public:
  static MiniMusicWidget* Instance();              // the latest; none without songs
  bool StandsInFor(std::string_view music) const;  // its song is heard in place of home's music, but of no other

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

  Ref<Image> btnSprite, titleSprite;
  Ref<Label> titleLb;
  Tween rotatinAnimation, scaleAnimation;

  std::string folder;                            // of the songs
  std::vector<std::string> playList;             // their files
  std::vector<std::string> playingList;          // those that have not had their turn
  std::map<std::string, std::string> songNames;  // titles by file
  std::string currentMusic;                      // the path of the song that was started last
  bool isPlaying = false;
};
