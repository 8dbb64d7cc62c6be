/*
 * Runs transitions between screens and popups as a queue of requests. Public calls such as
 * AddScreen or Close wrap their work into an action for Request, and GiveTurns runs an action once
 * no other transition holds the turn. Actions change the name stacks first, then pass through
 * CmOpen or CmClose, which call the screen's hooks and hand the rest to PlayAnimation as a
 * callback. A routine that animates or waits for pictures holds a share of the turn, so the next
 * request starts after the last share is gone. GoHome, Reset and CloseAllPopUp do some or all of
 * their work at once, outside the queue.
 */
#include "core/ScreenManager.h"

#include "core/PerPlayer.h"
#include "core/SceneConfig.h"
#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"

namespace {

Ref<ScreenManager> instance;

constexpr int kRootLayer = 1;
constexpr double kAwakeAfterChange = 4;      // seconds
constexpr const char* kUsualMusic = "Home";  // of a first screen that declares none

void Focus(ScreenController& screen) { screen.OnFocus(true); }
void Blur(ScreenController& screen) { screen.OnFocus(false); }

bool Contains(const std::vector<std::string>& stack, std::string_view name) {
  return std::ranges::find(stack, name) != stack.end();
}

// Drops the callback when the player has logged out before the close ends.
NoParamCallback WhileLoggedIn(NoParamCallback callback) {
  // An empty callback stays empty, because the closing methods test it before they call it, and a
  // wrapper around nothing would pass that test.
  if (!callback) return {};
  return InSession(std::move(callback));
}

// A listener that fails is reported, and the transition goes on.
void Raise(Signal<const std::string&>& signal, const std::string& sceneName) {
  Guarded(sceneName, [&] { signal(sceneName); });
}

}  // namespace

// Deep stacks stay below the menu: screens of one layer are drawn in the order in which they were opened.
int ScreenManager::ScreenLayer(size_t below) {
  // With 0 screens below this gives 1, with 1 it gives 5, with 4 it gives 8, and from 5 on the
  // minimum holds it at 8, one under the menu's 9.
  return below == 0 ? kRootLayer : std::min(static_cast<int>(below) + 4, kMenuLayer - 1);
}
// The first popup gets 10 * 1 + 1 = 11 and the second 21, so even the lowest popup lies above the
// menu and the screens. CloseScene counts on this being a function of the place in the popup stack
// when it moves popups down.
int ScreenManager::PopUpLayer(size_t below) { return kDepth * (static_cast<int>(below) + 1) + 1; }

ScreenManager* ScreenManager::Instance() { return instance; }

void ScreenManager::OnCreate() {
  instance = this;
  m_Scenes = &GetObject().NewChild("Scenes");
  m_Shields = &GetObject().NewChild("Shields");
  EveryFrame();
}

void ScreenManager::OnStart() {
  if (!m_LoadingSceneName.empty() && Layout::Has(m_LoadingSceneName)) {
    Object& loading = Layout::Create(m_LoadingSceneName, GetObject(), false);
    loading.name = m_LoadingSceneName + "Top";
    loading.layer = kLoadingLayer + 1;
    m_LoadingTop = &loading;
  }
  OnFirstSceneLoad();
}

void ScreenManager::OnDestroy() {
  // Another manager may have registered itself since, and its entry must survive the end of this
  // one.
  if (instance.Get() == this) instance = nullptr;
}

void ScreenManager::OnFirstSceneLoad() {
  if (!m_FirstSceneName.empty()) Screen(m_FirstSceneName);
}

void ScreenManager::OnFrame(float) {
  // A transition that ends in a routine doesn't start the next one itself. Its share of the turn
  // just goes away, and this call notices that and takes the next waiting request, or lifts the
  // shield if none can run.
  GiveTurns();
  EndClosedLoadings();
  ArrangeMenu();
  if (m_IsBusy || !m_Loadings.empty()) Application::KeepAwake(kAwakeAfterChange);
  // The way home doesn't wait for pictures, so home keeps its own.
  Texture::ReleaseUnused([this](const std::string& sceneName) {
    return IsSceneInAnyStack(sceneName) || IsSceneActive(sceneName) || sceneName == m_HomeSceneName;
  });
  if (!Touch::WasBackPressed()) return;
  if (ScreenController* top = GetCurrentController()) top->OnKeyBack();
  else Close();
}

// --- Turns ---

void ScreenManager::Request(NoParamCallback action, std::string popUp) {
  // The popup's name travels with the request because it is checked when a turn is free, not now.
  // A request made from inside a running action just joins the queue, since the turn is still held
  // and GiveTurns returns at once.
  m_Requests.push_back({InSession(std::move(action)), std::move(popUp)});
  GiveTurns();
}

// Lets the requests run whose turn has come. The shield stays until none is left, also between two of them.
void ScreenManager::GiveTurns() {
  // The turn has expired when no routine and no running action holds it. An action that finishes
  // without starting a routine frees it at the end of the loop body, so several such requests can
  // run in one call.
  while (m_Turn.expired()) {
    // Takes the oldest request that isn't blocked. A popup that is to open anew is blocked while
    // it is still in the popup stack, and also after that while it is still shown, as during its
    // closing animation. Later requests may overtake it, and an empty name blocks nothing.
    const auto next = std::ranges::find_if(m_Requests, [this](const Waiting& request) {
      return !SceneIsPopup(request.popUp) && !IsSceneActive(request.popUp);
    });
    if (next == m_Requests.end()) {
      if (std::exchange(m_IsBusy, false)) ShieldOff(kTransitionShield);
      return;
    }
    // Moved out before the erase, which ends the element, and before the call, which may add
    // requests and so move the vector's contents.
    const NoParamCallback action = std::move(next->action);
    m_Requests.erase(next);
    if (!std::exchange(m_IsBusy, true)) ShieldOn(kTransitionShield, {0, 0, 0, 0});
    const Turn turn = std::make_shared<bool>();
    // Has to be set before the action runs: the action passes shares on through m_Turn.lock(), and
    // requests made inside it must find the turn taken.
    m_Turn = turn;
    Guarded(*this, action);
  }
}

// A screen names its pictures as it is built, and those that it drew last time are woken. It opens when they are
// unpacked, so that no frame waits for them. For the first screen the frame does wait, as there is nothing else to
// show.
NoParamCallback ScreenManager::WithPictures(std::string sceneName, NoParamCallback open) {
  return [this, sceneName = std::move(sceneName), open = std::move(open)] {
    const auto areThere = Texture::Follow([&] {
      PreLoadScene(sceneName);
      Texture::Wake(sceneName);
      const auto left = m_DictScreen.find(sceneName);  // a stack that comes back shows its top
      if (left != m_DictScreen.end() && !left->second.empty()) Texture::Wake(left->second.back());
    });
    if (Current().empty()) Texture::Await(sceneName);
    // The empty stack is tested again so that the first screen opens here in any case. Otherwise
    // the routine takes a share of the turn, which keeps other requests waiting until the pictures
    // are there. The opening is wrapped once more because the player may log out during that wait.
    if (areThere() || Current().empty()) open();
    else Run(WaitForPictures(areThere, InSession(open), m_Turn.lock()));
  };
}

// The unnamed last parameter lives in the routine's frame until the routine ends, and that alone
// keeps the transition going. Without it the next request could start before this screen has
// opened.
Routine ScreenManager::WaitForPictures(std::function<bool()> areThere, NoParamCallback open, Turn) {
  co_await Until(areThere);
  open();
}

// --- Opening ---

void ScreenManager::Screen(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                           ScreenCallBackDelegate onDeactive) {
  Request(WithPictures(sceneName, [=, this] { OpenScreen(sceneName, data, onActive, onDeactive); }));
}

bool ScreenManager::CanOpenScreen(const std::string& sceneName) {
  // A name may lie in one stack at one place. Asking for the first screen of the current stack
  // leads back to it: with Home, Shop, Item open, a request for Home queues BackToScreen and opens
  // nothing. A screen that lies above another one in some stack is refused. The first screen of a
  // stack that was left passes, and OpenScreen then brings that stack back.
  for (const auto& [key, stack] : m_DictScreen) {
    if (stack.empty()) continue;
    if (key == m_CurrentKey && stack.front() == sceneName) {
      if (stack.size() > 1) BackToScreen();
      return false;
    }
    if (stack.front() != sceneName && Contains(stack, sceneName)) {
      LogWarning("This screen was added to stack! ({})", sceneName);
      return false;
    }
  }
  return true;
}

void ScreenManager::OpenScreen(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                               ScreenCallBackDelegate onDeactive) {
  if (!CanOpenScreen(sceneName)) return;
  if (!PreLoadScene(sceneName)) return LogWarning("This screen can't load ({})", sceneName);

  // The key changes before HideAll runs. While HideAll closes the popups, TopScene already names
  // the new stack's top, so the old screen doesn't get the focus back just before it is hidden.
  // The reference to the new stack stays valid when the lookup of the previous one adds an entry,
  // as a map doesn't move its elements.
  const std::string previous = std::exchange(m_CurrentKey, sceneName);
  Stack& stack = Current();
  if (stack.empty()) stack.push_back(sceneName);
  const std::string top = stack.back();
  Raise(onScreenStartChange, sceneName);
  FadeInScreen();
  if (previous != sceneName) HideAll(m_DictScreen[previous]);

  // Only a stack with nothing above its first screen goes through CmOpen, with the data and the
  // callbacks. The opening is immediate by default, so it has no animation.
  if (top == sceneName) {
    CmOpen({.scene = sceneName,
            .layer = kRootLayer,
            .data = std::move(data),
            .music = kUsualMusic,
            .onActive = std::move(onActive),
            .onDeactive = std::move(onDeactive)});
    return;
  }
  // A stack that was left with screens above its first comes back as it was.
  ActiveAScene(top);
  if (ScreenController* controller = GetController(top)) ShowAndBgmChangeOpen(top, controller->CurrentBgm);
}

void ScreenManager::AddScreen(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                              ScreenCallBackDelegate onDeactive) {
  Request(WithPictures(sceneName, [=, this] {
    OpenScreenAdd(
        {.scene = sceneName, .data = data, .immediate = false, .onActive = onActive, .onDeactive = onDeactive});
  }));
}

// The layer and the music come from the stack as it is before the new name is pushed. Loading also
// comes before the push, so a screen that can't load leaves no name behind without a scene.
void ScreenManager::OpenScreenAdd(Opening opening) {
  const std::string sceneName = opening.scene;
  for (const auto& [key, stack] : m_DictScreen) {
    if (Contains(stack, sceneName)) return LogWarning("This screen was added to stack! ({})", sceneName);
  }
  if (Current().empty()) return LogWarning("Main screen is not exist, can't add this screen above! ({})", sceneName);

  const std::string below = Current().back();
  const bool immediate = opening.immediate;
  if (ScreenController* controller = GetController(below)) opening.music = controller->CurrentBgm;
  opening.layer = ScreenLayer(Current().size());
  // Runs inside CmOpen once the new screen is active, so the lower one moves back while the new
  // one comes in. Both animations hold the same turn.
  opening.onLoaded = [this, below, immediate] {
    Tell(below, Blur);
    PlayAnimation(below, immediate ? AnimType::NO_ANIM : AnimType::HIDE_BACK, [this, below] {
      // By the end of the animation the upper screen may be gone again, and then the lower one is
      // on top and must stay active.
      if (Current().empty() || Current().back() != below) DeactiveAScene(below);
    });
  };
  if (!PreLoadScene(sceneName)) return LogWarning("This screen can't load ({})", sceneName);
  // On the stack from the start, so that the screen below can tell that it is covered.
  Current().push_back(sceneName);
  CmOpen(std::move(opening));
}

void ScreenManager::PopUp(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                          ScreenCallBackDelegate onDeactive) {
  PopUp(std::move(sceneName), m_DefaultShieldColor, std::move(data), std::move(onActive), std::move(onDeactive));
}

void ScreenManager::PopUp(std::string sceneName, Color shieldColor, ScreenData data, ScreenCallBackDelegate onActive,
                          ScreenCallBackDelegate onDeactive) {
  const auto open = [=, this] {
    OpenPopUp({.scene = sceneName, .data = data, .immediate = false, .onActive = onActive, .onDeactive = onDeactive},
              shieldColor);
  };
  Request(WithPictures(sceneName, open), sceneName);
}

void ScreenManager::OpenPopUp(Opening opening, Color shieldColor) {
  const std::string sceneName = opening.scene;
  if (!PreLoadScene(sceneName)) return LogWarning("This popup can't load ({})", sceneName);

  // The count before the push serves as the shield's level and as the input for the layer: the
  // first popup gets shield 0 and layer 11, the second shield 1 and layer 21. ClosePopUp finds the
  // same level from the count after its pop.
  const size_t below = m_StackPopUp.size();
  const std::string covered = TopScene();
  if (ScreenController* controller = GetCurrentController()) opening.music = controller->CurrentBgm;
  ShieldOn(static_cast<int>(below), shieldColor);
  // Kept by name, so that CloseScene can give a popup its own shade again when it moves to a lower
  // level.
  m_PopUpShades[sceneName] = shieldColor;
  m_StackPopUp.push_back(sceneName);
  opening.layer = PopUpLayer(below);
  opening.onEnded = [this, covered] { Tell(covered, Blur); };
  CmOpen(std::move(opening));
}

void ScreenManager::CmOpen(Opening opening) {
  const std::string sceneName = opening.scene;
  // The order counts from here on: OnActive is called and the root switched on, then the screen
  // below is told, then the layer is set, then OnSet gets the data. OnActive therefore runs before
  // the screen has its data, and OnShow comes last, after the animation.
  if (!LoadOrActive(sceneName, std::move(opening.onActive), std::move(opening.onDeactive)))
    return LogWarning("This screen can't load ({})", sceneName);
  if (opening.onLoaded) opening.onLoaded();
  if (Object* root = GetRoot(sceneName)) {
    root->layer = opening.layer;
    // An index equal to the number of children puts the root behind its siblings, so it is drawn
    // after those of its own layer.
    root->SetIndex(static_cast<int>(m_Scenes->Children().size()));
  }
  Tell(sceneName, [&](ScreenController& screen) {
    screen.OnSet(opening.data);
    // Must follow OnSet, because the answer depends on which types the screen asked the data for.
    if (const std::string fault = opening.data.Misfit(); !fault.empty()) LogError("{} {}", sceneName, fault);
  });
  PlayAnimation(sceneName, opening.immediate ? AnimType::NO_ANIM : AnimType::SHOW,
                [this, sceneName, music = opening.music, ended = opening.onEnded] {
                  if (!IsSceneActive(sceneName)) return;  // CloseAllPopUp, for one, doesn't wait for its turn.
                  ShowAndBgmChangeOpen(sceneName, music);
                  if (ended) ended();
                });
}

// A screen that fails at something is reported, and the transition goes on: the next one waits for its end.
void ScreenManager::Tell(const std::string& sceneName, const ScreenCallBackDelegate& hook) const {
  const Texture::Scope pictures(sceneName);
  if (ScreenController* controller = GetController(sceneName)) Guarded(*controller, [&] { hook(*controller); });
}

void ScreenManager::ShowAndBgmChangeOpen(const std::string& sceneName, const std::string& music) {
  Tell(sceneName, Focus);
  Tell(sceneName, [](ScreenController& screen) { screen.OnShow(); });
  Raise(onSceneShown, sceneName);
  Raise(onSceneFocus, sceneName);
  // Looked up afresh, since a hook or a listener above may have destroyed the scene.
  if (ScreenController* controller = GetController(sceneName)) BgmSceneOpen(music, *controller);
}

// Does nothing when the screen is covered or gone by now, or is a new first screen that has yet to open.
void ScreenManager::ShowAndBgmChangeClose(const std::string& sceneName) {
  if (TopScene() != sceneName || !IsSceneActive(sceneName)) return;
  // OnShow isn't called on a return. The screen learns of it through OnFocus, and listeners
  // through onSceneReturned instead of onSceneShown.
  Tell(sceneName, Focus);
  Raise(onSceneReturned, sceneName);
  Raise(onSceneFocus, sceneName);
  if (ScreenController* controller = GetController(sceneName)) BgmSceneClose(*controller);
}

// --- Closing ---

void ScreenManager::Close(bool immediate, NoParamCallback callback) {
  Request([=, this, callback = WhileLoggedIn(std::move(callback))] { CloseAny(immediate, callback); });
}

void ScreenManager::CloseScene(std::string sceneName, bool immediate, NoParamCallback callback) {
  Request([=, this, callback = WhileLoggedIn(std::move(callback))] {
    // What is on top is judged when the turn comes, not when the call was made.
    if (TopScene() == sceneName) return CloseAny(immediate, callback);
    if (!Contains(m_StackPopUp, sceneName)) {
      if (Current().size() > 1 && Current().back() == sceneName) return CloseScreen(true, callback);  // below a popup
      // The first screen of the current stack stays where it is, and a name that isn't in that
      // stack changes nothing. The callback runs in both cases.
      if (StackScreenBottom() != sceneName) RemoveSceneFromStack(sceneName);
      if (callback) Guarded(sceneName, callback);
      return;
    }
    // A popup under others: those above come down by one, each with its shade.
    std::erase(m_StackPopUp, sceneName);
    // With popups A, B and C, closing A moves B to layer 11 and shield 0, and C to layer 21 and
    // shield 1. Shield 2 has no popup left and is switched off after the loop.
    for (size_t i = 0; i < m_StackPopUp.size(); ++i) {
      if (Object* root = GetRoot(m_StackPopUp[i])) root->layer = PopUpLayer(i);
      ShieldOn(static_cast<int>(i), m_PopUpShades[m_StackPopUp[i]]);
    }
    ShieldOff(static_cast<int>(m_StackPopUp.size()));
    CmClose(sceneName, true, false, callback);
  });
}

// Popups go before screens. When only the first screen is left, nothing closes and the callback
// isn't called.
void ScreenManager::CloseAny(bool immediate, NoParamCallback callback) {
  if (!m_StackPopUp.empty()) ClosePopUp(immediate, std::move(callback));
  else if (Current().size() > 1) CloseScreen(immediate, std::move(callback));
}

// Needs at least one popup. The name leaves the stack before the animation, so TopScene already
// tells what will be on top afterwards. The callback comes last, after that scene has got its
// focus back.
void ScreenManager::ClosePopUp(bool immediate, NoParamCallback callback) {
  const std::string closed = m_StackPopUp.back();
  m_StackPopUp.pop_back();
  const std::string next = TopScene();
  const size_t level = m_StackPopUp.size();  // those below may be closed at once while this one is on its way
  CmClose(closed, immediate, false, [this, next, level, callback = std::move(callback)] {
    if (m_StackPopUp.size() <= level) ShieldOff(static_cast<int>(level));
    ShowAndBgmChangeClose(next);
    if (callback) callback();
  });
}

// Needs at least two screens, which the callers check. The callback belongs to the end of the
// closing screen, not to the return of the next one: in an immediate close it runs before the next
// screen is even switched on.
void ScreenManager::CloseScreen(bool immediate, NoParamCallback callback) {
  const std::string closed = Current().back();
  Current().pop_back();
  const std::string next = Current().back();
  CmClose(closed, immediate, false, std::move(callback));
  ActiveAScene(next);
  PlayAnimation(next, immediate ? AnimType::NO_ANIM : AnimType::SHOW_BACK,
                [this, next] { ShowAndBgmChangeClose(next); });
}

// With keep set, the scene is hidden but stays loaded whatever SceneConfig says, which HideAll
// uses to decide for the whole stack. A scene without a controller has nothing to hide, but its
// callback still runs, so that whoever waits for it goes on.
void ScreenManager::CmClose(const std::string& sceneName, bool immediate, bool keep, NoParamCallback onEnded) {
  if (!GetController(sceneName)) {
    if (onEnded) Guarded(sceneName, onEnded);
    return;
  }
  Tell(sceneName, Blur);
  Tell(sceneName, [](ScreenController& screen) { screen.OnHide(); });
  PlayAnimation(sceneName, immediate ? AnimType::NO_ANIM : AnimType::HIDE, [=, this] {
    DeactiveAScene(sceneName);
    if (!keep) DestroyOrCache(sceneName);
    if (onEnded) Guarded(sceneName, onEnded);
  });
}

// Only the top is told to hide, as the screens under it were switched off when they got covered.
void ScreenManager::HideAll(Stack& stack) {
  CloseAllPopUp();
  if (stack.empty()) return;
  const std::string bottom = stack.front();
  CmClose(stack.back(), true, true, {});
  // If the first screen is kept, the whole stack stays loaded under its key and OpenScreen can
  // bring it back. Otherwise Map with Town above it loses Town first, then Map, and its entry in
  // the map is left empty.
  if (SceneConfig::IsKept(bottom)) return;
  for (auto name = stack.rbegin(); name != stack.rend(); ++name) DestroyScene(*name);
  stack.clear();
  Run(DropPictures());
}

// In the next frame, because the screens that hold them are destroyed at the end of this one.
Routine ScreenManager::DropPictures() {
  co_await NextFrame();
  Texture::DropLarge();
}

// Each pass takes one popup off at once, without animation, so the loop ends. A popup in the
// middle gets the focus for a moment before its own turn to close.
void ScreenManager::CloseAllPopUp() {
  while (!m_StackPopUp.empty()) ClosePopUp(true, {});
}

void ScreenManager::Reset(ScreenData data, ScreenCallBackDelegate onActive, ScreenCallBackDelegate onDeactive) {
  CloseAllPopUp();
  // This also clears the current key, so the request that follows finds no stack in use and opens
  // the first screen as a new one.
  const std::string bottom = DestroyCurrentStack();
  if (!bottom.empty()) Screen(bottom, std::move(data), std::move(onActive), std::move(onDeactive));
}

// There are three cases. Home on top, or no home name, just runs the callback. Home lower in the
// current stack queues the way back. Otherwise home opens within this call, without a turn and
// without waiting for pictures.
void ScreenManager::GoHome(NoParamCallback callback) {
  const std::string& home = m_HomeSceneName;
  const bool isThere = home.empty() || (!Current().empty() && Current().back() == home);
  if (!isThere && Contains(Current(), home)) {
    // The way back waits for its turn, and the callback for the one after it.
    StackScreenBottom() == home ? BackToScreen() : GotoScene(home);
    if (!callback) return;
    return Request([callback = std::move(callback)] { callback(); });
  }
  if (!isThere) {
    // Home's own stack may have been left with screens above it.
    for (Stack& left = m_DictScreen[home]; left.size() > 1; left.pop_back()) DestroyScene(left.back());
    // OpenScreen shows the top of the stack it finds, so the screens above home had to go first
    // for home itself to appear.
    OpenScreen(home, {}, {}, {});
  }
  if (callback) callback();
}

void ScreenManager::GotoScene(std::string sceneName, bool immediate, NoParamCallback callback) {
  if (!sceneName.empty()) CloseAllPopUp();
  if (sceneName.empty() || (!Current().empty() && Current().back() == sceneName)) {
    if (callback) callback();
    return;
  }
  if (!Contains(Current(), sceneName)) {
    // Passed on as OnActive, so the callback runs when the screen is switched on, before it gets
    // its data and before OnShow.
    Screen(std::move(sceneName), {}, [callback](ScreenController&) {
      if (callback) callback();
    });
    return;
  }
  // The top is set aside while those between are destroyed unseen, and then put back, so the
  // player sees a single close. From Home, A, B, C, going to Home leaves Home, C, and Close then
  // takes C away. The loop needs the target to be in the stack and not on top, which the tests
  // above ensure.
  const std::string top = Current().back();
  Current().pop_back();
  while (Current().back() != sceneName) {
    DestroyScene(Current().back());
    Current().pop_back();
  }
  Current().push_back(top);
  Close(immediate, std::move(callback));
}

void ScreenManager::BackToScreen() {
  Request([this] {
    CloseAllPopUp();
    // A single screen above the first closes with its animation. With more, they are closed one
    // after another without any.
    if (Current().size() == 2) return CloseAny(false, {});
    while (Current().size() > 1) CloseAny(true, {});
  });
}

void ScreenManager::Quit() { Application::Quit(); }

// --- Scenes ---

Object* ScreenManager::LoadScene(const std::string& sceneName) {
  if (!Layout::Has(sceneName)) return nullptr;
  const Texture::Scope pictures(sceneName);
  Object& root = Layout::Create(sceneName, *m_Scenes, false);
  const auto* controller = root.GetBelow<ScreenController>();
  if (!controller) {  // nothing could ever close it
    root.Destroy();
    return nullptr;
  }
  root.name = sceneName;
  // Entered before OnSceneLoad, so that the hook can find the scene by its name.
  m_DictAllScene[sceneName] = &root;
  Object* panel = controller->GetRootPanel();
  // A panel that brings its own motion keeps it. PlayAnimation looks for a motion below the root
  // and, where it finds none, goes straight to its callback.
  if (panel && !panel->Get<ScreenMotion>()) {
    if (Layout::Kind(sceneName) == "Popup") panel->Add<PopupMotion>();
    else panel->Add<FadeMotion>();
  }
  OnSceneLoad(root);
  return &root;
}

bool ScreenManager::PreLoadScene(const std::string& sceneName) { return GetRoot(sceneName) || LoadScene(sceneName); }

bool ScreenManager::LoadOrActive(const std::string& sceneName, ScreenCallBackDelegate onActive,
                                 ScreenCallBackDelegate onDeactive) {
  if (!PreLoadScene(sceneName)) return false;
  if (ScreenController* controller = GetController(sceneName)) {
    // Set before ActiveAScene, which calls OnActive. A scene that stayed loaded thereby loses
    // callbacks left from an earlier opening.
    controller->OnActive = std::move(onActive);
    controller->OnDeactive = std::move(onDeactive);
  }
  ActiveAScene(sceneName);
  return true;
}

void ScreenManager::ActiveAScene(const std::string& sceneName) {
  Tell(sceneName, [](ScreenController& screen) {
    // Taken out before the call, so it runs once per opening, and a callback that sets a new one
    // doesn't have it wiped.
    if (const auto callback = std::exchange(screen.OnActive, {})) callback(screen);
  });
  if (Object* root = GetRoot(sceneName)) {
    ArrangeLayer(*root);
    root->SetActive(true);
  }
}

void ScreenManager::DeactiveAScene(const std::string& sceneName) {
  Tell(sceneName, [](ScreenController& screen) {
    if (const auto callback = std::exchange(screen.OnDeactive, {})) callback(screen);
  });
  if (Object* root = GetRoot(sceneName)) root->SetActive(false);
}

void ScreenManager::DestroyOrCache(const std::string& sceneName) {
  if (!SceneConfig::IsKept(sceneName)) DestroyScene(sceneName);
}

// Unlike CmClose, this gives the screen no OnFocus, OnHide or OnDeactive, and it leaves the stacks
// alone, so the callers have to take the name out themselves. An unknown name is ignored.
void ScreenManager::DestroyScene(std::string_view sceneName) {
  const auto found = m_DictAllScene.find(sceneName);
  if (found == m_DictAllScene.end()) return;
  const Ref<Object> root = found->second;
  // Erased before the unload hook, so that lookups made from there no longer find the scene.
  m_DictAllScene.erase(found);
  if (!root) return;
  OnSceneUnload(*root);
  root->Destroy();
}

std::string ScreenManager::DestroyCurrentStack() {
  std::string last;
  Stack& stack = Current();
  while (!stack.empty()) {
    last = stack.back();
    stack.pop_back();
    DestroyScene(last);
  }
  m_CurrentKey.clear();
  return last;
}

// The name must not be a view into the stack itself, because the erase comes before its last use.
void ScreenManager::RemoveSceneFromStack(std::string_view sceneName) {
  Stack& stack = Current();
  if (stack.empty() || stack.back() == sceneName || !Contains(stack, sceneName)) return;
  std::erase(stack, sceneName);
  DestroyScene(sceneName);
}

void ScreenManager::RemoveLeftBehind(std::string_view sceneName) {
  if (!Current().empty() && Current().back() == sceneName) return;
  for (auto& [key, stack] : m_DictScreen) {
    if (!stack.empty() && stack.front() != sceneName && std::erase(stack, sceneName) > 0) DestroyScene(sceneName);
  }
}

void ScreenManager::DestroyScenesFrom(const std::string& sceneName) {
  if (!GetRoot(sceneName)) return LogWarning("No exist scene to destroy: {}", sceneName);
  if (SceneIsPopup(sceneName)) return LogWarning("This pop up is active now: {}", sceneName);
  for (auto& [key, stack] : m_DictScreen) {
    if (!Contains(stack, sceneName)) continue;
    if (key == m_CurrentKey) return LogWarning("Can't destroy this scene. It's in an active stack: {}", sceneName);
    // Goes from the top down through the named screen: in a left stack A, B, C, naming B destroys
    // C and B and leaves A. The call after the loop is for a scene that lies in no stack, and does
    // nothing for one already destroyed.
    while (Contains(stack, sceneName)) {
      DestroyScene(stack.back());
      stack.pop_back();
    }
  }
  DestroyScene(sceneName);
}

void ScreenManager::DestroyInactiveScenes(const std::vector<std::string>& exceptList) {
  // Names are gathered first because destroying erases from the map that is being walked. One name
  // can be gathered twice or go together with another, hence the check for a root later on.
  std::vector<std::string> names;
  for (const auto& [key, stack] : m_DictScreen) {
    if (key != m_CurrentKey && !stack.empty() && !Contains(exceptList, key)) names.push_back(stack.front());
  }
  for (const auto& [name, root] : m_DictAllScene) {
    // An excepted stack protects its first screen, not those above it: with Home excepted, a left
    // stack of Home and Shop loses Shop unless Shop is excepted too.
    if (!Contains(exceptList, name) && !IsSceneInAnyStack(name)) names.push_back(name);
  }
  for (const std::string& name : names) {
    if (GetRoot(name)) DestroyScenesFrom(name);
  }
}

// --- What is loaded and open ---

ScreenManager::Stack& ScreenManager::Current() { return m_DictScreen[m_CurrentKey]; }

// Unlike the other overload, this one adds no entry for an unknown key, and gives a shared empty
// stack instead.
const ScreenManager::Stack& ScreenManager::Current() const {
  static const Stack none;
  const auto found = m_DictScreen.find(m_CurrentKey);
  return found == m_DictScreen.end() ? none : found->second;
}

Object* ScreenManager::GetRoot(std::string_view sceneName) const {
  const auto found = m_DictAllScene.find(sceneName);
  return found == m_DictAllScene.end() ? nullptr : found->second.Get();
}

ScreenController* ScreenManager::GetController(std::string_view sceneName) const {
  const Object* root = GetRoot(sceneName);
  return root ? root->GetBelow<ScreenController>() : nullptr;
}

std::string ScreenManager::TopScene() const {
  if (!m_StackPopUp.empty()) return m_StackPopUp.back();
  return Current().empty() ? std::string() : Current().back();
}

ScreenController* ScreenManager::GetCurrentController() const { return GetController(TopScene()); }
bool ScreenManager::SceneIsPopup(std::string_view sceneName) const { return Contains(m_StackPopUp, sceneName); }
// Looks at the popups and the current stack. A scene in a stack that was left gives false, which
// DestroyInactiveScenes relies on to find it.
bool ScreenManager::IsSceneInAnyStack(std::string_view sceneName) const {
  return SceneIsPopup(sceneName) || Contains(Current(), sceneName);
}
std::string ScreenManager::StackScreenBottom() const { return Current().empty() ? std::string() : Current().front(); }

bool ScreenManager::IsSceneActive(std::string_view sceneName) const {
  const Object* root = GetRoot(sceneName);
  return root && root->IsShown();
}

// --- Motion ---

void ScreenManager::PlayAnimation(const std::string& sceneName, AnimType type, NoParamCallback callback) {
  const Object* root = GetRoot(sceneName);
  ScreenMotion* motion = root ? root->GetBelow<ScreenMotion>() : nullptr;
  if (motion && type != AnimType::NO_ANIM) {
    Run(IEPlayAnimation(motion, type, std::move(callback), m_Turn.lock()));
    return;
  }
  if (motion) motion->Settle();
  callback();
}

Routine ScreenManager::IEPlayAnimation(Ref<ScreenMotion> motion, AnimType type, NoParamCallback callback, Turn) {
  motion->Reset(type);
  co_await NextFrame();
  // The scene may be destroyed during the wait. The callback still runs then, so that the
  // transition comes to its end.
  if (motion) {
    const float time = motion->Time(type);
    motion->Play(type);
    co_await RealSeconds(time);
  }
  callback();
}
