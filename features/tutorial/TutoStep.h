#pragma once
// One step of a tutorial: on which screen, what the hand points at, what the guide says, and how it ends.

#include <functional>
#include <string>
#include <string_view>

#include "engine/Ref.h"

class Object;

enum class TStepType {
  None,          // ends with a tap on the target, which does what it always does
  WaitScene,     // shows nothing, and ends when its screen comes to the top
  GoToHome,      // ends at once
  ActionByStep,  // ends with a tap on the target, which the target itself doesn't hear of
  WaitAction,    // like None once its screen has reported the action; without a target it ends there
  LockScreen,    // talk alone, and a tap anywhere
};

enum class TStepPointer { Top, Left, Right, Bottom };  // the side of the target where the hand is

struct TutoStep {
  TStepType type = TStepType::None;
  std::string sceneName;
  std::string btnname;  // The target's name. It is looked for in that screen, then in the menu.
  std::string actionName;
  Ref<Object> targetBtnObj;  // The target itself, for a step that doesn't name it.

  std::string talk;
  std::string talkPath;  // The resource path of the voice clip.
  TStepPointer pointer = TStepPointer::Top;
  bool showPoint = true;
  bool isAloft = false;   // Keeps the talk at the top and the shade thin, so that a battle can be watched.
  bool dims = true;       // Darkens what lies around the target; off where there is something to admire.
  bool needTouch = true;  // Nothing but the target can be pressed.
  float lockBgTransperent = 0;
  float delay = 0;  // real seconds

  // A tutorial is resumed block by block. A block counts as done once its end has been passed.
  bool isStart = false;
  bool isEnd = false;
  bool isNeeded = false;  // On the start of a block that later ones count on: it is never given up.
  std::string label;      // The name by which TutoListStep::ContinueAt finds this step.

  bool autoNext = true;           // When it is off, the tap only removes the overlay.
  std::function<bool()> premise;  // What the taps before have achieved. Until it is so, the hand goes back to them.
  std::function<void()> StartCallback;  // Runs before anything is shown.
  std::function<void()> Callback;       // Runs at the tap, before the next step.

  bool HasTarget() const { return targetBtnObj || !btnname.empty(); }

  // For scripts: Tap("Home", "StoryBtn").Says("msg_ra_khoi_kham_pha").Ends()
  static TutoStep Tap(std::string scene, std::string button);
  static TutoStep TapAfter(std::string action, std::string scene, std::string button = {});
  static TutoStep TapUnheard(std::string scene, std::string button);
  static TutoStep Await(std::string scene);
  static TutoStep Lock(std::string scene, float shade);
  static TutoStep GoHome();
  static TutoStep StartAtHome();

  TutoStep& Says(std::string_view textKey, std::string voice = {});
  TutoStep& FromBelow();
  TutoStep& WithoutHand();
  TutoStep& Undimmed();
  TutoStep& Needed();
  TutoStep& Once(std::function<bool()> isAchieved);
  TutoStep& Labelled(std::string name);
  TutoStep& After(float seconds);
  TutoStep& Ends();
  TutoStep& First(std::function<void()> action);
  TutoStep& Then(std::function<void()> action);
};
