// The arena of the player's own server: whom to challenge, and the fame that the rank earns.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/events/shop/KyCuocDoiThuongScene.h"
#include "features/pvp/ArenaFloor.h"
#include "features/pvp/arena/ArenaService.h"
#include "features/tutorial/TutoManager.h"
#include "resources/ShortCut.h"
#include "ui/offers/Points.h"

namespace {

// What is on screen comes from ArenaService: UpdateData asks for a reading, and ShowData copies
// the service's fields to the widgets. ShowData also runs when a background reading arrives, so it
// must not depend on who asked.
class PKScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

 private:
  void UpdateData();
  void ShowData();
  void OnExchangeClicked();

  Bound<ArenaFloor> floor{"floor"};
  Bound<PointsChip> famePointLb{"famePointLb"};
  Bound<Label> famePointHoursLb{"famePointHoursLb"}, rankLb{"myRankLb"};
  Bound<Object> retryBtn{"retryBtn"};
};
REGISTER_LAYOUT(PKScene);

void PKScene::Bind(Binder& b) {
  b.Click("UpdateData", &PKScene::UpdateData).Click("OnExchangeClicked", &PKScene::OnExchangeClicked);
  b.Handle("OnTopButtonClicked", [](Widget&) { OpenFeature("PKTopScene"); });
  b.Handle("QuyTac", [](Widget&) { OpenFeature("QuyTacScene", Text("arena_rules")); });
  floor->fought = [this] { UpdateData(); };  // The player waits, or might fight for a rank that has been passed.
}

void PKScene::OnSet(const ScreenData&) {
  // The slots stay hidden until there is a ladder to fill them.
  floor->HideAllSlot();
  // Background readings do not pass through the callback in UpdateData. Without this watch the
  // fame earned at a full hour would not appear while the scene is open.
  Watch(*this, ArenaService::Instance().changed, [this] { ShowData(); });
  UpdateData();
}

void PKScene::UpdateData() {
  ArenaService::Instance().UpdateData(IfAlive(this, [this](bool isRead) {
    // After a failed reading the widgets keep what they show and another reading is asked for in
    // the background. If it arrives, changed leads to ShowData, which also takes the retry button
    // away.
    isRead ? ShowData() : ArenaService::Instance().readAgain();
    // Opponents already on show are enough to go on with, so even a failed reading then passes
    // without an alert.
    if (floor->HasOpponents()) return;
    retryBtn->SetActive(true);
    ShowAlertPopup("", Text(isRead ? "msg_chua_co_doi_thu" : "msg_ko_lay_duoc_danh_sach_thu_lai"));
  }));
}

void PKScene::ShowData() {
  const ArenaService& arena = ArenaService::Instance();
  famePointLb->Show(arena.fame_point);
  famePointHoursLb->SetText("+" + Grouped(arena.fame_point_by_hours));
  rankLb->SetText(Grouped(arena.myrank));
  floor->Show(
      arena.pkRankList,
      {.myrank = arena.myrank, .fame_point = arena.fame_point, .fame_point_by_hours = arena.fame_point_by_hours});
  // The floor must be filled first, as HasOpponents answers for what it shows. A ladder that holds
  // nobody but the player leaves the retry button visible.
  retryBtn->SetActive(!floor->HasOpponents());
  TutoManager::Instance().OnUpdateAction(SceneName());
}

void PKScene::OnExchangeClicked() {
  // The scene may be gone when the exchange closes, hence the Ref and the test before self is
  // used.
  const auto closed = [self = Ref(this)](ScreenController& exchange) {
    if (!self) return;
    // The exchange counts the points down itself, starting from those in purse. Its remainder is
    // copied to the service and the chip without asking the server: entering with 100 and spending
    // 20 leaves 80 in both.
    const int fame = dynamic_cast<KyCuocDoiThuongScene&>(exchange).currentPoint;
    ArenaService::Instance().fame_point = fame;
    self->famePointLb->Show(fame);
  };
  const JsonNode purse = {{"point", ArenaService::Instance().fame_point},
                          {"type_condition", KyCuocDoiThuongScene::kFame}};
  ScreenManager::Instance()->AddScreen("KyCuocDoiThuongScene", purse, {}, closed);
}

}  // namespace
