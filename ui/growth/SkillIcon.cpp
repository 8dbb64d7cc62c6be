#include "ui/growth/SkillIcon.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"

REGISTER_LAYOUT(SkillIcon);

void SkillIcon::Show(int skillType) {
  struct Look {
    const char *round, *mark;
  };
  static constexpr Look kLooks[] = {
      {"round_purple", "icon_skills"},  // a kind that isn't known here
      {"round_red", "icon_sword"},      // hits one
      {"round_gold", "icon_bomb"},      // hits all
      {"round_purple", "icon_target"},  // stuns or silences
      {"round_blue", "icon_shield"},    // guards
      {"round_teal", "icon_flag"},      // strengthens or weakens
      {"round_green", "icon_heal"},     // heals
  };
  const Look& look = kLooks[skillType > 0 && skillType < std::ssize(kLooks) ? skillType : 0];
  round->SetSprite(look.round);
  mark->SetSprite(look.mark);
}
