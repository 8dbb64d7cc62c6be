// The guild's forbidden ground: its bosses, and what their points are spent on.

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "features/bosses/guild/BossGuildService.h"
#include "features/guild/GuildScreen.h"
#include "model/guild/GuildUtil.h"
#include "ui/offers/Points.h"
#include "ui/widgets/TabBar.h"

class CamDiaScene : public GuildScreen {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

 private:
  Bound<PointsChip> points{"points"};
  Bound<TabBar> tabs{"tabs"};
  Bound<Object> pages{"pages"};
};

REGISTER_LAYOUT(CamDiaScene);

void CamDiaScene::Bind(Binder& b) {
  b.Handle("OnClickBtnRule",
           [](Widget&) { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_boss_bang")); });
}

void CamDiaScene::OnSet(const ScreenData&) {
  tabs->ShowPages({Text("boss_tab_normal"), Text("boss_tab_vip"), Text("auction_tab")}, *pages);
  // Reads the points anew at each call, so the same function serves the first showing and every
  // later change.
  const auto showPoints = [this] { points->Show(GuildUtil::Own().boss_point); };
  // The signal tells only of changes to come, so the present points are shown by the direct call
  // below.
  Watch(*this, GuildUtil::Instance().changed, showPoints);
  showPoints();
  // Called at each opening, and it is this call that loads the bosses at first. The tabs draw
  // themselves when the service fires changed.
  BossGuildService::Instance().UpdateData();
}
