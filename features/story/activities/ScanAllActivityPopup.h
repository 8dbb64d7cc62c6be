#pragma once
// Sweeps many floors of the tower at once. Opens with the tower's GateList.

#include <vector>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/story/GateItem.h"

class ClearActivityItem;
class Label;
class MyScrollViewControl;
class PageDots;

class ScanAllActivityPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void AddToList(const std::shared_ptr<GateItem>& gate);
  void CheckBoxAll();
  void ShowTicks();
  void UpdatePlays();
  void ShowPage();
  void OnClearAll();

  GateList items;     // The floors that are won, the highest first.
  GateList listScan;  // The ticked floors, in the order of ticking.
  bool isCheckBoxAll = false;
  std::vector<Ref<ClearActivityItem>> rows;
  Bound<MyScrollViewControl> pages{"pages"};
  Bound<PageDots> gridPage{"gridPage"};
  Bound<Label> levelLb{"levelLb"}, forceLb{"forceLb"}, checkBox{"checkBox"};
  Bound<Object> tickBox{"tickBox"}, emptyLb{"emptyLb"};
};
