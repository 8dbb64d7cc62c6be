/*
 * Builds the steps of tutorial scripts: a factory sets type and screen, and chained setters change
 * that same object, so a chain's result must be copied before its statement ends.
 */
#include "features/tutorial/TutoStep.h"

#include "engine/text/TextTable.h"

TutoStep TutoStep::Tap(std::string scene, std::string button) {
  return {.sceneName = std::move(scene), .btnname = std::move(button)};
}

TutoStep TutoStep::TapAfter(std::string action, std::string scene, std::string button) {
  // Values follow the field order of TutoStep, not that of the parameters; swapped strings would
  // still compile.
  return {TStepType::WaitAction, std::move(scene), std::move(button), std::move(action)};
}

TutoStep TutoStep::TapUnheard(std::string scene, std::string button) {
  return {TStepType::ActionByStep, std::move(scene), std::move(button)};
}

TutoStep TutoStep::Await(std::string scene) { return {TStepType::WaitScene, std::move(scene)}; }

TutoStep TutoStep::Lock(std::string scene, float shade) {
  // Without a target the area is the whole window, where the spot stays clear, so this shade on
  // the blocker is the only dark.
  return {.type = TStepType::LockScreen, .sceneName = std::move(scene), .showPoint = false, .lockBgTransperent = shade};
}

TutoStep TutoStep::GoHome() { return {TStepType::GoToHome, "Home"}; }
TutoStep TutoStep::StartAtHome() { return {.type = TStepType::WaitScene, .sceneName = "Home", .isStart = true}; }

TutoStep& TutoStep::Says(std::string_view textKey, std::string voice) {
  talk = Text(textKey);
  talkPath = std::move(voice);
  return *this;
}

TutoStep& TutoStep::FromBelow() {
  pointer = TStepPointer::Bottom;
  return *this;
}

TutoStep& TutoStep::WithoutHand() {
  showPoint = false;
  return *this;
}

TutoStep& TutoStep::Undimmed() {
  dims = false;
  return *this;
}

TutoStep& TutoStep::Needed() {
  isNeeded = true;
  return *this;
}

TutoStep& TutoStep::Once(std::function<bool()> isAchieved) {
  premise = std::move(isAchieved);
  return *this;
}

TutoStep& TutoStep::Labelled(std::string name) {
  label = std::move(name);
  return *this;
}

TutoStep& TutoStep::After(float seconds) {
  // Counted together with the wait for an action: with a delay of 2, an action reported after 3
  // seconds shows the step at once.
  delay = seconds;
  return *this;
}

TutoStep& TutoStep::Ends() {
  isEnd = true;
  return *this;
}

TutoStep& TutoStep::First(std::function<void()> action) {
  StartCallback = std::move(action);
  return *this;
}

TutoStep& TutoStep::Then(std::function<void()> action) {
  // Runs after the target's own click, and is skipped if that click has already removed the
  // overlay.
  Callback = std::move(action);
  return *this;
}
