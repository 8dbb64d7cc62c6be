/*
 * Decides whether the operator's skin has to be put on, and does so. NeedLoadUI is the question
 * beforehand; the scene then gets the name in OnSet and loads in OnStart. The name it saves makes
 * the next NeedLoadUI answer no.
 */
#include "resources/UpdateUIScene.h"

#include "engine/Files.h"
#include "engine/Layout.h"
#include "engine/Preferences.h"
#include "engine/Texture.h"
#include "resources/GlobalShared.h"

REGISTER_LAYOUT(UpdateUIScene);

namespace {

constexpr const char* kStored = "GUIName";

// The operator names the skin: it must not lead out of the folder of skins.
std::string SkinFolder(std::string_view name) { return Files::Inside(Files::Data("u"), name).value_or(std::string()); }

}  // namespace

std::string UpdateUIScene::LocalUIName() { return Preferences::GetText(kStored); }
void UpdateUIScene::SaveLocalUIName(std::string_view ui_name) { Preferences::SetText(kStored, ui_name); }

// More than a question: "origin" needs no atlases, so it is saved and the cache cleared right
// here.
bool UpdateUIScene::NeedLoadUI(std::string_view ui_name) {
  if (ui_name.empty() || ui_name == LocalUIName()) return false;
  if (ui_name == "origin") {
    SaveLocalUIName(ui_name);
    GlobalShared::ClearCache();
    return false;
  }
  return Files::IsFolder(SkinFolder(ui_name));
}

void UpdateUIScene::OnSet(const ScreenData& data) { loadUIName = data.Text(); }

void UpdateUIScene::OnStart() {
  ScreenController::OnStart();
  LoadUI();
}

void UpdateUIScene::LoadUI() {
  GlobalShared::ClearCache();
  const std::string folder = SkinFolder(loadUIName);
  // Goes by the theme's own list, so atlases that the skin lacks are passed over. Without the
  // check for an empty folder the path would start at the root of the disk.
  for (const std::string& atlas : Files::List(Files::Asset("theme"), "*.json")) {
    const std::string path = folder + "/" + atlas;
    if (!folder.empty() && Files::Exists(path)) Sprites::LoadAtlas(path);
  }
  SaveLocalUIName(loadUIName);
  GlobalShared::GotoLogin();
}
