#pragma once
// Another player, as screens show one.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/widgets/Image.h"
#include "model/rivals/PKRankItem.h"

class AvatarItem;
class Label;

// A guild's emblem.   <GuildEmblem id="emblem" size="64,64"/>
class GuildEmblem : public Picture {
 public:
  GuildEmblem() { fit = Fit::Inside; }
  void Show(int icon);
  void ShowNone();  // the empty shield of somebody without a guild
  void Draw(Painter& painter) override;

 private:
  bool isNone = false;
};

// Portrait, name, level, force and guild, on parchment; 420 by 100.   <PlayerCard id="card"/>
// It needs no members: a record with `heroId` and the other plain fields will do.
class PlayerCard : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const PKRankItem& player);

  std::function<void()> pressed;  // the portrait

 private:
  Bound<AvatarItem> avatar{"avatar"};
  Bound<Label> userName{"userName"}, userLv{"userLv"}, fightScore{"fightScore"}, guildName{"guildName"};
  Bound<GuildEmblem> guildIcon{"guildIcon"};
};

// The five places of a team and the beast's; 564 by 92.   <TeamRow id="team"/>
class TeamRow : public Component {
 public:
  void Show(const PKRankItem& player);

 private:
  Bound<Object> grid{"grid"};
};

// A team on a panel of its own, below its owner's name; 604 by 190.   <PKTeamPanel id="enemy" ribbon="ribbon_red"/>
class PKTeamPanel : public Component {
 public:
  void Show(const PKRankItem& player);

 private:
  Bound<Label> level{"level"}, vip{"vip"}, team{"team"}, point{"point"};
  Bound<TeamRow> members{"members"};
};
