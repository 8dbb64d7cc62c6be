#include "entry/settings/MiniMusicWidget.h"

#include "engine/Random.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/sound/Audio.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(MiniMusicWidget);

namespace {

constexpr const char* kSwitch = "MiniMusicOn";
constexpr const char* kSongs = "*.mp3";
constexpr const char* kHomeMusic = "Home";
constexpr float kBreath = 0.8f;  // seconds

Ref<MiniMusicWidget> instance;

// Reads the lines of a text, whichever system's line ends it has.
std::vector<std::string> ReadLines(const std::string& path) {
  std::vector<std::string> lines(1);
  const std::string text = Files::Read(path).value_or(std::string());
  for (const char c : WithoutByteOrderMark(text)) {
    if (c != '\n' && c != '\r') lines.back() += c;
    else if (!lines.back().empty()) lines.emplace_back();
  }
  if (lines.back().empty()) lines.pop_back();
  return lines;
}

// The file "d.txt" comes with new songs. It names all songs that are to stay, and is deleted once the others are.
void DropOldSongs(const std::string& folder) {
  const std::string list = folder + "/d.txt";
  if (!Files::Exists(list)) return;
  const std::vector<std::string> kept = ReadLines(list);
  for (const std::string& song : Files::List(folder, kSongs)) {
    if (!kept.empty() && std::ranges::find(kept, song) == kept.end()) Files::Delete(folder + "/" + song);
  }
  Files::Delete(list);
}

}  // namespace

MiniMusicWidget* MiniMusicWidget::Instance() { return instance; }

bool MiniMusicWidget::StandsInFor(std::string_view music) const {
  return music == kHomeMusic && isPlaying && (Audio::CurrentMusic() == currentMusic || IsWaiting("breath"));
}

void MiniMusicWidget::Bind(Binder& b) { b.Click("OnBtnClicked", &MiniMusicWidget::OnBtnClicked); }

void MiniMusicWidget::OnCreate() {
  if (!Preferences::Has(kSwitch)) Preferences::SetInt(kSwitch, 1);
  isPlaying = Preferences::GetInt(kSwitch) == 1;
  LoadPlayList();
  if (playList.empty()) return GetObject().Destroy();
  instance = this;
  UpdateState();
  ShowTitle("");
}

void MiniMusicWidget::LoadPlayList() {
  folder = Files::DataPath("n");
  DropOldSongs(folder);
  playList = Files::List(folder, kSongs);
  if (playList.empty()) {  // nothing was downloaded, so it plays the game's own songs
    folder = Files::Asset("data/n");
    playList = Files::List(folder, kSongs);
  }
  for (const std::string& line : ReadLines(folder + "/t.txt")) {
    const size_t middle = line.find(';');
    if (middle != line.npos && line.find(';', middle + 1) == line.npos)
      songNames[line.substr(0, middle)] = line.substr(middle + 1);
  }
}

// Other screens play music of their own, so the song begins anew when the player comes back.
void MiniMusicWidget::OnEnable() {
  if (!isPlaying) return;
  if (currentMusic.empty()) PlayShuff();
  else if (Audio::CurrentMusic() != currentMusic) PlayMusic(currentMusic);
}

void MiniMusicWidget::OnBtnClicked() {
  isPlaying = !isPlaying;
  UpdateState();
  if (isPlaying) PlayShuff();
  else StopMusic();
  Preferences::SetInt(kSwitch, isPlaying ? 1 : 0);
}

// Without the pause between two songs, a folder of files that can't be played would be tried again in every frame. Away
// from home, the game's own music takes over.
void MiniMusicWidget::OnFinishSong() {
  if (!isPlaying) return;
  const auto goOn = [this] {
    if (!isPlaying || !Audio::CurrentMusic().empty()) return;
    IsActive() ? PlayShuff() : Audio::PlayMusic(kHomeMusic);
  };
  After(kBreath, goOn, "breath");
}

// Plays the songs in random order, each of them once before any comes again.
void MiniMusicWidget::PlayShuff() {
  if (playingList.empty()) playingList = playList;
  const auto song = playingList.begin() + Random::ForShow().Range(0, static_cast<int>(playingList.size()));
  const auto title = songNames.find(*song);
  ShowTitle(title == songNames.end() ? *song : title->second);
  const std::string path = folder + "/" + *song;
  playingList.erase(song);
  PlayMusic(path);
}

void MiniMusicWidget::PlayMusic(const std::string& path) {
  currentMusic = path;
  Audio::PlaySong(path, false, this, [this] { OnFinishSong(); });
}

void MiniMusicWidget::StopMusic() {
  ShowTitle("");
  Audio::PlayMusic(kHomeMusic);
}

void MiniMusicWidget::UpdateState() {
  btnSprite->SetSprite(isPlaying ? "Minimusic_playing" : "Minimusic_play");
  Object& picture = btnSprite->GetObject();
  rotatinAnimation.Stop();
  scaleAnimation.Stop();
  picture.angle = 0;
  picture.scale = {1, 1};
  if (!isPlaying) return;
  rotatinAnimation = RotateTo(picture, -360, 6).By(Ease::Linear).Repeat();
  scaleAnimation = ScaleTo(picture, 1.08f, 0.5f).By(Ease::InOutSine).BackAndForth();
}

void MiniMusicWidget::ShowTitle(const std::string& title) {
  titleLb->SetText(title);
  titleLb->GetObject().SetActive(!title.empty());
  titleSprite->GetObject().SetActive(!title.empty());
  titleSprite->size.x = titleLb->PrintedSize().x + 52;  // with the part that lies under the button
  titleSprite->GetObject().position.x = titleSprite->size.x / 2;
}
