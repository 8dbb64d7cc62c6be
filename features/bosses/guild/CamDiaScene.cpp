// The guild's forbidden ground: its bosses, and what their points are spent on.

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/bosses/guild/BossGuildService.h"
#include "features/guild/GuildScreen.h"
#include "model/guild/GuildUtil.h"
#include "ui/offers/Points.h"
#include "ui/rivals/PlayerCard.h"
#include "ui/widgets/TabBar.h"

class CamDiaScene : public GuildScreen {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;

 private:
  void ShowGuild();

  Ref<Label> nameGuild;
  Ref<GuildEmblem> iconGuild;
  Ref<PointsChip> points;
  Ref<TabBar> tabs;
  Ref<Object> pages;
};

REGISTER_LAYOUT(CamDiaScene);

void CamDiaScene::Bind(Binder& b) {
  b("nameGuild", nameGuild)("iconGuild", iconGuild)("points", points)("tabs", tabs)("pages", pages);
  b.Handle("OnClickBtnRule",
           [](Widget&) { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_boss_bang")); });
}

void CamDiaScene::OnSet(const ScreenData&) {
  tabs->ShowPages({Text("boss_tab_normal"), Text("boss_tab_vip")}, *pages);
  Watch(*this, GuildUtil::Instance().changed, [this] { ShowGuild(); });
  ShowGuild();
  BossGuildService::Instance().UpdateData();
}

void CamDiaScene::ShowGuild() {
  points->Show(GuildUtil::Own().boss_point);
  const GuildBaseItem* guild = GuildUtil::Guild();
  if (!guild) return;
  nameGuild->SetText(guild->guildName);
  iconGuild->Show(guild->icon);
}
