#pragma once
// Every widget of the theme in all its states: how we judge the look, and what the benches draw.

#include "core/ScreenController.h"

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

  Ref<Object> widgets, list, heroes, cells, items, kit;
  Ref<RecycleList> rows;
  Ref<Slider> slider;
  Ref<ProgressBar> bar;
};
