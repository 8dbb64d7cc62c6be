#pragma once
// What the full screens after a battle share: the battle's ground, the crew on it, and a show that a tap cuts short.

#include "combat/rules/records/ResultItem.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Grid;
class Label;
class Picture;

class ResultScreen : public ScreenController {
 public:
  void BindShared(Binder& b) override;
  void OnSet(const ScreenData& data) final;
  void OnShow() override;
  bool IsWin() const { return result.isWin; }

 protected:
  explicit ResultScreen(const char* hostScene) : hostScene(hostScene) {}
  void OnStart() override;

  // Applies the result to the model before anything shows. RecModel still holds the battle.
  virtual void Apply() = 0;
  virtual Routine Present() = 0;
  virtual void OnSkip() {}
  virtual void Leave();

  Routine Pause(float seconds);  // Ends at once after a skip.
  Routine ShowCrew();
  bool IsSkipped() const { return isSkipped; }

  ResultItem result;

 private:
  Routine Play();
  void Skip();
  void OnCloseClicked();

  const char* hostScene;  // The screen of the battle, which is taken off the stack.
  bool isFinishShow = false, lockClose = false, isSkipped = false;
  Bound<Picture> background{"background"};
  Bound<Label> nameTeam{"nameTeam"};
  Bound<Grid> heroGrid{"heroGrid"};
  Bound<Object> skipBtn{"skipBtn"};
};
