// The emblem and the name of the player's guild in one line, above a building's tabs.   <GuildTitle at="0,372"/>

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/widgets/Label.h"
#include "model/guild/GuildUtil.h"
#include "ui/rivals/PlayerCard.h"

class GuildTitle : public Component {
 protected:
  void OnStart() override {
    Watch(*this, GuildUtil::Instance().changed, [this] { Show(); });
    Show();
  }

 private:
  void Show() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild) return;
    nameGuild->SetText(guild->guildName);
    iconGuild->Show(guild->icon);
  }

  Bound<Label> nameGuild{"nameGuild"};
  Bound<GuildEmblem> iconGuild{"iconGuild"};
};
REGISTER_LAYOUT(GuildTitle);
