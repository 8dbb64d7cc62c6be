// The leagues that the server has announced: who meets whom, when, and who has won.

#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/league/LeagueService.h"
#include "features/league/LeagueWidgets.h"
#include "ui/effects/Motion.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"
#include "ui/widgets/Countdown.h"

namespace {

// The cast drops any fraction of a second before the date is formed.
std::string DayOf(double seconds) {
  return ServerTime::dateTimeFromUnixTime(static_cast<int64_t>(seconds)).Format("dd/MM/yyyy");
}

// One row of the list, drawn for one league. Layout can be called again with another league, so
// ShowState sets each widget for both outcomes and nothing is left over from the league before.
class CellSV : public Component {
 public:
  void Bind(Binder& b) override {
    b.Click("OnDetailBtnTapped", &CellSV::OnDetailBtnTapped).Click("OnShowListGifts", &CellSV::OnShowListGifts);
    b.Click("OnShowTimeLeague", &CellSV::OnShowTimeLeague);
  }

  void Layout(const LeagueService::League& league) {
    // The league is kept first, because ShowState and the button handlers read it from here.
    leagueMatchObject = league;
    const CombatServerObject& event = league->combatServerObject;
    titleLb->SetText(event.title);
    labelTime->SetText(DayOf(event.startDate) + " - " + DayOf(event.endDate));
    // The flags get the two servers in opposite order, so the same widget serves either side.
    flag1->Show(event.s1, event.s2, event.serverWin);
    flag2->Show(event.s2, event.s1, event.serverWin);
    ShowState();
  }

 private:
  // Works out the state from the event each time it is called, so it can be run again whenever a
  // moment has passed.
  void ShowState() {
    const CombatServerObject& event = leagueMatchObject->combatServerObject;
    // Both are false while the league is still to come, and they can't both be true.
    const bool isOver = event.isLeagueFinish(), isLive = event.HasBegun() && !isOver;
    ground->SetSprite(isLive ? "league_card_live" : "league_card");
    live->SetActive(isLive);
    endedLb->SetActive(isOver);
    detailBtn->SetStyle(isOver ? "blue" : isLive ? "red" : "green");
    detailBtn->SetText(Text(isOver ? "league_replay" : isLive ? "league_enter" : "league_bet"));
    SetShining(detailBtn->GetObject(), isLive);
    // While the league is live, the countdown runs unseen, to its end.
    timeLb->GetObject().alpha = isLive || isOver ? 0 : 1;
    // The countdown leads a row from state to state. A league to come counts to timeBeginMatch;
    // when that runs out, ShowState finds it live and counts to EndTime instead.
    timeLb->Until(isLive ? event.EndTime() : event.timeBeginMatch, [this] {
      ShowState();
      // No callback is given: a new list reaches the rows through the scene's watch on the
      // service.
      if (LeagueService::Instance().NeedsReading()) LeagueService::Instance().GetListLeageSVS();
    });
  }

  // Hands over the shared league itself, so the next screen works on the same object as this row.
  void OnDetailBtnTapped() { ScreenManager::Instance()->AddScreen("ListSvSBetScene", leagueMatchObject); }
  void OnShowListGifts() {
    ScreenManager::Instance()->PopUp("SvSListGiftsScene", leagueMatchObject->combatServerObject);
  }
  void OnShowTimeLeague(Widget& button) {
    const CombatServerObject& event = leagueMatchObject->combatServerObject;
    const SimpleTextTooltipData about{
        .name = event.title, .desc = event.desc, .texture = Texture::Load(Files::Asset("resources/league_cup.png"))};
    GiftItemDetailTooltip::DefaultTooltip(button.GetObject()).Show(about, button.GetObject());
  }

  LeagueService::League leagueMatchObject;
  Bound<Image> ground{"ground"};
  Bound<Label> titleLb{"titleLb"}, labelTime{"labelTime"};
  Bound<ServerFlag> flag1{"flag1"}, flag2{"flag2"};
  Bound<Object> live{"live"}, endedLb{"endedLb"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<Button> detailBtn{"detailBtn"};
};

class ListSVScene : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    // The watch is set before GetData, so that a change brought by the reading isn't missed.
    Watch(*this, LeagueService::Instance().changed, [this] { Layout(); });
    GetData();
  }

 private:
  // Draws at once from the cache if it is still good. Otherwise the callback deals only with
  // failure, and drawing after a success is left to the watch. A retry runs the whole check again.
  void GetData() {
    LeagueService& store = LeagueService::Instance();
    if (!store.NeedsReading()) return Layout();
    store.GetListLeageSVS(IfAlive(this, [this](bool isRead) {
      if (!isRead) RetryOrLeave(*this, [this] { GetData(); });
    }));
  }

  void Layout() {
    const auto& listSV = LeagueService::Instance().cacheListLeagueMatchObject;
    emptyLb->SetActive(listSV.empty());
    wrapper->Fill(listSV, [](CellSV& row, const LeagueService::League& league) { row.Layout(league); });
    LeagueService::Instance().NoteSeen();
  }

  Bound<RecycleList> wrapper{"wrapper"};
  Bound<Object> emptyLb{"emptyLb"};
};

}  // namespace

REGISTER_LAYOUT(CellSV);
REGISTER_LAYOUT(ListSVScene);
