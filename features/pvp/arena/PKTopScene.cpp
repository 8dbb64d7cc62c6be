// The best twenty of the arena, in person, along a carpet.

#include "combat/screens/before/CombatPKInfoScene.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/ScrollView.h"
#include "features/pvp/arena/ArenaService.h"
#include "ui/rivals/PKRankInfo.h"

namespace {

constexpr size_t kCells = 20;
constexpr float kCellScale = 0.78f, kRoomBelow = 130;

// Measured from the top of the carpet. The arrangement of the first five repeats.
Vec2 PlaceOf(size_t index) {
  // For index 7, 7 % 5 = 2 picks {195, -485} and 7 / 5 = 1 moves it down by 595, which gives {195,
  // -1080}. Within the five, y falls from each place to the next, so the last cell is the lowest.
  constexpr Vec2 kFive[] = {{0, -300}, {-175, -475}, {195, -485}, {-155, -710}, {155, -720}};
  constexpr float kRepeat = 595;
  return kFive[index % 5] - Vec2{0, kRepeat * static_cast<float>(index / 5)};
}

class PKTopScene : public ScreenController {
 public:
  void OnFocus(bool isFocus) override;

 private:
  void ShowData();
  PKRankInfo& NewCell();

  Bound<ScrollView> scrollView{"scrollView"};
  Bound<Object> grid{"grid"}, emptyLb{"emptyLb"}, glory{"glory"};
};
REGISTER_LAYOUT(PKTopScene);

// The list is read again at each gain of focus, so also on the return from an opponent's screen. A
// refusal then closes the scene, even if cells are already shown.
void PKTopScene::OnFocus(bool isFocus) {
  if (!isFocus) return;
  ArenaService::Instance().UpdateTop(IfAlive(this, [this](bool isRead) {
    if (isRead) return ShowData();
    // The notice waits for the closing callback, so that it does not belong to the scene that is
    // going away.
    ScreenManager::Instance()->CloseScene(SceneName(), true,
                                          [] { ShowNoticePopup(Text("msg_ko_lay_duoc_bang_xep_hang")); });
  }));
}

PKRankInfo& PKTopScene::NewCell() {
  // The index must be taken before Create adds the new child. It decides name, place and depth, so
  // cells have to be made in order.
  const size_t index = grid->Children().size();
  Object& object = Layout::Create("PKRankInfo", *grid);
  object.name = fmt::format("cell{}", index);
  object.position = PlaceOf(index);
  object.depth = -static_cast<int>(index);  // a tall hat must not hide the name above it
  // The best player keeps the full size.
  if (index > 0) object.scale = {kCellScale, kCellScale};
  PKRankInfo& cell = *object.Get<PKRankInfo>();
  // The cell owns this closure, so the reference lives as long as it is needed. The item is read
  // at the tap, so a reused cell opens the player it shows now.
  cell.pressed = [&cell] {
    if (cell.item.IsOwn()) return;
    ScreenManager::Instance()->AddScreen("CombatPKInfoScene", CombatPKInfoObject{.pkRankItemEnemy = cell.item});
  };
  return cell;
}

void PKTopScene::ShowData() {
  const std::vector<PKRankItem>& rankList = ArenaService::Instance().rankList;
  // Surplus cells are removed first, then the rest are reused. With 18 cells and 20 players, cells
  // 0 to 17 get new data and 18 and 19 are created.
  const size_t count = std::min(kCells, rankList.size());
  while (grid->Children().size() > count) grid->Children().back()->Destroy();
  for (size_t i = 0; i < count; ++i) {
    (i < grid->Children().size() ? *grid->Children()[i]->Get<PKRankInfo>() : NewCell()).SetData(rankList[i]);
  }
  emptyLb->SetActive(count == 0);
  glory->SetActive(count > 0);
  // Twenty cells end at index 19, where y is -720 - 3 * 595 = -2505, so the length is 130 + 2505 =
  // 2635. An empty list is split off because count - 1 would wrap around.
  scrollView->SetContentLength(count == 0 ? 0 : kRoomBelow - PlaceOf(count - 1).y);
}

}  // namespace
