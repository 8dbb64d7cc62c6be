// Who has climbed the tower highest, and what each rank brings.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/story/activities/ActivityService.h"
#include "ui/rivals/Ranking.h"

namespace {

// Clears the ranking, then asks ActivityService for the tower's leaders and hands the lines that
// come back to Ranking. Both answers go through IfAlive, so one that arrives after the screen is
// gone touches nothing. A failure raises an alert whose callback closes the screen, if it still
// exists.
class TopTamBaoScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("QuyTac", &TopTamBaoScene::QuyTac); }

  void OnSet(const ScreenData&) override {
    ranking->Clear();
    const auto failed = [this] {
      ShowAlertPopup("", Text("msg_da_xay_ra_loi_thu_lai"), IfAlive(this, [this] { OnCloseBtnTapped(); }));
    };
    ActivityService::Instance().GetTopLevelTower(
        IfAlive(this, [this](const std::vector<RankLine>& lines) { ranking->Show(lines); }), IfAlive(this, failed));
  }

 private:
  void QuyTac() { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_top_tam_bao")); }

  Bound<Ranking> ranking{"ranking"};
};

}  // namespace

REGISTER_LAYOUT(TopTamBaoScene);
