#pragma once
// One effect of a skill: on whom it lands, what it does, by how much and for how long. The same record is the
// definition in a hero's data and, as a copy, the effect that sits on a fighter during a battle.

#include <string>
#include <string_view>

#include "model/heroes/ICombatItem.h"

// A fighter's attributes, by the numbers that skills, labels and attribute tables use.
enum class SkillAttr {
  HP = 1,
  Attack,
  Defense,
  Regen,
  Speed,
  Crit,
  CritDam,
  Ben,    // endurance: lowers the crit multiplier of hits taken
  Chuan,  // accuracy
  Dodge,
  Pha,     // armour penetration
  Do,      // armour, in percent
  Mi,      // draws attacks
  MinDam,  // a label only
  All      // a label only
};

enum class SkillTeam { Self = 1, Other };                // seen from the caster
enum class SkillAffect { All = 1, Target, Self, Rand };  // Rand: `num_random` living fighters
enum class SkillOpe { Add = 1, Bonus };                  // Bonus: `value` is a fraction or a factor

enum class SkillCal {
  ChangeInTurn = 1,  // an attribute is changed while the effect lasts
  Change,            // hit points change at once and at every turn end
  Keep,              // freezes an attribute; kept HP takes no damage
  Stun,
  Slient,  // silence: attacks but no skill
  Attack,
  Restore,
  HPLimit,
  BuffMana,
  PhanDam,  // reflects damage
  DelAttr,
  DelSlient,
  DelStun,
  DelHPLimit,
  HoiSinh  // revives
};

struct SkillItem {
  int skillId = 0;  // one for each effect of each fighter in a battle; 0 in a definition
  SkillTeam team{};
  SkillAffect affect{};
  int num_random = 0;
  SkillCal calculation{};
  SkillOpe type{};
  SkillAttr property{};
  float value = 0;  // for a revive: how many fallen fighters it may raise
  int icon = 0;
  int num_turn = 0;
  bool isRun = false;   // what happens only once has happened
  float valueDiff = 0;  // what the effect really changed or healed
  int num_effect = 0;   // revives left of a fighter that raises itself
  int ownTeam = 0;      // side of the caster: 1 right, 2 left
  int ownSlot = 0;      // position of the caster, from 0

  void ParseData(const JsonNode& data);
  JsonNode GetData() const { return {}; }
  void Reset();

  // Everything but `num_effect`, which counts down on one record only.
  static SkillItem SkillCopy(const SkillItem& source);

  static SkillAttr GetAttrType(std::string_view name);  // HP for an unknown name

  // For developers' windows: what the effect changes, and what it does in a line.
  std::string GetNameAttrType() const;
  std::string GetEffectInfo() const;
  std::string GetEffectInfo2() const;  // with its amounts
};
