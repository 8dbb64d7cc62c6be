// The leading heroes of the guild's first members, who stand about on its screens.   <GuildCrew at="0,-300"/>

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "model/guild/GuildUtil.h"
#include "ui/UIHeroSlot.h"

class GuildCrew : public Component {
 protected:
  void OnStart() override {
    Watch(*this, GuildUtil::Instance().changed, [this] { Show(); });
    Show();
  }

 private:
  void Show() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    for (size_t i = 0; i < figures.size(); ++i) {
      const int hero = guild && i < guild->collection_member.size() ? guild->collection_member[i].id_captain : 0;
      if (hero == 0) figures[i]->ClearSlot();
      else if (hero != figures[i]->heroId) figures[i]->ShowHero(hero, 1);
    }
  }

  BoundRow<UIHeroSlot, 3> figures{"first", "second", "third"};
};
REGISTER_LAYOUT(GuildCrew);
