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

class PirateScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;
  void OnFocus(bool isFocus) override;

 private:
  PirateService::Done Loaded();
  void ReLoadData();

  bool hasTargets = false, isLeaving = false;
  Bound<Label> numbTurn{"numbTurn"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<Button> refreshBtn{"refreshBtn"};
  Bound<RecycleList> wrap{"wrap"};
};
REGISTER_LAYOUT(PirateScene);

void PirateScene::Bind(Binder& b) {
  b.Handle("OnRefreshBtn", [this](Widget&) {
    wrap->Reset();
    hasTargets = false;
    PirateService::Instance().RefreshData(Loaded());
  });
  b.Handle("OnTopBtn", [](Widget&) { OpenFeature("TopPirateScene"); });
  b.Handle("QuyTac", [](Widget&) { OpenFeature("QuyTacScene", Text("pirate_rules")); });
}

void PirateScene::OnSet(const ScreenData&) {
  PirateService& service = PirateService::Instance();
  Watch(*this, service.changed, [this] { ReLoadData(); });
  if (!service.needReload) ReLoadData();
}

void PirateScene::OnFocus(bool isFocus) {
  PirateService& service = PirateService::Instance();
  if (isFocus && !isLeaving && service.needReload) service.UpdateData(Loaded());
}

PirateService::Done PirateScene::Loaded() {
  return IfAlive(this, [this](bool isRead) {
    if (isRead) return ReLoadData();
    if (hasTargets) return;  // They stay, and the next return to this screen asks again.
    isLeaving = true;
    CloseWithAlert(SceneName(), Text("msg_khong_tai_duoc_danh_sach_moi_ban_thu_lai"));
  });
}

void PirateScene::ReLoadData() {
  hasTargets = true;
  const PirateModel& model = PirateService::Instance().pirate;
  numbTurn->SetText(Grouped(model.stealing_turn));
  timeLb->Until(static_cast<double>(model.refresh_time) / 1000, [this] { refreshBtn->SetInteractable(true); });
  refreshBtn->SetInteractable(!timeLb->IsRunning());
  wrap->Fill(model.listUser, [](PirateItem& row, const PirateUser& target) { row.SetData(target); });
  TutoManager::Instance().OnUpdateAction(SceneName());
}

}  // namespace
