/*
 * Gathers the numbers that the battle rules need, either from a hero that is already worked out
 * (Of) or straight from a match record (Read). Both fill the attribute table through AttributesOf,
 * so a fighter has the same layout whichever way it came. Read also turns positions that count
 * from 1 into ones from 0 and percentages into shares.
 */
#include "combat/rules/fighters/FighterStats.h"

#include "model/heroes/BaseCharacter.h"

namespace {

constexpr int kSkillClass = 5;  // never out of mana

// The table holds floats only, so whole numbers are converted here. An attribute that isn't added
// stays 0.
HeroAttr AttributesOf(const CharacterAttribute& stats) {
  HeroAttr attribute;
  attribute.AddAttr(SkillAttr::HP, static_cast<float>(stats.hp));
  attribute.AddAttr(SkillAttr::Attack, static_cast<float>(stats.attack));
  attribute.AddAttr(SkillAttr::Defense, static_cast<float>(stats.defense));
  attribute.AddAttr(SkillAttr::Regen, static_cast<float>(stats.hpRegeneration));
  attribute.AddAttr(SkillAttr::Speed, static_cast<float>(stats.attackSpeed));
  attribute.AddAttr(SkillAttr::Crit, stats.crit);
  attribute.AddAttr(SkillAttr::CritDam, stats.critDamage);
  attribute.AddAttr(SkillAttr::Ben, stats.enduring);
  attribute.AddAttr(SkillAttr::Chuan, stats.accuracy);
  attribute.AddAttr(SkillAttr::Dodge, stats.dodges);
  attribute.AddAttr(SkillAttr::Pha, static_cast<float>(stats.armorPenetration));
  attribute.AddAttr(SkillAttr::Do, stats.armor);
  attribute.AddAttr(SkillAttr::Mi, static_cast<float>(stats.haunting));
  return attribute;
}

// Each percentage becomes one blow's share of the damage, in the order of the record: 25 and 75
// give 0.25 and 0.75. An empty list gives no blows.
SharedList<float> ReadBlows(const JsonNode& percents) {
  std::vector<float> shares;
  for (const JsonNode& percent : percents.Items()) shares.push_back(percent.Float() / 100);
  return shares;
}

}  // namespace

FighterStats FighterStats::Of(const BaseCharacter& hero) {
  // A hero of class kSkillClass has full mana even when its own flag is off.
  return {.charID = hero.charID,
          .teamPos = hero.teamPos,
          .isBoss = hero.isBoss,
          .fullMana = hero.full_mana || hero.classType == kSkillClass,
          .begin_mana_normal = hero.begin_mana_normal,
          .begin_mana_pk = hero.begin_mana_pk,
          .hp = hero.attribute.hp,
          .attribute = AttributesOf(hero.attribute),
          .min_damage = hero.min_damage,
          .hitStyle = hero.hitStyle,
          .hitSkillStyle = hero.hitSkillStyle,
          .skills = hero.skills,
          .skills_ext = hero.skills_ext,
          .boss_skills = hero.boss_skills};
}

FighterStats FighterStats::Read(const JsonNode& data) {
  CharacterAttribute attribute;
  attribute.ParseData(data["attribute"]);
  const int hero = data["char_id"].Int();
  // A record counts as a boss only without a hero id, and then boss_id takes the place of charID.
  const bool isBoss = hero == 0 && data.Has("boss_id");
  // For a hero the weakest blow is a percentage with a floor of 0.6: 45 gives 0.6 and 80 gives
  // 0.8. A boss has the fixed factor 1.
  FighterStats stats{.charID = isBoss ? data["boss_id"].Int() : hero,
                     .teamPos = data["team_pos"].Count() - 1,
                     .isBoss = isBoss,
                     .fullMana = data["full_mana"].Int() == 1 || data["class_type"].Int() == kSkillClass,
                     .begin_mana_normal = data["begin_mana_normal"].Int(),
                     .begin_mana_pk = data["begin_mana_pk"].Int(),
                     .hp = attribute.hp,
                     .attribute = AttributesOf(attribute),
                     .min_damage = isBoss ? 1 : std::max(data["attribute"]["min_damage"].Float() / 100, 0.6f),
                     .hitStyle = ReadBlows(data["hit"]["normal"]),
                     .hitSkillStyle = ReadBlows(data["hit"]["using_skill"]),
                     .skills = ParseList<SkillItem>(data["skills"]),
                     .skills_ext = ParseList<SkillItem>(data["skill_ext"])};
  // The order of the sets must be kept, because LoadBossSkill picks them by index.
  for (const JsonNode& set : data["boss_skills"].Items()) stats.boss_skills.push_back(ParseList<SkillItem>(set));
  return stats;
}
