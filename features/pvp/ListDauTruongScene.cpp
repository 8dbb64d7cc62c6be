// The choice between the arena of the player's own server and the one across servers.

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/tutorial/TutoManager.h"
#include "model/player/BaseUser.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "ui/DHelper.h"

namespace {

bool IsAcrossOffered() { return BaseConfig::Instance().configFeatureGame.arena != 0; }

std::string SeasonNews() {
  using enum DauTruongLienServerManager::Phase;
  const auto& season = DauTruongLienServerManager::Instance();
  switch (season.GetPhase()) {
    case NoSeason:
      return Text("season_none");
    case Over:
      return Text("ui_da_ket_thuc");
    case Soon:
      return Text("season_soon");
    case Unregistered:
      return Text(ServerTime::NowMs() < season.registerEndTime ? "season_open" : "season_running");
    case Registered:
      break;
  }
  return fmt::format("{} {}", Text("ui_hang"), season.myrank);
}

// The base of three screens that let the player choose. It has a card for each arena.
class ArenaChooser : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Click("DauTruongHaiTac", &ArenaChooser::DauTruongHaiTac).Click("LienServer", &ArenaChooser::LienServer);
  }
  void OnFocus(bool) override {
    ShowFights();
    // Before the first reading it isn't known whether there is a season.
    if (DauTruongLienServerManager::Instance().dauTruongAvailable) ShowSeasonNews();
  }

 protected:
  void OnStart() override {
    ScreenController::OnStart();
    NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) { ShowFights(); });
    Watch(*this, DauTruongLienServerManager::Instance().changed, [this] { ShowSeasonNews(); });
  }
  void ShowFights() { fightsLb->SetText(Text("ui_con_luot", BaseUser::Instance().arena_count)); }

  void DauTruongHaiTac() { OpenFeature("PKScene"); }
  virtual void LienServer() { OpenFeature("DauTruongLienServer"); }
  void LeaveOutWhatIsOff() {
    if (IsAcrossOffered()) return;
    lienServerButton->GetObject().SetActive(false);
    arenaButton->position = {};
  }

  void ShowSeasonNews() {
    seasonPill->SetActive(true);
    seasonLb->SetText(SeasonNews());
  }

  Bound<Object> arenaButton{"arenaButton"}, seasonPill{"seasonPill"};
  Bound<Button> lienServerButton{"lienServerButton"};
  Bound<Label> fightsLb{"fightsLb"}, seasonLb{"seasonLb"};
};

class ListDauTruongScene : public ArenaChooser {
 public:
  void OnSet(const ScreenData&) override { LeaveOutWhatIsOff(); }

  // The season is read whenever the player comes back here. Only the alert about a failed reading is an exception: if
  // closing it asked again, the player might never get rid of it.
  void OnFocus(bool isFocus) override {
    ArenaChooser::OnFocus(isFocus);
    if (!isFocus) return;
    if (TutoManager::Instance().LeadsTo("PKScene") && !std::exchange(hasLedOn, true)) return DauTruongHaiTac();
    if (!std::exchange(needReload, true)) return;
    DauTruongLienServerManager::Instance().UpdateData(0, IfAlive(this, [this](bool isRead) { ShowSeason(isRead); }));
  }

 private:
  void LienServer() override { OpenFeature("DauTruongLienServerPopup"); }

  void ShowSeason(bool isRead) {
    DExtensionMethods::SetEnable(*lienServerButton, isRead);
    ShowSeasonNews();
    needReload = isRead;
    if (!isRead) ShowAlertPopup("", Text("msg_ko_the_lay_thong_tin_dau_truong"));
  }

  bool needReload = true, hasLedOn = false;
};
REGISTER_LAYOUT(ListDauTruongScene);

// These two don't read the season, and only the gallery opens them.
class DauTruongScene : public ArenaChooser {
  void OnSet(const ScreenData&) override { LeaveOutWhatIsOff(); }
};
REGISTER_LAYOUT(DauTruongScene);

class DauTruongPKScene : public ArenaChooser {};
REGISTER_LAYOUT(DauTruongPKScene);

}  // namespace
