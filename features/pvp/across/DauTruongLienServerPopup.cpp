// The gate of the arena across servers: its rules and schedule, and the way to register or to fight.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/scroll/ScrollingText.h"

namespace {

DauTruongLienServerManager& Season() { return DauTruongLienServerManager::Instance(); }

// Takes Unix time in milliseconds, the unit of the season's times.
std::string Written(int64_t ms) {
  return ServerTime::TimeStringFromDateTime(ServerTime::dateTimeFromUnixTimeMilliseconds(ms));
}

class DauTruongLienServerPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

 private:
  void ShowSeason();
  void BaoDanhClick();
  void XepHang() { LeaveFor("XepHangDauTruong"); }
  void ShowTooltips();
  void CloseTooltips() { ShowSchedule(false); }
  void ShowSchedule(bool isShown);  // The schedule takes the place of the rules.
  void LeaveFor(const std::string& scene);

  Bound<ScrollingText> quyTacLabel{"quyTacLabel"};
  Bound<Button> baoDanhBtn{"baoDanhBtn"};
  Bound<Object> toolTip{"toolTip"};
  Bound<Label> description{"description"};
};
REGISTER_LAYOUT(DauTruongLienServerPopup);

void DauTruongLienServerPopup::Bind(Binder& b) {
  using Self = DauTruongLienServerPopup;
  b.Click("BaoDanhClick", &Self::BaoDanhClick).Click("XepHang", &Self::XepHang);
  b.Click("ShowTooltips", &Self::ShowTooltips).Click("CloseTooltips", &Self::CloseTooltips);
}

void DauTruongLienServerPopup::OnSet(const ScreenData&) {
  // The popup starts with the rules visible and the schedule hidden, whatever the layout holds.
  CloseTooltips();
  ShowSeason();
  // The phase can change while the gate is open, for example when the season ends, so the button
  // is drawn again with each change.
  Watch(*this, Season().changed, [this] { ShowSeason(); });
}

void DauTruongLienServerPopup::ShowSeason() {
  using enum DauTruongLienServerManager::Phase;
  quyTacLabel->SetText(Season().condition);
  const bool isOver = Season().GetPhase() == Over;
  baoDanhBtn->SetStyle(isOver ? "grey" : "green");
  SetShining(baoDanhBtn->GetObject(), !isOver);
  // The end of the season goes before the rank: a player with rank 31 reads that it is over, not
  // that he can fight. While it isn't over, a rank below 1 means that he hasn't registered. The
  // phases NoSeason and Soon have no words of their own here, and BaoDanhClick explains them after
  // a press.
  baoDanhBtn->SetText(Text(isOver ? "ui_da_ket_thuc" : Season().myrank < 1 ? "ui_bao_danh" : "ui_chien_dau"));
}

// The phase is read again at the press instead of being taken from the button's words, which cover
// several phases. Each case returns, so a new phase needs a case of its own here.
void DauTruongLienServerPopup::BaoDanhClick() {
  using enum DauTruongLienServerManager::Phase;
  switch (Season().GetPhase()) {
    case NoSeason:
      return ShowNoticePopup(Text("msg_su_kien_chua_dien_ra"));
    case Over:
      return ShowNoticePopup(Text("msg_su_kien_ket_thuc"));
    case Soon:
      return ShowNoticePopup(Text("msg_chua_den_time_bao_danh"));
    case Unregistered:
      // This popup opens while the gate stays, whereas the case below closes the gate through
      // LeaveFor.
      return OpenFeature("BaoDanhPopup");
    case Registered:
      return LeaveFor("DauTruongLienServer");
  }
}

void DauTruongLienServerPopup::LeaveFor(const std::string& scene) {
  ScreenManager::Instance()->CloseAllPopUp();
  OpenFeature(scene);
}

void DauTruongLienServerPopup::ShowTooltips() {
  const DauTruongLienServerManager& season = Season();
  // The same button opens and closes the schedule, so a second press ends here.
  if (toolTip->IsActive()) return CloseTooltips();
  // Without a season there are no times to write, so the rules stay and a notice tells why.
  if (!season.dauTruongAvailable) return ShowNoticePopup(Text("msg_chua_co_lich_giai_dau"));
  // The text takes its seven values by position: start, registration from and until, end, rewards,
  // then the points for a win and for a loss. A change of order here must be matched in the text.
  description->SetText(Text("msg_des_dau_truong_lienServer", Written(season.startTime),
                            Written(season.registerStartTime), Written(season.registerEndTime), Written(season.endTime),
                            Written(season.rewardTime), season.winPoint, season.losePoint));
  ShowSchedule(true);
}

void DauTruongLienServerPopup::ShowSchedule(bool isShown) {
  toolTip->SetActive(isShown);
  quyTacLabel->GetObject().SetActive(!isShown);
}

}  // namespace
