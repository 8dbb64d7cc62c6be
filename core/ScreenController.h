#pragma once
// The base of every screen and popup. A screen is a layout of kind Screen or Popup whose class derives from this.
//
// When it opens: OnSet(data), OnEnableFS, the opening motion, OnFocus(true), OnShow. When it opens again and was kept,
// OnEnableFS comes before OnSet, and what OnCreate and OnStart did still stands: fill widgets in OnSet.
// When it closes: OnFocus(false), OnHide, the closing motion. When something covers it: OnFocus(false); when it is on
// top again: OnFocus(true), without OnShow.

#include <functional>
#include <string>

#include "core/ScreenData.h"
#include "engine/scene/Component.h"

class ScreenController;
using ScreenCallBackDelegate = std::function<void(ScreenController&)>;
using NoParamCallback = std::function<void()>;

enum class Bgm { NONE, SAME, PLAY, CUSTOM };
enum class MenuBars { AsBelow, None, Top, Both };
enum class SceneGroupType { None, BangHoi };

class ScreenController : public Component {
 public:
  ScreenCallBackDelegate OnActive;    // once, just before the screen is switched on
  ScreenCallBackDelegate OnDeactive;  // once, just before it is switched off

  Bgm BgmType = Bgm::NONE;
  std::string BgmName;
  // The music of this screen. A screen that opens above it and names no music of its own keeps this one.
  std::string CurrentBgm;
  bool IsStarted = false;
  MenuBars menuBars = MenuBars::AsBelow;  // as its layout says (MenuController.h)

  virtual void OnEnableFS() {}
  virtual void OnSet(const ScreenData& /*data*/) {}
  virtual void OnShow() {}
  virtual void OnHide() {}
  virtual void OnFocus(bool /*isFocus*/) {}
  virtual void OnKeyBack() {}
  virtual void OnCloseBtnTapped();  // closes this very screen; layouts name it click="Close"
  virtual SceneGroupType SceneGroup() { return SceneGroupType::None; }

  // The object that moves when the screen opens. Tutorials attach their pointers to it.
  Object* GetRootPanel() const;
  const std::string& SceneName() const;

  void BindShared(Binder& binder) override;
  void Read(const Element& layout) final;

 protected:
  void OnStart() override;
  void OnEnable() override;
};
