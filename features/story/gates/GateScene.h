#pragma once
// The list of the gates of a point or an activity. The commander of the newest gate stands above it. Opens with a
// GateSceneData.

#include "engine/scene/Bound.h"
#include "features/story/gates/GateHost.h"

class Image;
class Picture;
class RecycleList;
class RewardRow;
class Sheet;
class UIHeroSlot;

class GateScene : public GateHost {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void LoadData() override;
  void ShowOpponent(const GateItem& gate);
  void Arrange();
  int ShowGatesAhead(int rows);  // Shows up to `rows` locked gates, and returns how many.
  void ShowSupport();

  void OnSupportBtnClicked();
  void OnClearGateItemClicked(const Gate& gate);
  void SweepFloor(const Gate& gate);
  void OnClearAllActivity();
  void OnTamBaoBtnClicked();

  Bound<Sheet> sheet{"sheet"};
  Bound<Picture> ground{"ground"};
  Bound<RecycleList> grid{"grid"};
  Bound<Object> ahead{"ahead"}, opponent{"opponent"}, prize{"prize"}, supportBtn{"SupportBtn"};
  Bound<Object> towerBtns{"towerBtns"};
  Bound<UIHeroSlot> commander{"commander"};
  Bound<RewardRow> drops{"drops"};
  Bound<Label> supportLb{"supportLb"}, progressLb{"progressLb"};
  Bound<Image> supportMark{"supportMark"};
};
