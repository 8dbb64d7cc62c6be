#pragma once
// The story, one map at a time. The player may look back at any map, and ahead only past those that are finished.

#include <memory>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Label;
class MapItem;
class PageDots;
class PuppetModel;
class Sheet;
class SwipeManager;

class StoryScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

  void PrevMap() { Turn(-1); }
  void NextMap() { Turn(1); }

 private:
  void UpdateCallback(bool isLoaded);
  void MoveLastOpenMap();
  bool CanTurn(int way) const;
  void Turn(int way);
  void OpenMap(int index);
  void LoadMap(std::shared_ptr<const PuppetModel> view, int way);
  void LoadData();

  Bound<Sheet> mainPanel{"mainPanel"};
  Ref<MapItem> currentMapUI;
  Bound<Label> mapNameLb{"mapNameLb"}, starsLb{"starsLb"};
  Bound<Button> prevBtn{"prevBtn"}, nextBtn{"nextBtn"};
  Bound<Object> earlierGifts{"earlierGifts"}, pager{"pager"};
  Bound<PageDots> mapDots{"mapDots"};
  Bound<SwipeManager> swipeManager{"swipeManager"};
  int finishedMaps = -1;  // How many maps were finished when the player last looked; -1 until the story is loaded.
  bool isLoadingMap = false;
};
