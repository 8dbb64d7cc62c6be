#pragma once
// Every widget of the theme in all its states: how we judge the look, and what the benches draw.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class RecycleList;
class ProgressBar;
class Slider;

class GalleryScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void ShowTab();
  void ShowHeroes();
  void MoveBar();
  void OpenPopup();

  Bound<Object> widgets{"widgets"}, list{"list"}, heroes{"heroes"}, cells{"cells"}, items{"items"}, kit{"kit"};
  Bound<RecycleList> rows{"rows"};
  Bound<Slider> slider{"slider"};
  Bound<ProgressBar> bar{"bar"};
};
