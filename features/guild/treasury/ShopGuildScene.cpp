// The guild's treasury, with a page for its shop and one for its donation box.

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/treasury/ShopGuildService.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "ui/offers/Points.h"
#include "ui/widgets/TabBar.h"

class ShopGuildScene : public GuildScreen {
 public:
  void Bind(Binder& b) override {
    b.Handle("OnClickBtnRule",
             [](Widget&) { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_shop_guild_quy_tac")); });
  }

  void OnSet(const ScreenData&) override {
    tabs->ShowPages({Text("treasury_box"), Text("ui_cua_hang")}, *pages);
    const auto showPrestige = [this] { qty->Show(GuildUtil::Own().reputation_using_point); };
    Watch(*this, GuildUtil::Instance().changed, showPrestige);
    showPrestige();
  }

  // The donations of others raise the guild's experience, and no push tells of that.
  void OnHide() override {
    if (ShopGuildService::Instance().firstUpdateDonate) BaseUser::Instance().GetUserGuild();
  }

 private:
  Bound<PointsChip> qty{"qty"};
  Bound<TabBar> tabs{"tabs"};
  Bound<Object> pages{"pages"};
};
REGISTER_LAYOUT(ShopGuildScene);
