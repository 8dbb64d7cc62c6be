#include "resources/download/UpdateUIScene.h"

#include <set>

#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Layout.h"
#include "resources/ResourceFiles.h"
#include "resources/WayOut.h"

REGISTER_LAYOUT(UpdateUIScene);

namespace {

constexpr const char* kStored = "GUIName";
constexpr const char* kOrigin = "origin";  // the game's own look

// What the player sees in this run. A start begins with the game's own look, whatever skin is stored.
std::string worn;
std::set<std::string> replaced;  // atlases of the theme

// The operator names the skin: it must not lead out of the folder of skins.
std::string SkinFolder(std::string_view name) {
  return Files::Inside(Files::DataPath("u"), name).value_or(std::string());
}

void PutBack(const std::string& atlas) {
  if (replaced.erase(atlas) > 0) Sprites::LoadAtlas(Files::Asset("theme/" + atlas));
}

void TakeOff() {
  while (!replaced.empty()) PutBack(std::string(*replaced.begin()));
  worn.clear();
}

}  // namespace

std::string UpdateUIScene::LocalUIName() { return Preferences::GetText(kStored); }
void UpdateUIScene::SaveLocalUIName(std::string_view ui_name) { Preferences::SetText(kStored, ui_name); }

bool UpdateUIScene::NeedLoadUI(std::string_view ui_name) {
  if (ui_name.empty()) return false;
  if (ui_name != kOrigin) return ui_name != worn && Files::IsFolder(SkinFolder(ui_name));
  if (LocalUIName() != kOrigin) {
    SaveLocalUIName(kOrigin);
    TakeOff();
    ResourceFiles::ClearCache();
  }
  return false;
}

void UpdateUIScene::OnSet(const ScreenData& data) { loadUIName = data.Text(); }
void UpdateUIScene::OnShow() { Run(LoadUI()); }

Routine UpdateUIScene::LoadUI() {
  ResourceFiles::ClearCache();
  worn.clear();
  const std::string folder = SkinFolder(loadUIName);
  int loaded = 0, damaged = 0;
  for (const std::string& atlas : Files::List(Files::Asset("theme"), "*.json")) {
    const std::string path = folder + "/" + atlas;
    if (folder.empty() || !Files::Exists(path)) {  // a skin needn't have them all
      PutBack(atlas);
      continue;
    }
    co_await NextFrame();
    if (Sprites::LoadAtlas(path)) {
      replaced.insert(atlas);
      ++loaded;
    } else {
      PutBack(atlas);
      ++damaged;
    }
  }
  // A damaged skin doesn't count as put on, so it is tried again the next time.
  if (loaded > 0 && damaged == 0) {
    worn = loadUIName;
    SaveLocalUIName(loadUIName);
  }
  WayOut::GotoLogin();
}
