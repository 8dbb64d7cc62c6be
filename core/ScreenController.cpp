/*
 * Turns the component's start and enable events into a single OnEnableFS for each opening, and
 * reads from the layout which bars and music a screen wants.
 */
#include "core/ScreenController.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

// A class that overrides this has to call it, or IsStarted stays false and later openings get no
// OnEnableFS.
void ScreenController::OnStart() {
  OnEnableFS();
  IsStarted = true;
}

void ScreenController::OnEnable() {
  // On the first opening OnStart makes this call, so the flag prevents a second one.
  if (IsStarted) OnEnableFS();
}

void ScreenController::OnCloseBtnTapped() {
  if (ScreenManager* manager = ScreenManager::Instance()) manager->CloseScene(SceneName());
}

const std::string& ScreenController::SceneName() const { return GetObject().name; }

Object* ScreenController::GetRootPanel() const {
  const auto& children = GetObject().Children();
  return children.empty() ? nullptr : children.front()->Child("Animation");
}

void ScreenController::BindShared(Binder& binder) { binder.Offer("Close", &ScreenController::OnCloseBtnTapped); }

void ScreenController::Read(const Element& layout) {
  // Without the attribute a Screen gets no bars, while a Popup gets the empty text and stays at
  // AsBelow.
  const std::string bars = layout.Text("menu", layout.Tag() == "Screen" ? "none" : "");
  if (bars == "none") menuBars = MenuBars::None;
  else if (bars == "top") menuBars = MenuBars::Top;
  else if (bars == "both") menuBars = MenuBars::Both;
  else if (!bars.empty()) layout.Error(fmt::format("menu=\"{}\" is not none, top or both", bars));

  const std::string music = layout.Text("music");
  // No music attribute means SAME, "none" silence and "own" CUSTOM; any other text is taken as the
  // name of the music.
  BgmType = music.empty() ? Bgm::SAME : music == "none" ? Bgm::NONE : music == "own" ? Bgm::CUSTOM : Bgm::PLAY;
  if (BgmType == Bgm::PLAY) BgmName = music;
}
