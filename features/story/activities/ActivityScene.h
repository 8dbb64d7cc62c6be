#pragma once
// The list of all activities. One that can't be entered now says on which days or at which level it opens.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class RecycleList;

class ActivityScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 private:
  void UpdateActivityCallback(bool isLoaded);
  void ShowActivities();

  Bound<RecycleList> gridList{"gridList"};
};
