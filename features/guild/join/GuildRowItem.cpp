/*
 * Fills one row of the guild list and passes the click on its button to the service. Whether the
 * player has applied and whether the guild is open to the player are worked out separately. An
 * application already made comes first in text, style and click, so it can be withdrawn even from
 * a guild that has since closed or filled up.
 */
#include "features/guild/join/GuildRowItem.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/guild/GuildService.h"
#include "model/guild/GuildCondition.h"
#include "ui/growth/Costs.h"
#include "ui/rivals/PlayerCard.h"

REGISTER_LAYOUT(GuildRowItem);

namespace {

// Green where the player meets them, red where not.
std::string ConditionsOf(const GuildBaseItem& guild) {
  // Closed is tested before full, and either one leaves the other conditions unlisted.
  if (guild.type_guild == 0) return GreenOrRed(false, Text("guild_is_closed"));
  if (guild.IsFull()) return GreenOrRed(false, Text("guild_is_full"));
  std::string text;
  // A condition at its lowest value is left out. If both are, the text stays empty and the row
  // says that the guild takes all.
  if (guild.level_user_require > GuildCondition::kAnyLevel)
    text = GreenOrRed(MeetsLevel(guild), Text("guild_needs_level", guild.level_user_require)) + "   ";
  if (guild.vip_user_require > GuildCondition::kAnyVip)
    text += GreenOrRed(MeetsVip(guild), Text("guild_needs_vip", guild.vip_user_require));
  return text.empty() ? GreenOrRed(true, Text("guild_takes_all")) : text;
}

}  // namespace

void GuildRowItem::Bind(Binder& b) { b.Click("XinVaoCallback", &GuildRowItem::XinVaoCallback); }

void GuildRowItem::SetData(const GuildBaseItem& guild, bool shouldHideJoinBtn) {
  // Copied because the click comes later, when a list of search results may be gone.
  guildItem = guild;
  hasApplied = GuildUtil::Own().UserExistAcceding(guild.uguildId);
  guildIcon->Show(guild.icon);
  guildLevel->SetText(std::to_string(guild.level));
  guildName->SetText(guild.guildName);
  guildQuatity->SetText(fmt::format("{} {}/{}", Text("shop_count"), guild.num_member, guild.max_member));
  guildRequire->SetText(hasApplied ? Text("guild_awaits_answer") : ConditionsOf(guild));
  guildRequire->GetObject().SetActive(!shouldHideJoinBtn);
  XinVaoBangBtn->GetObject().SetActive(!shouldHideJoinBtn);
  const bool isOpen = guild.type_guild != 0 && !guild.IsFull() && MeetsLevel(guild) && MeetsVip(guild);
  // Grey is only a look: the click still reaches Apply.
  XinVaoBangBtn->SetStyle(hasApplied ? "small_red" : isOpen ? "small_blue" : "small_grey");
  XinVaoBangBtn->SetText(Text(hasApplied ? "ui_huy" : "ui_xin_vao"));
}

void GuildRowItem::XinVaoCallback() {
  GuildService& service = GuildService::Instance();
  hasApplied ? service.Withdraw(guildItem.uguildId) : service.Apply(guildItem);
}
