// What lies over or beside the screens: shields, the loading overlay, the menu and the music.

#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Image.h"

namespace {

// Each level is a separate shield object, so loading and lock can be switched independently. The
// lock has the higher level and therefore the higher layer.
constexpr int kLoadingShield = 8, kLockShield = 16;
constexpr float kShadeTime = 0.12f;  // seconds

}  // namespace

// --- Shields ---

Object& ScreenManager::Shield(int level) {
  // Shields are made on first use and then found again by name. A new one starts inactive, which
  // ShieldOn relies on to begin its fade from alpha 0.
  const std::string name = fmt::format("Shield{}", level);
  if (Object* shield = m_Shields->Child(name)) return *shield;
  Object& shield = m_Shields->NewChild(name);
  // Level 8 gives 9 * kDepth and level 16 gives 17 * kDepth.
  shield.layer = kDepth * (level + 1);
  auto& image = shield.Add<Image>();
  image.SetSprite("white");
  image.isTouchable = true;
  auto& anchor = shield.Add<Anchor>();
  anchor.growsX = anchor.growsY = true;
  anchor.drawnSize = {640, 960};
  shield.SetActive(false);
  return shield;
}

// A shield that is still fading out goes on from its present alpha, while an inactive one starts
// at 0. Touchability has to be set again because ShieldOff takes it away from the same object.
void ScreenManager::ShieldOn(int level, Color color) {
  Object& shield = Shield(level);
  shield.Get<Image>()->color = color;
  shield.Get<Image>()->isTouchable = true;
  ArrangeLayer(shield);
  if (!shield.IsActive()) shield.alpha = 0;
  shield.SetActive(true);
  // A fade left over from ShieldOff would end by deactivating the shield that is being shown now.
  StopTweens(shield);
  FadeTo(shield, 1, kShadeTime).InRealTime();
}

// Looks the shield up without creating it, so switching off one that was never used does nothing.
// Touches pass through as soon as the fade begins.
void ScreenManager::ShieldOff(int level) {
  Object* shield = m_Shields->Child(fmt::format("Shield{}", level));
  if (!shield || !shield->IsActive()) return;
  // It fades out, so that the shade doesn't flicker when another popup follows at once.
  shield->Get<Image>()->isTouchable = false;
  StopTweens(*shield);
  FadeTo(*shield, 0, kShadeTime).By(Ease::InQuad).InRealTime().Then([shield] { shield->SetActive(false); });
}

// The colour is fully transparent: the lock catches touches without being seen. Locks are not
// counted, so one UnLockScreen ends any number of LockScreen calls.
void ScreenManager::LockScreen() { ShieldOn(kLockShield, {0, 0, 0, 0}); }
void ScreenManager::UnLockScreen() { ShieldOff(kLockShield); }

// --- Loading ---

int ScreenManager::ShowLoading(const Component* asker, float delay, float alpha) {
  // Without an overlay object nothing is recorded.
  if (!m_LoadingTop) return 0;
  const auto* screen = asker ? asker->GetObject().GetAbove<ScreenController>() : nullptr;
  const bool isOnStack = screen && IsSceneInAnyStack(screen->SceneName());
  // A loading belongs to the asker's screen if that is in a stack, otherwise to the top of the
  // current stack. An empty name means that no screen owns it.
  m_Loadings[++m_LastLoading] = isOnStack ? screen->SceneName() : Current().empty() ? "" : Current().back();
  if (delay <= 0) ShowLoadingNow(alpha);
  else if (m_Loadings.size() == 1) m_LoadingDelay = Run(IEShowLoading(alpha, delay));
  return m_LastLoading;
}

// Input is blocked from the start, although the overlay appears only after the delay.
// ShowLoadingNow then exchanges the lock for the loading shield.
Routine ScreenManager::IEShowLoading(float alpha, float delay) {
  LockScreen();
  co_await RealSeconds(delay);
  ShowLoadingNow(alpha);
}

void ScreenManager::ShowLoadingNow(float alpha) {
  // A request without delay may arrive while an earlier one still waits; that wait must not show
  // the overlay a second time.
  Stop(std::exchange(m_LoadingDelay, 0));
  UnLockScreen();
  ShieldOn(kLoadingShield, m_DefaultShieldColor.WithAlpha(alpha));
  ArrangeLayer(*m_LoadingTop);
  m_LoadingTop->SetActive(true);
}

// Hiding the same number twice counts once, because the second erase finds nothing. The overlay
// goes with the last number.
void ScreenManager::HideLoading(int loading) {
  if (m_Loadings.erase(loading) && m_Loadings.empty()) HideLoading();
}

void ScreenManager::HideLoading() {
  if (!m_LoadingTop) return;
  m_Loadings.clear();
  // The wait may be cut short before ShowLoadingNow has lifted its lock, so the lock is lifted
  // here as well.
  Stop(std::exchange(m_LoadingDelay, 0));
  ShieldOff(kLoadingShield);
  UnLockScreen();
  m_LoadingTop->SetActive(false);
}

// Drops loadings whose screen has left the stacks. Those with an empty name stay until they are
// hidden explicitly.
void ScreenManager::EndClosedLoadings() {
  const auto isClosed = [this](const auto& loading) {
    return !loading.second.empty() && !IsSceneInAnyStack(loading.second);
  };
  if (std::erase_if(m_Loadings, isClosed) && m_Loadings.empty()) HideLoading();
}

// --- Menu ---

MenuController* ScreenManager::GetMenu() const { return m_Menu ? m_Menu->GetBelow<MenuController>() : nullptr; }

void ScreenManager::LoadMenu(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                             ScreenCallBackDelegate onDeactive) {
  // Requests made while one is pending are dropped together with their data and callbacks.
  if (m_IsMenuLoading) return;
  m_IsMenuLoading = true;
  Run(IELoadMenu({.scene = std::move(sceneName),
                  .layer = kMenuLayer,
                  .data = std::move(data),
                  .onActive = std::move(onActive),
                  .onDeactive = std::move(onDeactive)}));
}

Routine ScreenManager::IELoadMenu(Opening opening) {
  const int session = PlayerSession::Number();
  co_await EndOfFrame();
  // Cleared before the session check, so that a load given up after a change of session doesn't
  // block the next one.
  m_IsMenuLoading = false;
  if (session != PlayerSession::Number()) co_return;
  // Copied because the opening, callback included, is moved away below.
  const std::string sceneName = opening.scene;
  opening.onLoaded = [this, sceneName] {
    m_Menu = GetRoot(sceneName);
    // Forgetting the last arrangement makes the next ArrangeMenu apply the bars to the new menu,
    // even if the top scene is the same.
    m_MenuArrangedFor = nullptr;
  };
  CmOpen(std::move(opening));
}

// The highest popup with a wish of its own decides, then the current screen. If that too says
// AsBelow, there are no bars.
MenuBars ScreenManager::WantedBars() const {
  for (auto name = m_StackPopUp.rbegin(); name != m_StackPopUp.rend(); ++name) {
    const ScreenController* popup = GetController(*name);
    if (popup && popup->menuBars != MenuBars::AsBelow) return popup->menuBars;
  }
  const ScreenController* screen = Current().empty() ? nullptr : GetController(Current().back());
  return screen && screen->menuBars != MenuBars::AsBelow ? screen->menuBars : MenuBars::None;
}

// Once for each scene that comes to the top, by whatever road.
void ScreenManager::ArrangeMenu() {
  ScreenController* top = GetCurrentController();
  if (top == m_MenuArrangedFor) return;
  m_MenuArrangedFor = top;
  const MenuBars bars = WantedBars();
  MenuController* menu = GetMenu();
  if (bars == MenuBars::None) return HideMenu();
  // Without a menu, even a wish for the top bar alone goes through ShowMenu, which starts loading
  // it.
  if (bars == MenuBars::Both || !menu) return ShowMenu();
  menu->ShowTop();
  menu->HideBottom();
}

void ScreenManager::ShowMenu() {
  if (MenuController* menu = GetMenu()) menu->Show();
  else LoadMenu("MenuScene");
}

void ScreenManager::HideMenu() {
  if (MenuController* menu = GetMenu()) menu->Hide();
}

// --- Music ---

void ScreenManager::BgmSceneOpen(const std::string& curBgm, ScreenController& controller) {
  // A global track overrides whatever the screen asks for.
  if (!m_GlobalBgm.empty()) return PlayBGM(m_GlobalBgm);
  switch (controller.BgmType) {
    case Bgm::NONE:
      return StopBGM();
    case Bgm::SAME:
      controller.CurrentBgm = curBgm;
      break;
    case Bgm::PLAY:
      controller.CurrentBgm = controller.BgmName;
      break;
    case Bgm::CUSTOM:
      // The track is noted but not started; BgmSceneClose can play it later from CurrentBgm.
      StopBGM();
      controller.CurrentBgm = controller.BgmName;
      return;
  }
  if (!controller.CurrentBgm.empty()) PlayBGM(controller.CurrentBgm);
}

void ScreenManager::BgmSceneClose(ScreenController& controller) {
  if (!m_GlobalBgm.empty()) return;
  if (controller.BgmType == Bgm::NONE) StopBGM();
  else if (!controller.CurrentBgm.empty()) PlayBGM(controller.CurrentBgm);
}
