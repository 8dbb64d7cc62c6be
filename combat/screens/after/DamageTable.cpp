/*
 * Adds up the damage in the record of a fight and lays it out as two columns of fighters. Show
 * fills each side through ShowSide and then gives both grids the same row height. ShowSide takes
 * the sums from DamageOf and hands each fighter's cell its own sum and the total of its side, from
 * which the cell works out its bar. The place ties it all together: the index of a cell, the
 * slotIndex of a command and the position in the sums must count alike.
 */
#include "combat/screens/after/DamageTable.h"

#include <numeric>

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "core/DisplayTables.h"
#include "core/NumberText.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"

namespace {

constexpr size_t kFewestLines = 5;  // Crews without a beast spread over the whole table, smaller ones don't.

class CellHero : public Component {
 public:
  void Layout(const SlotItem& slot, int64_t totalDamage, int damage, bool isDie) {
    const BaseCharacter& hero = *slot.info;
    if (hero.isGodPet) TextureManager::Instance().ShowPetGridAvatar(*texHero, hero.charID);
    else TextureManager::Instance().ShowHeroGridAvatar(*texHero, hero.charID);
    texHero->quality = hero.charColor();
    spriteType->SetSprite(hero.classTypeIcon());
    labelToc->SetText(NumberText(slot.originHeroAttr[SkillAttr::Speed]));
    labelForce->SetText(Grouped(damage));
    die->SetActive(isDie);
    // A side that has dealt nothing has a total of 0, which must not become a divisor. Otherwise
    // 300 out of 1200 fills the bar to 0.25.
    const float share = totalDamage > 0 ? static_cast<float>(damage) / static_cast<float>(totalDamage) : 0;
    // Emptied right away, so that the bar doesn't show an old value until the animation takes its
    // first step.
    slider->Set(0);
    Animate(*this, 0, share, 0.6f, [this](float part) { slider->Set(part); }).Wait(0.2f);
  }

 private:
  Bound<ItemFrame> texHero{"texHero"};
  Bound<Image> spriteType{"spriteType"};
  Bound<Label> labelToc{"labelToc"}, labelForce{"labelForce"};
  Bound<ProgressBar> slider{"slider"};
  Bound<Object> die{"die"};
};

// Only a record that ends with who still stands tells of the fallen.
bool HasFallen(const PKMatchItem& match, bool isOwnSide, int place) {
  // With an empty record, or one that ends in another command, last is null and nobody counts as
  // fallen. team2 is the own side here, the one that the commands in DamageOf mark with teamIndex
  // 1.
  const auto* last = match.dataPlay.empty() ? nullptr : dynamic_cast<const InfoCmd*>(match.dataPlay.back().get());
  return last && std::ranges::count(isOwnSide ? last->team2 : last->team1, place, &SlotInfoItem::slotIndex) == 0;
}

void ShowSide(const Grid& cells, const PKMatchItem& match, bool isOwnSide) {
  const auto& team = isOwnSide ? match.myTeam : match.enemy;
  const std::vector<int> dealt = DamageTable::DamageOf(match, isOwnSide);
  // The sum starts from a 64-bit zero, because several large int sums together can exceed the
  // range of int.
  const int64_t total = std::accumulate(dealt.begin(), dealt.end(), int64_t{0});
  for (const auto& cell : cells.GetObject().Children()) {
    // The index of the cell is the place of its fighter, so the order of the cells in the layout
    // decides who appears where. A place with a fighter must be below kPlaces, the length of
    // dealt.
    const int place = cell->Index();
    const SlotItem* fighter = team ? team->GetSlotItemByPos(place) : nullptr;
    cell->SetActive(fighter != nullptr);
    if (!fighter) continue;
    cell->Get<CellHero>()->Layout(*fighter, total, dealt[static_cast<size_t>(place)],
                                  HasFallen(match, isOwnSide, place));
  }
}

}  // namespace

REGISTER_LAYOUT(CellHero);
REGISTER_LAYOUT(DamageTable);

// Starts with 0 for each place, so a fighter who never struck has an entry too. The damage goes to
// the one who strikes, whoever is hit: an attack from slot 2 with hits of 120 and 80, then a skill
// from there that hits two targets for 50 each, leaves 300 at index 2.
std::vector<int> DamageTable::DamageOf(const PKMatchItem& match, bool isOwnSide) {
  std::vector<int> dealt(kPlaces);
  const auto add = [&](const auto& cmd, const std::vector<HitItem>& hits) {
    if ((cmd.teamIndex == 1) != isOwnSide) return;
    // slotIndex is used as an index directly, so it must lie between 0 and kPlaces - 1.
    int& sum = dealt[static_cast<size_t>(cmd.slotIndex)];
    for (const HitItem& hit : hits) sum = AddClamped(sum, hit.damage);
  };
  for (const auto& cmd : match.dataPlay) {
    if (const auto* attack = dynamic_cast<const AttackCmd*>(cmd.get())) add(*attack, attack->hits);
    if (const auto* skill = dynamic_cast<const SkillCmd*>(cmd.get())) {
      for (const auto& [target, hits] : skill->hitList) add(*skill, hits);
    }
  }
  return dealt;
}

void DamageTable::Show(const PKMatchItem& match) {
  labelEnemyName->SetText(match.teamEnemy.team_name);
  labelTeamName->SetText(match.teamUser.team_name);
  ShowSide(*enemyHeros, match, false);
  ShowSide(*teamHeros, match, true);

  const auto sizeOf = [](const std::shared_ptr<TeamItem>& team) { return team ? team->slots.size() : 0; };
  // Both sides share one row height, so their rows line up. Teams of 6 and 4 give 6 lines, teams
  // of 3 and 4 still give 5, and a missing team counts as 0.
  const size_t lines = std::max({sizeOf(match.enemy), sizeOf(match.myTeam), kFewestLines});
  for (Grid* side : {enemyHeros.Get(), teamHeros.Get()}) {
    side->cell.y = side->size.y / static_cast<float>(lines);
    side->Reposition();
  }
}
