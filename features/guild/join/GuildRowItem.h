#pragma once
// A guild in the list of guilds, with the button that applies to it or withdraws the application.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/guild/GuildBaseItem.h"

class Button;
class GuildEmblem;
class Label;

class GuildRowItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const GuildBaseItem& guild, bool shouldHideJoinBtn);

 private:
  void XinVaoCallback();

  GuildBaseItem guildItem;
  bool hasApplied = false;  // as the button shows it
  Bound<GuildEmblem> guildIcon{"guildIcon"};
  Bound<Label> guildLevel{"guildLevel"}, guildName{"guildName"}, guildQuatity{"guildQuatity"};
  Bound<Label> guildRequire{"guildRequire"};
  Bound<Button> XinVaoBangBtn{"XinVaoBangBtn"};
};
