// The heroes of one of the league's fighters, with their speed. Opens with a UserCombatObject.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/league/LeagueWidgets.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/rivals/CellPKHeroItem.h"

namespace {

// Copies what a cell needs from the full hero, since CellPKHeroItem draws a PKHeroItem. The speed
// loses any fraction in the cast to int, so 104.7 would show as 104.
PKHeroItem MemberOf(const BaseCharacter& hero) {
  return {.char_id = hero.charID,
          .class_type = std::string(hero.classTypeIcon()),
          .color = hero.color,
          .star = hero.star,
          .level = hero.level,
          .team_pos = hero.teamPos,
          .force = hero.force,
          .nature = hero.nature,
          .attack_speed = static_cast<int>(hero.attribute.attackSpeed),
          .isGodPet = hero.isGodPet};
}

class SvSCellHero : public Component {
 public:
  // A null hero stands for an empty place: the cell gets null and all three labels are blanked, so
  // nothing of an earlier hero or of the layout's sample text remains.
  void Layout(const BaseCharacter* hero) {
    const PKHeroItem member = hero ? MemberOf(*hero) : PKHeroItem();
    cell->Layout(hero ? &member : nullptr);
    nameLb->SetText(hero ? hero->name : "");
    levelLb->SetText(hero ? fmt::format("{} {}", Text("ui_cap"), member.level) : "");
    tocLb->SetText(hero ? fmt::format("{} [b]{}", Text("ui_toc"), member.attack_speed) : "");
  }

 private:
  Bound<CellPKHeroItem> cell{"cell"};
  Bound<Label> nameLb{"nameLb"}, levelLb{"levelLb"}, tocLb{"tocLb"};
};

class SvSTeamInfoScene : public ScreenController {
 public:
  // The grid decides how many places there are, not the team. With five cells and three heroes,
  // cells 0 to 2 are filled and 3 and 4 are laid out empty; heroes beyond the last cell are not
  // shown.
  void OnSet(const ScreenData& data) override {
    const auto userObj = data.ValueOf<UserCombatObject>();
    playSvS->LayoutAvatar(userObj);
    for (const auto& cell : gridEnemy->Children()) {
      const auto place = static_cast<size_t>(cell->Index());
      const auto& team = userObj.collectionTeam;
      // The place is the hero's position in collectionTeam, not its teamPos. The bounds check must
      // come first, as reading past the end of the vector is undefined.
      cell->Get<SvSCellHero>()->Layout(place < team.size() ? team[place].get() : nullptr);
    }
  }

 private:
  Bound<PlayerSvs> playSvS{"playSvS"};
  Bound<Object> gridEnemy{"gridEnemy"};
};

}  // namespace

REGISTER_LAYOUT(SvSCellHero);
REGISTER_LAYOUT(SvSTeamInfoScene);
