// The boats that can be robbed, the turns that are left, and the wait for other boats.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/pvp/robbery/PirateItem.h"
#include "features/pvp/robbery/PirateService.h"
#include "features/tutorial/TutoManager.h"
#include "resources/Popups.h"
#include "resources/ShortCut.h"
#include "ui/widgets/Countdown.h"

namespace {

// The scene keeps no targets of its own. ReLoadData draws what PirateService holds, whether it
// came from opening the scene, from the refresh button or from a background reading.
class PirateScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

 private:
  PirateService::Done Loaded();
  void ReLoadData();

  Bound<Label> numbTurn{"numbTurn"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<Button> refreshBtn{"refreshBtn"};
  Bound<RecycleList> wrap{"wrap"};
};
REGISTER_LAYOUT(PirateScene);

void PirateScene::Bind(Binder& b) {
  b.Handle("OnRefreshBtn", [this](Widget&) {
    wrap->Reset();
    PirateService::Instance().RefreshData(Loaded());
  });
  b.Handle("OnTopBtn", [](Widget&) { OpenFeature("TopPirateScene"); });
  b.Handle("QuyTac", [](Widget&) { OpenFeature("QuyTacScene", Text("pirate_rules")); });
}

void PirateScene::OnSet(const ScreenData&) {
  PirateService& service = PirateService::Instance();
  Watch(*this, service.changed, [this] { ReLoadData(); });
  // The targets read earlier are shown at once unless they are out of date. The service sets
  // needReload after a robbery or a refused refresh, and clears it when new targets are read.
  service.needReload ? service.UpdateData(Loaded()) : ReLoadData();
}

// Opening and refreshing share this ending. A failure closes the scene, so the player is not left
// before a list that may no longer hold.
PirateService::Done PirateScene::Loaded() {
  return IfAlive(this, [this](bool isRead) {
    if (isRead) ReLoadData();
    else CloseWithAlert(SceneName(), Text("msg_khong_tai_duoc_danh_sach_moi_ban_thu_lai"));
  });
}

void PirateScene::ReLoadData() {
  const PirateModel& model = PirateService::Instance().pirate;
  numbTurn->SetText(Grouped(model.stealing_turn));
  // The model counts in milliseconds and the countdown in seconds. Dividing as a double keeps the
  // fraction, so 1500 becomes 1.5 and the button does not open early.
  timeLb->Until(static_cast<double>(model.refresh_time) / 1000, [this] { refreshBtn->SetInteractable(true); });
  // This must follow Until, since IsRunning has to answer for the new end. If that moment has
  // passed already, the button is enabled right away.
  refreshBtn->SetInteractable(!timeLb->IsRunning());
  wrap->Fill(model.listUser, [](PirateItem& row, const PirateUser& target) { row.SetData(target); });
  TutoManager::Instance().OnUpdateAction(SceneName());
}

}  // namespace
