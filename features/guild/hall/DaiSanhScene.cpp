// The guild's hall: its standard, level and size above three pages, each of which keeps itself up to date.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/guild/GuildScreen.h"
#include "model/guild/GuildCondition.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"
#include "ui/rivals/PlayerCard.h"
#include "ui/widgets/TabBar.h"

// Fills the three tabs once, then paints the heading on opening and again at each change the guild
// model reports. Every repaint goes through one method, which reads the guild afresh. Only the
// last level shown is kept between repaints, so that a rise can be told from a first showing.
class DaiSanhScene : public GuildScreen {
 public:
  void OnSet(const ScreenData&) override {
    tabParent->ShowPages({Text("ui_thong_tin"), Text("ui_thanh_vien"), Text("guild_news")}, *pages);
    Watch(*this, GuildUtil::Instance().changed, [this] { ShowGuild(); });
    ShowGuild();
  }

 private:
  void ShowGuild() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    // With no guild, the heading keeps what it last showed.
    if (!guild) return;
    guildIcon->Show(guild->icon);
    guildName->SetText(guild->guildName);
    guildQuatity->SetText(fmt::format("{}/{}", guild->num_member, guild->max_member));
    guildType->SetText(GuildCondition::TypeTitle(guild->type_guild != 0));
    guildLevel->SetText(std::to_string(guild->level));
    // Zero means that no level has been shown yet, so the first showing never bursts. Later only a
    // rise does, such as from 4 to 5.
    if (shownLevel != 0 && guild->level > shownLevel) Burst(guildIcon->GetObject());
    shownLevel = guild->level;

    // At level 4 the row for level 5 gives the experience needed. A null row is taken as the top
    // level.
    const ConfigLevelGuild* next = BaseConfig::Instance().ExpOfGuildLevel(guild->level + 1);
    expBar->SetShare(guild->exp, next ? next->exp : 0);
    ExpBangLabel->SetText(next ? fmt::format("{}/{}", Grouped(guild->exp), Grouped(next->exp)) : Text("ui_toi_da"));
  }

  int shownLevel = 0;
  Bound<TabBar> tabParent{"tabParent"};
  Bound<Object> pages{"pages"};
  Bound<GuildEmblem> guildIcon{"guildIcon"};
  Bound<Label> guildName{"guildName"}, guildLevel{"guildLevel"}, guildQuatity{"guildQuatity"};
  Bound<Label> guildType{"guildType"}, ExpBangLabel{"ExpBangLabel"};
  Bound<ProgressBar> expBar{"expBar"};
};
REGISTER_LAYOUT(DaiSanhScene);
