// Stats and force of heroes and beasts, by the formulas that the client shows them with.

#include <map>

#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipItem.h"
#include "model/tables/BaseConfig.h"
#include "practice/Account.h"
#include "practice/Tables.h"

namespace {

// What equipment and its amulet raise, by "pos". The first four grow with levels and can be cultivated.
constexpr const char* kStatOfPlace[] = {"hp", "attack", "defense", "hp_regeneration", "attack_speed"};
// The stats that heroes cultivate, too: AddSupport reads each one's "_upgrade" member, and the
// captain's percent raises just these, so attack speed stays out of both.
constexpr auto kGrowing = std::span(kStatOfPlace).first<4>();
constexpr int kPlaces = std::size(kStatOfPlace);
// The "team_pos" that Fighters gives the beast. It has nothing to do with kPlaces, which counts
// places for equipment on one hero.
constexpr int kPlaceOfBeast = 6;

// The amount and operator are fixed here, so the stat's name alone decides the answer.
bool IsRate(std::string_view stat) { return ItemValue(stat, 0, "number").IsPercent(); }

// Goes through CharacterAttribute, so that force after bonuses comes from the same formula as the
// bare force in CountHero.
int ForceOf(const JsonNode& attribute) {
  CharacterAttribute stats;
  stats.ParseData(attribute);
  return stats.Force();
}

// All that comes on top of a hero's own stats. Percents are shares of those alone, so the order doesn't matter; on a
// rate they are points.
class Bonus {
 public:
  // Keeps a handle, so Apply changes the player's own record. CountHero must have filled
  // "attribute" before, because AddPercent reads it.
  explicit Bonus(JsonNode hero) : hero(std::move(hero)) {}

  void Add(const std::string& stat, double amount) { sums[stat] += amount; }
  void AddPercent(const std::string& stat, double percent) {
    // With 263 attack of its own, 6% adds 15.78 to the sum. The attribute isn't touched before
    // Apply, so a second 6% adds the same again.
    Add(stat, IsRate(stat) ? percent : hero["attribute"][stat].Double() * percent / 100);
  }
  // A list of {"type", "value", "operator"}; those of a treasure grow with its level.
  void AddValues(const JsonNode& values, int level = 0) {
    for (const JsonNode& one : values.Items()) {
      const ItemValue value(one["type"].Text(), one["value"].Float(), one["operator"].Text(),
                            one["add_value_per_level"].Float());
      const double amount = value.value + AccessoryUtil::AttributeUpLevelAccessory(level, value);
      if (value.operatorType == ItemValue::Percent) AddPercent(one["type"].Text(), amount);
      else Add(one["type"].Text(), amount);
    }
  }

  // Call it once, as the last step: a second call would add the same sums again.
  void Apply() {
    JsonNode attribute = hero["attribute"];
    for (const auto& [stat, sum] : sums) {
      // Rates keep their fractions. Other stats are rounded once, on the whole sum, so small
      // shares aren't lost one by one; a half goes to the even neighbour, 85.5 to 86 but 84.5 to
      // 84.
      if (IsRate(stat)) attribute.Set(stat, static_cast<float>(attribute[stat].Double() + sum));
      else attribute.Set(stat, attribute[stat].Int() + static_cast<int>(RoundHalfEven(sum)));
    }
    hero.Set("force", ForceOf(attribute));
  }

 private:
  JsonNode hero;
  std::map<std::string, double> sums;
};

// Adds the gems on one item and the stat of its amulet. Returns the amulet's id, 0 for none.
int AddSetOn(const Account& a, int equip, const char* stat, Bonus& bonus) {
  int amulet = 0;
  // The list mixes equipment, gems and amulets; which id an entry has tells them apart. An entry
  // names each item it sits on, so one gem entry that names this item twice counts twice.
  for (const JsonNode& used : a.user["user_bag_used"].Items()) {
    for (const JsonNode& place : used["collection_uequip_id"].Items()) {
      // A gem's places are objects with "uequip_id" and "pos", while an amulet's are bare numbers.
      if (used.Has("gems_id") && place["uequip_id"].Int() == equip) {
        bonus.AddValues(a.tables.Find(GiftItemType::Gem, used["gems_id"].Int())["value"]);
      } else if (used.Has("amulets_id") && place.Int() == equip) {
        amulet = used["amulets_id"].Int();
        bonus.Add(stat, a.tables.Find(GiftItemType::Amulet, amulet)["value"][stat].Int());
      }
    }
  }
  return amulet;
}

// Equipment belongs to a place of the team, whoever stands there.
void AddEquipment(const Account& a, JsonNode hero, Bonus& bonus) {
  // How many items carry each amulet. Items without one are counted under 0.
  std::map<int, int> amulets;
  std::vector<int> stars;
  for (const JsonNode& equip : a.user["user_bag_used"].Items()) {
    const int pos = a.tables.Find(GiftItemType::Equip, equip["equip_id"].Int())["pos"].Int();
    // The range check also keeps the index into kStatOfPlace valid, and it passes over gems and
    // amulets, which have no "equip_id" and so no place.
    if (pos < 1 || pos > kPlaces || equip["ugroup_id"].Int() != hero["team_pos"].Int()) continue;
    EquipItem item;
    item.value = equip["value"].Int();
    bonus.Add(kStatOfPlace[pos - 1], item.GetValue(equip["level"].Int()));
    bonus.AddValues(equip["attribute"]);
    // The call does two things: it adds gems and amulet to the bonus, and its result says which
    // amulet to count.
    ++amulets[AddSetOn(a, equip["uequip_id"].Int(), kStatOfPlace[pos - 1], bonus)];
    stars.push_back(equip["star"].Int());
  }

  for (const auto& [id, count] : amulets) {
    const JsonNode& gifts = a.tables.Find(GiftItemType::Amulet, id)["value"];
    // The steps add up: three of a kind bring cell_open_1, cell_open_2 and cell_open_3.
    for (int worn = 1; worn <= count; ++worn) bonus.AddValues(gifts["cell_open_" + std::to_string(worn)]);
    if (id != 0 && count == kPlaces) hero.Set("amulets_id", id);  // a whole set glows in battle
  }
  // The weakest piece decides, and a missing piece makes it 0. Stars 3, 3, 3 and 5 give 0; with a
  // fifth piece of 4 stars they give 3, which brings each row up to 3.
  const int leastStar = std::ssize(stars) == kPlaces ? std::ranges::min(stars) : 0;
  for (const JsonNode& set : a.tables.Rule("EQUATION_EQUIP_INDEX_HIDDEN")["lists"].Items()) {
    if (set["num_star"].Int() <= leastStar) bonus.AddValues(set["require"]);
  }
}

void AddTreasuresAndBonds(const Account& a, const JsonNode& hero, Bonus& bonus) {
  JsonNode worn = JsonNode::NewList();
  for (const JsonNode& treasure : a.user["collection_accessories"].Items()) {
    // Unlike equipment, a treasure belongs to the hero itself and moves with it to another place.
    if (treasure["uchar_id"].Int() != hero["uchar_id"].Int()) continue;
    bonus.AddValues(a.tables.Find(GiftItemType::Accessory, treasure["acces_id"].Int())["value"],
                    treasure["level"].Int());
    worn.Add(treasure);
  }
  // A treasure must be worn by this very hero. A hero may stand in the team or among the
  // supporters, but the bench doesn't count.
  const auto isThere = [&](const JsonNode& member) {
    const int id = member["id"].Int();
    if (member["type"].Int() == RelationshipTeam::Treasure) return !!RowWith(worn, "acces_id", id);
    return RowWith(a.user["collection_team"], "char_id", id) || RowWith(a.user["collection_support"], "char_id", id);
  };
  for (const JsonNode& bond : a.tables.Find(GiftItemType::Hero, hero["char_id"].Int())["relationship"].Items()) {
    // A bond counts whole or not at all. One that names no members counts at once, since all_of is
    // true for an empty list.
    if (std::ranges::all_of(bond["team"].Items(), isThere)) bonus.AddValues(bond["parameter"]);
  }
}

// Once the last of their places can be opened, supporters lend a tenth of what they cultivated for each of their stars.
void AddSupport(const Account& a, Bonus& bonus) {
  const ConfigSupportSlot* last = a.tables.Rules().SSlotConfigLastObject();
  if (!last || a.Level() < last->level) return;
  for (const JsonNode& supporter : a.user["collection_support"].Items()) {
    for (const std::string stat : kGrowing) {
      // A supporter with 5 stars and 40 cultivated defense lends 40 * 0.5 = 20, and each hero of
      // the team gets that in full.
      bonus.Add(stat, supporter[stat + "_upgrade"].Float() * (supporter["star"].Float() * 0.1f));
    }
  }
}

// What the martial hall has taught counts for as long as the player is in a guild.
void AddGuildSkills(const Account& a, Bonus& bonus) {
  // The levels are kept apart from the membership, in "guild_skills", and are only read here, so
  // leaving a guild doesn't erase them.
  if (a.state["guild"]["uguild_id"].Int() <= 0) return;
  for (const JsonNode& skill : a.tables.OfServer("treasury")["skills"].Items()) {
    const JsonNode& row = skill["row"];
    const int level = a.state["guild_skills"][row["extra_skill_id"].Text()].Int();
    if (level > 0) bonus.Add(row["skill"].Text(), level * row["num_incr"].Int());
  }
}

void CountInTeam(const Account& a, const JsonNode& hero) {
  // Has to come first. It resets the record to the hero's own stats; without that, each Recount
  // would pile its bonuses on those of the last.
  CountHero(a.tables, hero);
  Bonus bonus(hero);
  AddEquipment(a, hero, bonus);
  AddTreasuresAndBonds(a, hero, bonus);
  AddSupport(a, bonus);
  AddGuildSkills(a, bonus);
  if (hero["team_pos"].Int() == a.user["captain_pos"].Int()) {
    for (const char* stat : kGrowing) bonus.AddPercent(stat, a.tables.OfServer("training")["captain_percent"].Int());
  }
  bonus.Apply();
}

// Only the active beast wears the equipment.
void CountBeast(const Tables& tables, JsonNode beast, const JsonNode& equipment) {
  // A copy, because the row in the tables is shared by all beasts of this kind. Starting from it
  // each time also keeps repeated counts from adding up.
  JsonNode attribute = tables.Find(GiftItemType::GodPet, beast["godpet_id"].Int())["attribute"].Clone();
  const JsonNode equation = RowWith(tables.Rule("collection_godpet_up_star_equation"), "star", beast["star"].Int());
  for (const JsonNode& term : equation["base"].Items()) {
    const std::string stat = term["attribute"].Text();
    const float base = attribute[stat].Float(), number = term["number1"].Float();
    const float atStar = term["operator"].Text() == "multiple" ? base * number : base + number;
    // Level 1 adds nothing. A beast with 275 attack at its star and 15 per level has 275 + 4 * 15
    // = 335 at level 5. Fractions are cut off, not rounded.
    attribute.Set(stat, static_cast<int>(atStar + (beast["level"].Float() - 1) * term["number2"].Float()));
  }
  // Comes after star and level, so that what the equipment adds isn't multiplied by them.
  for (const JsonNode& equip : equipment.Items()) {
    const std::string stat = equip["attribute"].Text();
    if (beast["used"].Bool() && equip["used"].Bool())
      attribute.Set(stat, attribute[stat].Int() + equip["value_up"].Int());
  }
  beast.Set("attribute", attribute).Set("force", ForceOf(attribute));
}

// A skill's effects as a battle reads them, stronger with each level.
JsonNode EffectsAt(const JsonNode& effects, int level) {
  JsonNode skills = JsonNode::NewList();
  for (const JsonNode& source : effects.Items()) {
    // `parameter` is a handle into the clone, so setting its value changes the effect that is
    // returned and leaves the table alone.
    JsonNode effect = source.Clone(), parameter = effect["parameter"];
    // Level 1 has the listed value: 10 that grows by 2 is 14 at level 3.
    parameter.Set("value", parameter["value"].Double() + effect["grows"].Double() * (level - 1));
    effect.Remove("grows");
    skills.Add(effect);
  }
  return skills;
}

}  // namespace

void CountHero(const Tables& tables, JsonNode hero) {
  const int id = hero["char_id"].Int();
  const BaseCharacter* source = tables.Hero(id);
  // A hero without a template keeps its record as it was.
  if (!source) return;

  CharacterProgress progress;
  progress.star = hero["star"].Int(1);
  progress.level = hero["level"].Int(1);
  progress.levelUpgrade = hero["level_upgrade"].Int();
  // Copied, since CountStats writes its results into `stats` and the template must stay as it is.
  CharacterAttribute stats = source->attribute;
  CharacterUtil::CountStats(tables.Rules(), *source, progress, stats);
  // What was cultivated is added after CountStats, so neither star nor level multiplies it.
  stats.hp += hero["hp_upgrade"].Int();
  stats.attack += hero["attack_upgrade"].Int();
  stats.defense += hero["defense_upgrade"].Int();
  stats.hpRegeneration += hero["hp_regeneration_upgrade"].Int();

  const JsonNode& row = tables.Find(GiftItemType::Hero, id);
  // The clone keeps those members of the template's attribute that aren't overwritten below.
  JsonNode block = row["attribute"].Clone();
  block.Set("hp", stats.hp).Set("attack", stats.attack).Set("defense", stats.defense);
  block.Set("hp_regeneration", stats.hpRegeneration).Set("crit", stats.crit).Set("accuracy", stats.accuracy);
  block.Set("enduring", stats.enduring).Set("dodges", stats.dodges);
  // The mark of a full amulet set goes away here, and AddEquipment sets it again if the set is
  // still whole.
  hero.Set("attribute", block).Set("force", stats.Force()).Set("hit", row["hit"]).Remove("amulets_id");

  JsonNode effects;  // those of the highest star that the hero has reached
  for (const auto& [star, list] : tables.OfServer("skills")[std::to_string(id)].Members()) {
    // The last match wins, so this relies on the stars coming in rising order.
    if (star.Int() <= progress.star) effects = list;
  }
  hero.Set("skills", EffectsAt(effects, hero["level_skill"].Int(1)));
}

JsonNode Account::ActiveBeast() { return RowWith(Beasts(GiftItemType::GodPet), "used", 1); }

void Account::Recount() {
  // Bench and supporters get their own stats only; equipment, treasures, bonds and guild skills
  // count for the team alone.
  for (const char* list : {"collection_character", "collection_support"}) {
    for (const JsonNode& hero : user[list].Items()) CountHero(tables, hero);
  }
  const JsonNode beasts = Beasts(GiftItemType::GodPet), equipment = Beasts(GiftItemType::GodPetEquip);
  // Before the sum below, which reads the active beast's force from its record.
  for (const JsonNode& beast : beasts.Items()) CountBeast(tables, beast, equipment);

  int force = ActiveBeast()["force"].Int();
  for (const JsonNode& hero : user["collection_team"].Items()) {
    CountInTeam(*this, hero);
    force += hero["force"].Int();
  }
  user.Set("team_force", force);
}

JsonNode Account::Fighters() {
  Recount();
  // Clones, so that nothing a battle does to its fighters reaches the player's records.
  JsonNode fighters = user["collection_team"].Clone();
  JsonNode beast = ActiveBeast().Clone();
  // A beast doesn't fight alone: with an empty team the list stays empty.
  if (!beast || fighters.Size() == 0) return fighters;
  const JsonNode skills = beast["skills"], skill = RowWith(skills, "used", 1);
  // The position, from 0, among all the beast's skills. It is taken before "skills" in the copy is
  // replaced by the effects of the chosen one.
  const auto index = std::ranges::find(skills.Items(), skill) - skills.Items().begin();
  beast.Set("team_pos", kPlaceOfBeast).Set("skill_name", skill["name"]).Set("skill_index", index);
  beast.Set("skills", EffectsAt(tables.OfServer("beasts")["skills"][skill["id"].Text()], 1));
  return fighters.Add(beast);
}
