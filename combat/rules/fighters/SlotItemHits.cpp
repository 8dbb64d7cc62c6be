// How a fighter's attack and skill turn into blows and effects.

#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "engine/Numbers.h"

namespace {

// Effects that the left side casts last one turn longer: the turn in which they are cast ends right after.
bool LastsLongerFromTheLeft(SkillCal kind) {
  return kind == SkillCal::ChangeInTurn || kind == SkillCal::Stun || kind == SkillCal::Slient ||
         kind == SkillCal::HPLimit;
}

TeamItem* SideOf(const SkillItem& skill, TeamItem& myTeam, TeamItem& enemyTeam) {
  if (skill.team == SkillTeam::Self) return &myTeam;
  return skill.team == SkillTeam::Other ? &enemyTeam : nullptr;
}

}  // namespace

// Before critical hits and dodges.
float SlotItem::Damage(const SlotItem& enemy) const {
  const HeroAttr& mine = currentHeroAttr;
  const HeroAttr& theirs = enemy.currentHeroAttr;
  const float excess = std::max(theirs[SkillAttr::Defense] - mine[SkillAttr::Pha], 0.0f);
  const float block = theirs[SkillAttr::Do] / 100;
  float base = block >= 1 ? 0 : mine[SkillAttr::Attack] - excess;
  if (block > 0 && block < 1) base *= 1 - block;

  const float least = isLeft ? RoundHalfEven(static_cast<float>(battle->minDamage) * stats.min_damage) : 1;
  return std::max({base, least, 1.0f});
}

BlockCounter& SlotItem::DodgeCounter(const SlotItem& enemy) {
  BlockCounter& counter = hitDodge[static_cast<size_t>(enemy.index)];
  const float lands = (currentHeroAttr[SkillAttr::Chuan] - enemy.currentHeroAttr[SkillAttr::Dodge]) / 100;
  counter.SetRate(lands <= 0 ? 1 : lands >= 1 ? 0 : 1 - lands);
  return counter;
}

std::vector<HitItem> SlotItem::MakeHits(SlotItem& enemy, bool isSkillHit) {
  Random& random = battle->random;
  const float base = Damage(enemy);
  const float critFactor = (currentHeroAttr[SkillAttr::CritDam] - enemy.currentHeroAttr[SkillAttr::Ben]) / 100;
  const bool frozen = enemy.currentHeroAttr.Freeze(SkillAttr::HP);
  float reflected = 0;
  for (const SkillItem& effect : enemy.effects) {
    if (effect.calculation == SkillCal::PhanDam) reflected += effect.value;
  }
  BlockCounter& dodges = DodgeCounter(enemy);
  hitCrit.SetRate(currentHeroAttr[SkillAttr::Crit] / 100);

  const SharedList<float>& shares = isSkillHit ? stats.hitSkillStyle : stats.hitStyle;
  std::vector<HitItem> hits(std::max(shares.size(), size_t{1}));
  for (size_t i = 0; i < hits.size(); ++i) {
    HitItem& hit = hits[i];
    const float share = shares.empty() ? 1 : shares[i];
    hitCrit.MakeBlockIfNeed(random);
    dodges.MakeBlockIfNeed(random);
    hit.dodge = dodges.ValueByCounter();
    hit.crit = hitCrit.ValueByCounter();
    hit.type = hitCrit.IsBlockStart() ? Hit::First : Hit::Normal;

    hit.damage = std::max(ToInt(base * share), 1);
    if (hit.dodge || frozen) hit.damage = 0;
    else if (hit.crit) hit.damage = critFactor > 0 ? ToInt(critFactor * static_cast<float>(hit.damage)) : 1;
    if (reflected > 0) hit.rdamage = ToInt(std::floor(reflected * static_cast<float>(hit.damage)));

    hitCrit.Tick();
    dodges.Tick();
  }
  CollectDam(hits);
  if (!isLeft && battle->drops) battle->drops->AddTo(hits, index, random);
  return hits;
}

ByPlace<std::vector<HitItem>> SlotItem::SkillHits(const SkillItem& attack, TeamItem& enemyTeam, SlotItem& enemyTarget) {
  const float strength = currentHeroAttr[SkillAttr::Attack];
  currentHeroAttr.AddAttr(SkillAttr::Attack,
                          attack.type == SkillOpe::Add ? strength + attack.value : strength * attack.value);

  ByPlace<std::vector<HitItem>> hits;
  const auto strike = [&](SlotItem& enemy) {
    if (&enemy != this) enemy.CalEffect();  // On the caster this would take back its raised attack.
    hits.emplace_back(enemy.index, MakeHits(enemy, true));
  };
  switch (attack.affect) {
    case SkillAffect::All:
      if (attack.team != SkillTeam::Other) break;
      for (const auto& enemy : enemyTeam.slots) {
        if (!enemy->removed) strike(*enemy);
      }
      break;
    case SkillAffect::Target:
    case SkillAffect::Rand:
      strike(enemyTarget);
      break;
    default:
      break;
  }
  return hits;
}

void SlotItem::CastEffect(const SkillItem& skill, TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget,
                          bool runChange) {
  const auto run = [&](auto& receiver) {
    if (skill.calculation == SkillCal::Restore) receiver.RunRestoreEffect(skill.skillId);
    if (skill.calculation == SkillCal::Change && runChange) receiver.RunChangeEffect(skill.skillId);
  };
  const auto give = [&](SlotItem& fighter) {
    fighter.AddEffect(skill);
    run(fighter);
  };
  switch (skill.affect) {
    case SkillAffect::All:
      if (TeamItem* side = SideOf(skill, myTeam, enemyTeam)) {
        side->AddEffectForTeam(skill);
        run(*side);
      }
      break;
    case SkillAffect::Target:
      give(enemyTarget);
      break;
    case SkillAffect::Self:
      give(*this);
      break;
    default:
      break;
  }
}

ByPlace<std::vector<HitItem>> SlotItem::MakeSkill(TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget) {
  ByPlace<std::vector<HitItem>> hits;
  bool hasAttacked = false;
  CalEffect();
  for (SkillItem skill : mySkill) {
    if (isLeft && LastsLongerFromTheLeft(skill.calculation)) skill.num_turn = AddClamped(skill.num_turn, 1);
    switch (skill.calculation) {
      case SkillCal::HoiSinh:
        break;  // MoveSkillAction decides who is revived.
      case SkillCal::Attack:
        if (std::exchange(hasAttacked, true)) break;
        CalEffect();
        hits = SkillHits(skill, enemyTeam, enemyTarget);
        break;
      case SkillCal::Change:
      case SkillCal::Restore:
        CalEffect();
        CastEffect(skill, myTeam, enemyTeam, enemyTarget, true);
        break;
      default:
        CastEffect(skill, myTeam, enemyTeam, enemyTarget, true);
        if (skill.affect != SkillAffect::Rand) break;
        if (TeamItem* side = SideOf(skill, myTeam, enemyTeam)) side->AddEffectForTeam(skill, skill.num_random);
    }
  }
  myTeam.CalEffect();
  return hits;
}

ByPlace<std::vector<SkillRanItem>> SlotItem::GrabSkillRandom(const TeamItem& myTeam, const TeamItem& enemyTeam) const {
  ByPlace<std::vector<SkillRanItem>> picks;
  for (size_t i = 0; i < mySkill.size(); ++i) {
    const SkillItem& skill = mySkill[i];
    if (skill.affect != SkillAffect::Rand) continue;
    if (skill.team != SkillTeam::Self && skill.team != SkillTeam::Other) continue;
    std::vector<SkillRanItem> hit;
    for (const auto& fighter : (skill.team == SkillTeam::Self ? myTeam : enemyTeam).slots) {
      if (std::ranges::find(fighter->effects, skill.skillId, &SkillItem::skillId) == fighter->effects.end()) continue;
      hit.push_back({static_cast<int>(skill.team), fighter->index});
    }
    if (!hit.empty()) picks.emplace_back(static_cast<int>(i), std::move(hit));
  }
  return picks;
}
