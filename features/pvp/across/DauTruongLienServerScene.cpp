// The arena across servers, for a player who has registered. It shows the opponents, the turns that are left, and how
// long the player rests before the next fight.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/pvp/ArenaFloor.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/Popups.h"
#include "resources/ShortCut.h"
#include "ui/offers/Points.h"
#include "ui/widgets/Countdown.h"

namespace {

DauTruongLienServerManager& Season() { return DauTruongLienServerManager::Instance(); }
// The season keeps milliseconds and the countdowns take seconds. The cast comes before the
// division to keep the fraction: 1500 gives 1.5, not 1.
double Seconds(int64_t ms) { return static_cast<double>(ms) / 1000; }

class DauTruongLienServerScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;
  void OnFocus(bool isFocus) override;

 private:
  void UpdateData();
  void ShowData();
  void ShowStanding();
  void EndSeason();

  // Set by the first EndSeason and not reset. It also keeps UpdateData from adding an alert about
  // missing opponents to the one about the end.
  bool hasEnded = false;
  Bound<ArenaFloor> floor{"floor"};
  Bound<PointsChip> arenaPointLabel{"arenaPointLabel"};
  Bound<Label> rankLabel{"myRankLb"}, turnsLabel{"turnsLabel"};
  Bound<Countdown> timeUntilNextMatchLabel{"timeUntilNextMatchLabel"}, seasonLabel{"seasonLabel"};
};
REGISTER_LAYOUT(DauTruongLienServerScene);

void DauTruongLienServerScene::Bind(Binder& b) {
  b.Handle("OnGiftBtnClicked", [](Widget&) { OpenFeature("DauTruongGiftPopup"); });
  b.Handle("OnExchangeClicked", [](Widget&) {
    // The shop writes this number back into the manager, so it has to be the current one.
    OpenFeature("DoiThuongDauTruongLienServer", JsonNode{{"point", Season().arenaPoint}});
  });
  floor->fought = [this] { UpdateData(); };
  // ArenaFloor expects that a false answer has already been explained to the player, so the alert
  // belongs here.
  floor->mayFight = [] {
    const bool isResting = Season().IsResting();
    if (isResting) ShowAlertPopup("", Text("msg_xin_nghi_ngoi_chien_tiep"));
    return !isResting;
  };
}

void DauTruongLienServerScene::OnSet(const ScreenData&) {
  // The floor is emptied before the first reading, so HasOpponents in UpdateData tells whether a
  // reading has filled it.
  floor->HideAllSlot();
  Watch(*this, Season().changed, [this] { ShowData(); });
  UpdateData();
}

void DauTruongLienServerScene::OnFocus(bool isFocus) {
  // The points may have been spent in the shop meanwhile. The numbers are drawn from the manager,
  // without a request.
  if (isFocus) ShowStanding();
}

void DauTruongLienServerScene::UpdateData() {
  Season().UpdateData(0, IfAlive(this, [this](bool isRead) {
                        // A failed reading asks for another try. If opponents from an earlier
                        // reading still stand there, the screen keeps them and says nothing. With
                        // an empty floor, a failure closes the screen, while a good reading
                        // without opponents gives an alert and leaves it open.
                        isRead ? ShowData() : Season().readAgain();
                        if (hasEnded || floor->HasOpponents()) return;
                        if (isRead) ShowAlertPopup("", Text("msg_chua_co_doi_thu"));
                        else CloseWithAlert(SceneName(), Text("msg_ko_the_lay_thong_tin_dau_truong_thu_lai"));
                      }));
}

void DauTruongLienServerScene::ShowData() {
  const DauTruongLienServerManager& season = Season();
  // This covers more than Over: the server may have no season at all, or already the next one, for
  // which the player hasn't registered.
  if (season.GetPhase() != DauTruongLienServerManager::Phase::Registered) return EndSeason();
  ShowStanding();
  floor->Show(season.pkRankList, {.myrank = season.myrank, .isLienServer = true});
  // The end is noticed by the clock too, without waiting for a reading.
  seasonLabel->Until(Seconds(season.endTime), [this] { EndSeason(); });
}

// After a fight, the countdown and the reply may both find the season over.
void DauTruongLienServerScene::EndSeason() {
  if (!std::exchange(hasEnded, true)) CloseWithAlert(SceneName(), Text("msg_su_kien_ket_thuc"));
}

void DauTruongLienServerScene::ShowStanding() {
  const DauTruongLienServerManager& season = Season();
  arenaPointLabel->Show(season.arenaPoint);
  rankLabel->SetText(Grouped(season.myrank));
  turnsLabel->SetText(Text("ui_con_luot", season.freeTurns));
  timeUntilNextMatchLabel->Until(Seconds(season.nextMatchTime));
}

}  // namespace
