#pragma once
// Lists today's missions below a bar of points, with the chests that those points open.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class ProgressBar;
class RecycleList;

class MissionScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 private:
  void Reload();
  void ShowScore();
  void ShowChests();
  void ShowMissions();

  Bound<RecycleList> wrapper{"wrapper"};
  Bound<ProgressBar> progressBar{"progressBar"};
  Bound<Label> scoreLb{"scoreLb"}, hintLb{"hintLb"};
  Bound<Object> gridBox{"gridBox"};
};
