/*
 * Shows the story's maps one at a time and lets the player turn between them. OnSet loads the
 * story, OpenMap fetches a map's picture, LoadMap builds the chart from it, and LoadData fills
 * chart, texts and buttons, as it also does after each change in the feed. The index of the
 * present map lives in StoryService and changes as soon as loading starts, so isLoadingMap holds
 * back turns and updates until the chart has caught up. When the screen regains focus, the number
 * of finished maps is compared with the last one to celebrate progress.
 */
#include "features/story/map/StoryScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/drawing/Puppet.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/story/Sheet.h"
#include "features/story/StoryService.h"
#include "features/story/gates/GateSceneData.h"
#include "features/story/map/MapItem.h"
#include "features/tutorial/TutoManager.h"
#include "resources/AssetBundleManager.h"
#include "resources/Popups.h"
#include "resources/ResourceFiles.h"
#include "resources/ShortCut.h"
#include "ui/rewards/Moment.h"
#include "ui/scroll/PageDots.h"
#include "ui/widgets/SwipeManager.h"

REGISTER_LAYOUT(StoryScene);

namespace {

constexpr float kTurnWay = 180, kTurnSeconds = 0.3f;

const StoryMapItem& MapAt(int index) { return *StoryService::Instance().map.maps[static_cast<size_t>(index)]; }
int MapCount() { return static_cast<int>(StoryService::Instance().map.maps.size()); }

// The count is also the index of the first unfinished map: with maps 0 to 2 finished it is 3. Once
// the last map is finished it equals MapCount() and is no longer a valid index.
int FinishedMaps() {
  const int open = StoryService::Instance().map.LastOpenMapIndex();
  return MapAt(open).finished ? open + 1 : open;
}

bool HasGiftsBefore(int mapIndex) {
  // The map at mapIndex itself is left out, since its gifts can be seen on the chart.
  for (int i = 0; i < mapIndex; ++i) {
    if (std::ranges::any_of(MapAt(i).points, &StoryPointItem::HasGiftToClaim)) return true;
  }
  return false;
}

}  // namespace

void StoryScene::Bind(Binder& b) {
  b.Click("PrevMap", &StoryScene::PrevMap).Click("NextMap", &StoryScene::NextMap);
  swipeManager->OnSwipeDetected.Add(this, [this](Swipe way) {
    if (way == Swipe::Left) NextMap();
    if (way == Swipe::Right) PrevMap();
  });
  mainPanel->resized.Add(this, [this] {
    if (currentMapUI) currentMapUI->Arrange(*mainPanel);
  });
}

void StoryScene::OnSet(const ScreenData&) {
  GateFeed& feed = StoryService::Instance().feed;
  // Updates may arrive before any chart exists; LoadData then returns at once.
  feed.Follow(*this, [this] { LoadData(); });
  feed.Load(IfAlive(this, [this](bool isLoaded) { UpdateCallback(isLoaded); }));
}

void StoryScene::UpdateCallback(bool isLoaded) {
  if (!isLoaded) {
    return ShowAlertPopup(Text("ui_thong_bao"), Text("msg_ko_tai_duoc_du_lieu_thu_lai"),
                          IfAlive(this, [this] { OnCloseBtnTapped(); }));
  }
  // Taken before the map opens, so that progress made earlier isn't celebrated. Leaving -1 behind
  // is also what lets OnFocus start working.
  finishedMaps = FinishedMaps();
  OpenMap(StoryService::Instance().currentMapIndex);
}

void StoryScene::OnFocus(bool isFocus) {
  if (!isFocus || finishedMaps < 0) return;
  MoveLastOpenMap();
  // If a new map has just begun to load, this does nothing, and LoadMap fills the chart later.
  LoadData();
}

// After the battle that has finished a map.
void StoryScene::MoveLastOpenMap() {
  const int index = FinishedMaps();
  // The new count is stored even when nothing is celebrated, so each advance is announced once.
  if (std::exchange(finishedMaps, index) == index) return;
  if (index == MapCount()) {
    return Celebrate(
        {.title = Text("story_end"), .big = fmt::format("{0}/{0}", index), .text = Text("story_end_text")});
  }
  // With 3 maps finished, index 3 is opened and announced as map 4.
  OpenMap(index);
  Celebrate({.title = Text("story_new_map"), .big = std::to_string(index + 1), .text = MapAt(index).name});
}

bool StoryScene::CanTurn(int way) const {
  const int index = StoryService::Instance().currentMapIndex;
  // Only the way ahead depends on progress: the present map must be finished and another must
  // follow.
  return way < 0 ? index > 0 : index + 1 < MapCount() && MapAt(index).finished;
}

void StoryScene::Turn(int way) {
  if (!currentMapUI || isLoadingMap || !CanTurn(way)) return;
  Audio::Play("swipe");
  OpenMap(StoryService::Instance().currentMapIndex + way);
}

void StoryScene::OpenMap(int index) {
  // `way` is the distance from the map before, and its sign picks the side of the slide. It is 0
  // when the same index is opened again, as on entering the screen.
  const int way = index - std::exchange(StoryService::Instance().currentMapIndex, index);
  // The old chart is still on screen while the index already names the new map. Without this flag
  // LoadData would write the new map's points into the old chart.
  isLoadingMap = true;
  AssetBundleManager::Instance().LoadGameObjectByLoader(
      {.filelPath = ResourceFiles::Path(fmt::format("m/map{}", index + 1)),
       .callback = IfAlive(this, [this, way](GOLoaderItem::Model view) { LoadMap(std::move(view), way); }),
       .fillsScreen = true});
}

// The new chart slides in over the one before, from the side of `way`.
void StoryScene::LoadMap(std::shared_ptr<const PuppetModel> view, int way) {
  // Cleared before anything else, because LoadData at the end would otherwise return without
  // filling the chart.
  isLoadingMap = false;
  if (!view) return CloseWithAlert(SceneName(), Text("msg_ko_tim_thay_ban_do"));
  Object& chart = Layout::Create("MapItem", mainPanel->GetObject());
  if (currentMapUI) {
    chart.alpha = 0;
    chart.position.x = way < 0 ? -kTurnWay : kTurnWay;
    MoveXTo(chart, 0, kTurnSeconds);
    FadeTo(chart, 1, kTurnSeconds);
    // The old chart stays beneath until the new one has faded in. It is held by a Ref and checked,
    // as it may be gone by then.
    After(kTurnSeconds, [before = Ref(&currentMapUI->GetObject())] {
      if (before) before->Destroy();
    });
  }
  currentMapUI = chart.Get<MapItem>();
  // Both callbacks must be set before SetPicture, which copies them into the points.
  currentMapUI->pointClicked = [](StoryPointItem& point) {
    OpenFeature("GateScene", GateSceneData{point.name, point.items});
  };
  currentMapUI->giftClicked = [](StoryPointItem& point) {
    ScreenManager::Instance()->PopUp("StoryGiftPopup", Ref(&point));
  };
  currentMapUI->SetPicture(std::move(view));
  // Has to come before LoadData, whose Show places the ship and the marker on the course laid out
  // here.
  currentMapUI->Arrange(*mainPanel);
  LoadData();
}

void StoryScene::LoadData() {
  if (!currentMapUI || isLoadingMap) return;
  const int index = StoryService::Instance().currentMapIndex;
  const StoryMapItem& map = MapAt(index);
  currentMapUI->Show(map);
  mapNameLb->SetText(map.name);

  // Sums over the whole map: points with 9/12 and 3/9 stars give "12/21".
  int stars = 0, most = 0;
  for (const auto& point : map.points) {
    stars += point->GetCurrentStar();
    most += point->GetTotalStar();
  }
  starsLb->SetText(fmt::format("{}/{}", stars, most));
  pager->SetActive(true);
  mapDots->Show(MapCount(), index);
  prevBtn->SetInteractable(CanTurn(-1));
  // Worked out anew on each update, so the button wakes up as soon as the present map is finished.
  nextBtn->SetInteractable(CanTurn(1));
  earlierGifts->SetActive(HasGiftsBefore(index));
  TutoManager::Instance().OnUpdateAction(SceneName());
}
