#pragma once
// Lists today's missions below a bar of points, with the chests that those points open.

#include "core/ScreenController.h"

class Label;
class ProgressBar;
class RecycleList;

class MissionScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 private:
  void Reload();
  void ShowScore();
  void ShowChests();
  void ShowMissions();

  Ref<RecycleList> wrapper;
  Ref<ProgressBar> progressBar;
  Ref<Label> scoreLb, hintLb;
  Ref<Object> gridBox;
};
