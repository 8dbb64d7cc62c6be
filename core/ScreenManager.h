#pragma once
// Opens, stacks and closes screens and popups by name.
//
// Screens lie in named stacks, each called after its first screen; popups lie in one stack above them all. One
// transition runs at a time: a request made meanwhile waits for its turn, and none is lost but by a logout. From a
// request until its screen stands, the player can press nothing, so that no second press asks for more. A request that
// can't be met is refused with a line in the log.

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/MenuController.h"
#include "core/ScreenController.h"
#include "core/ScreenMotion.h"
#include "engine/Guarded.h"
#include "engine/MainQueue.h"
#include "engine/Signal.h"
#include "engine/drawing/Geometry.h"

class ScreenManager : public Component {
 public:
  static ScreenManager* Instance();  // none before the game has made one

  static constexpr int kLoadingLayer = 90;  // the loading overlay, and all that lies in front of it
  static constexpr int kFrontLayer = 120;   // for a popup that tells why loading takes so long

  std::string m_LoadingSceneName = "LoadingScene";
  std::string m_FirstSceneName;
  std::string m_HomeSceneName = "Home";
  Color m_DefaultShieldColor{0, 0, 0, 0.25f};

  Signal<const std::string&> onScreenStartChange;  // a root screen begins to replace the present stack
  Signal<const std::string&> onSceneFocus;         // a screen or popup has come to the top
  Signal<const std::string&> onSceneShown;         // the same for a newly opened one
  Signal<const std::string&> onSceneReturned;      // the same for one that is on top again after a close

  // Screen replaces the current stack, AddScreen puts a screen on top of it, and PopUp opens a popup above all screens.
  // The screens of features are opened through OpenFeature (resources/ShortCut.h), which checks the player's level.
  virtual void Screen(std::string sceneName, ScreenData data = {}, ScreenCallBackDelegate onActive = {},
                      ScreenCallBackDelegate onDeactive = {});
  virtual void AddScreen(std::string sceneName, ScreenData data = {}, ScreenCallBackDelegate onActive = {},
                         ScreenCallBackDelegate onDeactive = {});
  virtual void PopUp(std::string sceneName, ScreenData data = {}, ScreenCallBackDelegate onActive = {},
                     ScreenCallBackDelegate onDeactive = {});
  virtual void PopUp(std::string sceneName, Color shieldColor, ScreenData data = {},
                     ScreenCallBackDelegate onActive = {}, ScreenCallBackDelegate onDeactive = {});
  // Closes what is on top when its turn comes.
  virtual void Close(bool immediate = false, NoParamCallback callback = {});
  // Closes the screen or popup of this name, wherever it lies in the stacks.
  void CloseScene(std::string sceneName, bool immediate = false, NoParamCallback callback = {});
  // Destroys the current stack and opens its first screen anew.
  virtual void Reset(ScreenData data = {}, ScreenCallBackDelegate onActive = {},
                     ScreenCallBackDelegate onDeactive = {});
  // Returns to the home screen. The callback also runs when the player is there already.
  virtual void GoHome(NoParamCallback callback = {});
  // Goes back to a screen of the current stack. A screen that isn't in it opens as the first of its own stack.
  void GotoScene(std::string sceneName, bool immediate = false, NoParamCallback callback = {});
  // Closes everything above the first screen of the current stack.
  void BackToScreen();
  virtual void Quit();

  // These work at once, without a transition.
  void RemoveSceneFromStack(std::string_view sceneName);
  // Takes a screen out of any stack that holds it, unless it is the first of that stack or the screen on top.
  void RemoveLeftBehind(std::string_view sceneName);
  // Returns the name of the stack's first screen.
  std::string DestroyCurrentStack();
  void CloseAllPopUp();
  bool PreLoadScene(const std::string& sceneName);
  void DestroyScene(std::string_view sceneName);
  void DestroyScenesFrom(const std::string& sceneName);
  void DestroyInactiveScenes(const std::vector<std::string>& exceptList = {});

  // Questions about what is loaded and open.
  ScreenController* GetController(std::string_view sceneName) const;
  ScreenController* GetControllerByname(std::string_view sceneName) const { return GetController(sceneName); }
  ScreenController* GetCurrentController() const;
  template <class T>
  T* GetActive(std::string_view sceneName) const {  // of that class, and switched on
    return IsSceneActive(sceneName) ? dynamic_cast<T*>(GetController(sceneName)) : nullptr;
  }
  Object* GetRoot(std::string_view sceneName) const;
  std::string TopScene() const;  // the popup in front, else the screen on top
  bool IsSceneInAnyStack(std::string_view sceneName) const;
  bool SceneIsPopup(std::string_view sceneName) const;
  bool IsSceneActive(std::string_view sceneName) const;
  std::string StackScreenBottom() const;
  bool IsBusy() const { return m_IsBusy; }

  // Overlays.
  void LockScreen();
  void UnLockScreen();
  // Shows the loading overlay until HideLoading gets the returned number, or until the asker's screen closes. For an
  // asker that lies on no screen, the screen on top counts. Presses are kept away at once, also during the delay.
  int ShowLoading(const Component* asker = nullptr, float delay = 0.5f, float alpha = 0.5f);
  void HideLoading(int loading);
  void HideLoading();  // whatever it was shown for
  virtual void LoadMenu(std::string sceneName, ScreenData data = {}, ScreenCallBackDelegate onActive = {},
                        ScreenCallBackDelegate onDeactive = {});
  void ShowMenu();
  void HideMenu();
  MenuController* GetMenu() const;

  // Music. The rules only keep CurrentBgm up to date unless a derived manager plays something.
  virtual void PlayBGM(const std::string&) {}
  virtual void StopBGM() {}
  void SetGlobalBgm(std::string name) { m_GlobalBgm = std::move(name); }
  void ClearGlobalBgm() { m_GlobalBgm.clear(); }

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame(float seconds) override;
  void OnDestroy() override;
  virtual void OnFirstSceneLoad();
  virtual void OnSceneLoad(Object&) {}
  virtual void OnSceneUnload(Object&) {}

 private:
  // Layers of popups are this far apart, which leaves room for the shield of the upper one.
  static constexpr int kDepth = 10;
  static constexpr int kMenuLayer = 9;
  static constexpr int kTransitionShield = 7;
  static int ScreenLayer(size_t below);
  static int PopUpLayer(size_t below);

  using Stack = std::vector<std::string>;  // the top is the last
  // The right to run a transition. Each routine that is a part of it holds it, and with the last of them it ends.
  using Turn = std::shared_ptr<const void>;
  struct Waiting {
    NoParamCallback action;
    std::string popUp;  // which has to close first, because it is to open anew
  };
  struct Opening {
    std::string scene;
    int layer = 0;
    ScreenData data;
    bool immediate = true;
    std::string music;
    ScreenCallBackDelegate onActive, onDeactive;
    NoParamCallback onLoaded, onEnded;
  };

  void Request(NoParamCallback action, std::string popUp = {});
  void GiveTurns();
  NoParamCallback WithPictures(std::string sceneName, NoParamCallback open);
  Routine WaitForPictures(std::function<bool()> areThere, NoParamCallback open, Turn turn);
  static Routine DropPictures();

  void OpenScreen(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                  ScreenCallBackDelegate onDeactive);
  bool CanOpenScreen(const std::string& sceneName);
  void OpenScreenAdd(Opening opening);
  void OpenPopUp(Opening opening, Color shieldColor);
  void CmOpen(Opening opening);
  void CmClose(const std::string& sceneName, bool immediate, bool keep, NoParamCallback onEnded);
  void CloseAny(bool immediate, NoParamCallback callback);
  void ClosePopUp(bool immediate, NoParamCallback callback);
  void CloseScreen(bool immediate, NoParamCallback callback);
  void HideAll(Stack& stack);
  void Tell(const std::string& sceneName, const ScreenCallBackDelegate& hook) const;
  void ShowAndBgmChangeOpen(const std::string& sceneName, const std::string& music);
  void ShowAndBgmChangeClose(const std::string& sceneName);
  void BgmSceneOpen(const std::string& curBgm, ScreenController& controller);
  void BgmSceneClose(ScreenController& controller);

  Object* LoadScene(const std::string& sceneName);
  bool LoadOrActive(const std::string& sceneName, ScreenCallBackDelegate onActive, ScreenCallBackDelegate onDeactive);
  void ActiveAScene(const std::string& sceneName);
  void DeactiveAScene(const std::string& sceneName);
  void DestroyOrCache(const std::string& sceneName);
  void PlayAnimation(const std::string& sceneName, AnimType type, NoParamCallback callback);
  Routine IEPlayAnimation(Ref<ScreenMotion> motion, AnimType type, NoParamCallback callback, Turn turn);
  Routine IEShowLoading(float alpha, float delay);
  Routine IELoadMenu(Opening opening);
  MenuBars WantedBars() const;
  void ArrangeMenu();
  void ShowLoadingNow(float alpha);
  void EndClosedLoadings();

  Object& Shield(int level);
  void ShieldOn(int level, Color color);
  void ShieldOff(int level);

  std::map<std::string, Ref<Object>, std::less<>> m_DictAllScene;
  std::map<std::string, Stack> m_DictScreen;
  std::string m_CurrentKey;  // of the stack in use
  Stack m_StackPopUp;
  Ref<Object> m_Scenes, m_Shields, m_LoadingTop, m_Menu;
  int m_LoadingDelay = 0;                 // the routine that waits to show the overlay
  std::map<int, std::string> m_Loadings;  // what it is shown for: the numbers with their screens
  int m_LastLoading = 0;
  std::map<std::string, Color> m_PopUpShades;
  std::vector<Waiting> m_Requests;
  std::weak_ptr<const void> m_Turn;
  bool m_IsBusy = false;
  bool m_IsMenuLoading = false;
  Ref<ScreenController> m_MenuArrangedFor;
  std::string m_GlobalBgm;

  Stack& Current();
  const Stack& Current() const;
};

// Wraps the callback of something that the player waits for: shows the loading overlay until it has been called, also
// when it fails. It may be called on any thread. When its owner is gone, it only ends the overlay.
template <class Callable>
auto WithLoading(const Component* owner, Callable callable, float delay = 0.5f) {
  ScreenManager* manager = ScreenManager::Instance();
  const int loading = manager->ShowLoading(owner, delay);
  return OnMain(manager, [=, life = Referable::Life(owner), callable = std::move(callable)](auto&&... args) {
    if (!life.IsOver()) Guarded(*manager, [&] { callable(std::forward<decltype(args)>(args)...); });
    manager->HideLoading(loading);
  });
}
