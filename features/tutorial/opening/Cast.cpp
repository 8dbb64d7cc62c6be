/*
 * Builds teams from a short list of roles and turns scripted blows into moves that the battle can
 * play. CastTeam copies each hero from the tables, lays the role's values over the copy and makes
 * a fighter of it. ScriptedMove splits a fixed damage into hits and wraps them in an attack or a
 * skill. Which damage that is, the caller decides.
 */
#include "features/tutorial/opening/Cast.h"

#include "combat/rules/BattleMove.h"
#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/PKSlotItem.h"
#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/tables/DataFault.h"
#include "model/tables/DataManager.h"

namespace {

constexpr int kManaOfHit = 3;  // drops

std::shared_ptr<SlotItem> MakeFighter(const BaseCharacter& resource, const Role& role, int place, int& skillIndex) {
  // The role's changes go to a clone, because the hero in the tables is shared by the whole game.
  const std::shared_ptr<BaseCharacter> hero = resource.Clone();
  hero->teamPos = place;
  if (role.star > 0) hero->star = role.star;
  if (role.hp > 0) hero->attribute.hp = role.hp;
  if (role.skill) {
    hero->skills = {{.team = SkillTeam::Other, .affect = *role.skill, .calculation = SkillCal::Attack, .value = 2}};
  }
  auto fighter = std::make_shared<PKSlotItem>();
  fighter->SetInfo(hero, skillIndex);
  fighter->ca = false;
  // Mana is earned before the player's eyes, whatever the class.
  fighter->stats.fullMana = false;
  fighter->stats.begin_mana_pk = 0;
  return fighter;
}

std::vector<HitItem> CreateHitAttack(const SlotItem& fighter, const Blows& blows) {
  std::vector<HitItem> hits;
  for (const float share : fighter.stats.hitStyle) {
    HitItem& hit = hits.emplace_back();
    // The total is split by the fighter's hit style. With shares of 0.25 and 0.75, a blow of 70
    // gives 17.5 and 52.5, rounded to the even 18 and 52, so 70 again.
    hit.damage = ToInt(RoundHalfEven(static_cast<float>(blows.total) * share));
    if (blows.dropsMana) hit.AddDropItem({.type = DropItemType::Mana}, kManaOfHit);
  }
  return hits;
}

}  // namespace

std::shared_ptr<TeamItem> CastTeam(std::initializer_list<Role> roles) {
  auto team = std::make_shared<TeamItem>();
  int place = 0, skillIndex = 1;
  for (const Role& role : roles) {
    const BaseCharacter* resource = DataManager::Instance().GetCharacterById(role.heroId);
    // `place` moves on only for a known hero. If the second of three is unknown, the third stands
    // at place 1 and no gap is left.
    if (resource) team->AddFighter(MakeFighter(*resource, role, place++, skillIndex));
    else ReportDataFault("no table knows hero {}", role.heroId);
  }
  return team;
}

std::shared_ptr<BattleMove> ScriptedMove(Battlefield& field, SlotItem& fighter, SlotItem& target, Blows blows) {
  const std::vector<HitItem> hits = CreateHitAttack(fighter, blows);
  if (!blows.isSkill) {
    auto attack = std::make_shared<AttackCmd>();
    attack->hits = hits;
    return std::make_shared<MoveHitAction>(field, fighter, target, attack);
  }
  const bool strikesOne = fighter.HaveSkill() && fighter.mySkill.front().affect == SkillAffect::Target;
  auto skill = std::make_shared<SkillCmd>();
  for (const auto& other : field.OtherTeam(fighter).slots) {
    // A skill for a single target hits the chosen one. Any other skill hits everyone not yet
    // removed, each with the full damage.
    if (strikesOne ? other.get() == &target : !other->removed) skill->hitList.emplace_back(other->index, hits);
  }
  return std::make_shared<MoveSkillAction>(field, fighter, target, skill);
}
