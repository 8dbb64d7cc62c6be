/*
 * Shows a player from one kind of record in three forms: a card with portrait and guild, a row of
 * team places, and a panel that sets name, level and force beside such a row. The guild emblem is
 * a picture that can draw a fixed shield instead of what it has loaded.
 */
#include "ui/rivals/PlayerCard.h"

#include "core/DisplayTables.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "resources/TextureManager.h"
#include "ui/rivals/CellPKHeroItem.h"
#include "ui/widgets/AvatarItem.h"

REGISTER_WIDGET(GuildEmblem);
REGISTER_LAYOUT(PlayerCard);
REGISTER_LAYOUT(TeamRow);
REGISTER_LAYOUT(PKTeamPanel);

void GuildEmblem::Show(int icon) {
  const TextureManager& pictures = TextureManager::Instance();
  isNone = false;
  pictures.ShowImage(*this, pictures.ClanIconPath(icon));
}

void GuildEmblem::ShowNone() { isNone = true; }

void GuildEmblem::Draw(Painter& painter) {
  // ShowNone just sets the flag, and the choice falls here at each drawing. If the shield's sprite
  // isn't found, nothing is drawn.
  if (!isNone) return Picture::Draw(painter);
  if (const Sprite* shield = Sprites::Find("emblem_none")) painter.Draw(*shield, Place(), color);
}

void PlayerCard::Bind(Binder&) {
  avatar->callback = [this] {
    if (const auto call = pressed) call();
  };
}

void PlayerCard::Show(const PKRankItem& player) {
  const PKHeroItem* captain = player.captainHero();
  const bool hasGuild = player.uguild_id > 0;
  // A record without members has no captain; its heroId then gives the portrait.
  avatar->SetData({captain ? captain->char_id : player.heroId, player.armorial, player.vip});
  userName->SetText(player.teamname);
  userLv->SetText(std::to_string(player.level));
  fightScore->SetText(Grouped(player.teamforce));
  guildName->SetText(hasGuild ? player.nameGuild : Text("ui_chua_vao_bang"));
  if (hasGuild) guildIcon->Show(player.iconGuild);
  else guildIcon->ShowNone();
}

void TeamRow::Show(const PKRankItem& player) {
  for (const auto& cell : grid->Children()) {
    // The last child is the beast's place. It gets the plus only in the player's own team, whether
    // or not a beast stands there.
    const bool isOwnBeastPlace = player.IsOwn() && cell == grid->Children().back();
    // The index among the children is the place in the team, so their order in the layout decides
    // who stands where.
    cell->Get<CellPKHeroItem>()->Layout(player.AtPlace(cell->Index()), isOwnBeastPlace);
  }
}

void PKTeamPanel::Show(const PKRankItem& player) {
  level->SetText(std::to_string(player.level));
  vip->SetText(fmt::format("(V{})", player.vip));
  team->SetText(player.teamname);
  point->SetText(Grouped(player.teamforce));
  members->Show(player);
}
