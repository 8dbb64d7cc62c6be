// What makes a hero stronger: levels, stars, cultivation, breakthroughs and the skill.

#include <algorithm>
#include <set>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/HeroWorth.h"
#include "model/tables/BaseConfig.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

using enum GiftItemType;

constexpr int kDone = 1;

// The hero is sought in the account that asks, so a uid it does not own gives an empty node, which
// the handlers turn into a refusal before they change anything.
JsonNode HeroOf(const Account& a, const JsonNode& body) { return a.Find(Hero, body["uchar_id"].Int()); }
// The pointer from the table is dereferenced untested, so the row must exist and carry a char_id
// that the hero table knows.
const BaseCharacter& TemplateOf(const Account& a, const JsonNode& hero) {
  return *a.tables.Hero(hero["char_id"].Int());
}

// The whole food list is checked first, then the rice is taken, and only then are the eaten heroes
// removed. In another order a refusal could cost the player heroes.
JsonNode UpLevel(Account& a, const JsonNode& body) {
  constexpr int kLevelled = 1, kOnlyExp = 2, kRiceIsShort = 3, kNoHero = 4, kAtTop = 5;
  JsonNode hero = HeroOf(a, body);
  if (!hero) return {{"up_level", kNoHero}};
  const BaseConfig& rules = a.tables.Rules();
  // A hero may rise to the account's level, but to 5 at least and never past the table's maximum:
  // an account of level 3 allows 5, and one of level 40 allows 40 if the table goes that far.
  const int before = hero["level"].Int(), cap = std::min(std::max(5, a.Level()), rules.MaxLevelCharacter());
  if (before >= cap) return {{"up_level", kAtTop}};

  std::set<int> food;
  int exp = 0;
  for (const JsonNode& uid : body["arr_uchar_id"].Items()) {
    const JsonNode one = RowWith(a.user["collection_character"], "uchar_id", uid.Int());
    // The test for an empty row comes first, as TemplateOf needs a real one. The hero cannot eat
    // itself.
    const bool isFood = one && TemplateOf(a, one).color == kPlainColor && uid.Int() != hero["uchar_id"].Int();
    // insert reports false for a uid that came before, so a hero listed twice is not counted
    // twice. One bad entry refuses the whole list.
    if (!isFood || !food.insert(uid.Int()).second) return {{"up_level", kNoHero}};
    exp += one["add_exp"].Int() + one["current_exp"].Int() + one["additional_exp"].Int();
  }
  if (food.empty()) return {{"up_level", kNoHero}};
  // Only the exp from food is paid for, since the hero's own leftover is added later. 200 exp
  // costs 2000 rice at level 35 and 3000 at level 36.
  if (!a.Take(Food, exp * (before <= 35 ? 10 : 15))) return {{"up_level", kRiceIsShort}};
  for (const int uid : food) a.TakeOne(Hero, uid);

  // What goes beyond the cap stays with the hero for later.
  int level = before;
  exp += hero["current_exp"].Int();
  // Each level is paid out of the exp. With 270 exp and next levels of 100 and 150, the hero rises
  // twice and keeps 20. The table needs an entry for each level up to the cap.
  while (level < cap && exp >= rules.ExpOfCharacterLevel(level + 1)->exp)
    exp -= rules.ExpOfCharacterLevel(++level)->exp;
  hero.Set("level", level).Set("current_exp", exp);
  // The mission counts once for a call, however many levels it brought.
  if (level > before) CountMission(a, MissionType::THANGCAPTHUYENVIEN);
  a.Recount();
  return {{"up_level", level > before ? kLevelled : kOnlyExp},
          {"level_current", level},
          {"current_exp", exp},
          {"rice", a.Count(Food)}};
}

JsonNode UpStar(Account& a, const JsonNode& body) {
  constexpr int kAtTop = 2, kPiecesAreShort = 3, kRiceIsShort = 4, kItemsAreShort = 5, kLevelIsLow = 6;
  JsonNode hero = HeroOf(a, body);
  if (!hero) return BadRequest();
  // This is the star being aimed at, so the rule row is the one for the next star, not the present
  // one.
  const int star = hero["star"].Int() + 1, id = hero["char_id"].Int();
  const JsonNode rule = RowWith(a.tables.Rule("STAR_REQUIRE_NEXT"), "star", star);
  if (!rule || star > TemplateOf(a, hero).maxStar) return {{"max_star", true}, {"up_star", kAtTop}};
  if (hero["level"].Int() < rule["char_level"].Int()) return {{"up_star", kLevelIsLow}};
  // All costs are counted before any is taken, and the first one that falls short decides the
  // answer.
  for (const JsonNode& cost : rule["conditions"].Items()) {
    const auto type = static_cast<GiftItemType>(cost["type"].Int());
    // Pieces are counted under the hero's own char_id, whatever id the rule gives. The same id
    // goes to Take below, so both look at the same pieces.
    if (a.Count(type, type == HeroPiece ? id : cost["id"].Int()) >= cost["number"].Int()) continue;
    return {{"up_star", type == HeroPiece ? kPiecesAreShort : type == Food ? kRiceIsShort : kItemsAreShort}};
  }
  a.Take(rule["conditions"], id);
  hero.Set("star", star);
  a.Recount();
  return {{"up_star", kDone}};
}

// The outcome waits until it is saved, or until the next one takes its place.
JsonNode Cultivate(Account& a, const JsonNode& body) {
  constexpr int kRefused = 2;
  JsonNode hero = HeroOf(a, body);
  const ConfigUpdateChar& rule = *a.tables.Rules().BoiDuong();
  const int times = body["number"].Int();
  const bool isHigh = body["high_up"].Int() == 1;
  // Only batches of 1, 10 and 100 exist, and 100 needs account level 60 or VIP 5.
  const bool isAllowed = times == 1 || times == 10 || (times == 100 && (a.Level() >= 60 || a.Vip() >= 5));
  const int gold = isHigh ? times * rule.coin : 0;
  // Gold is merely counted here, and the items are taken by the last test in the chain, so a wrong
  // batch or too little gold stops the call before items are spent.
  if (!hero || !isAllowed || a.Count(Gold) < gold || !a.Take(Item, times * rule.number_require, rule.items_id))
    return {{"upgrade", kRefused}};
  a.Take(Gold, gold);
  CountMission(a, isHigh ? MissionType::BOIDUONGCAOCAP : MissionType::BOIDUONG, times);

  Random dice = a.Dice();
  JsonNode outcome;
  for (const auto& [stat, range] : a.tables.OfServer("training")["cultivate"][isHigh ? "high" : "normal"].Members()) {
    int change = 0;
    // Each try is rolled by itself and the sum is kept. One roll multiplied by the batch would
    // make the extremes far more likely.
    for (int i = 0; i < times; ++i) change += dice.Range(range[0].Int(), range[1].Int() + 1);
    outcome.Set(stat.View(), change);
  }
  Increase(hero, "number_upgrade_used", times);
  // The account has one place for an outcome, so the hero's uid is stored with it and
  // SaveCultivation can tell whose it is.
  a.Part("cultivation").Set("uchar_id", hero["uchar_id"]).Set("outcome", outcome.Clone());
  return {{"upgrade", kDone}, {"result_upgrade", outcome}};
}

JsonNode SaveCultivation(Account& a, const JsonNode& body) {
  JsonNode hero = HeroOf(a, body), waiting = a.Part("cultivation");
  // An outcome rolled for one hero cannot be saved on another.
  if (!hero || !waiting["outcome"] || waiting["uchar_id"].Int() != hero["uchar_id"].Int()) return BadRequest();
  // The cap is asked for by number, counted from 1 in the order of this list, so "hp" is 1 and
  // "hp_regeneration" is 4. Reordering the names would swap their caps.
  for (int index = 0; const std::string stat : {"hp", "attack", "defense", "hp_regeneration"}) {
    const int cap = CharacterAttribute::CalcularNewMaxAttr(hero["level"].Int(), hero["level_upgrade"].Int(), ++index);
    const std::string key = stat + "_upgrade";
    // The sum stays between 0 and the cap. With a cap of 100, 90 and a change of 30 give 100,
    // while 40 and a change of -55 give 0.
    hero.Set(key, std::clamp(hero[key].Int() + waiting["outcome"][stat].Int(), 0, cap));
  }
  // Without this the same outcome could be saved again and again.
  waiting.Remove("outcome");
  a.Recount();
  return {};
}

JsonNode BreakThrough(Account& a, const JsonNode& body) {
  constexpr int kItemsAreShort = 2, kNoHero = 4, kAtTop = 5;
  JsonNode hero = HeroOf(a, body);
  if (!hero) return {{"up_upgrade_level", kNoHero}};
  const int level = hero["level_upgrade"].Int() + 1;
  const JsonNode rule = RowWith(a.tables.Rule("REQUIRE_ITEMS_UP_UPGRADE_LEVEL"), "level", level);
  if (!rule) return {{"up_upgrade_level", kAtTop}};
  // The loop below writes into the parts, so it works on a copy and leaves the shared table as it
  // is.
  const JsonNode price = rule["require"].Clone();
  for (JsonNode part : price.Items()) part.Set("type", static_cast<int>(Item));  // whether the table says so or not
  // The price is taken before the level is written, so a failed payment leaves the hero as it was.
  if (!a.Take(price)) return {{"up_upgrade_level", kItemsAreShort}};
  hero.Set("level_upgrade", level);
  a.Recount();
  return {{"up_upgrade_level", kDone}};
}

// The items are spent before the roll, so a failed try costs them too and leaves only more luck
// for the next one.
JsonNode UpSkill(Account& a, const JsonNode& body) {
  constexpr int kItemsAreShort = 2, kNoHero = 4, kFailed = 5, kAtTop = 6;
  JsonNode hero = HeroOf(a, body);
  if (!hero) return {{"up_level_skill", kNoHero}};
  const int level = hero["level_skill"].Int() + 1, luck = hero["percent_uplevel_skill"].Int();
  const ConfigUpLevelSkill* rule = a.tables.Rules().LevelSkillAtLevel(level);
  // There are two ceilings: the general rules must know the level, and the hero's template must
  // have skill data for it.
  if (!rule || level > std::ssize(TemplateOf(a, hero).dataLevelSkills)) return {{"up_level_skill", kAtTop}};
  if (!a.Take(Item, rule->number_require, rule->items_id)) return {{"up_level_skill", kItemsAreShort}};
  // Luck is added to the chance in percent. With 30 percent and a luck of 10, a roll of 39
  // succeeds and a roll of 40 fails.
  if (a.Dice().Range(0, 100) >= rule->percent + luck) {
    hero.Set("percent_uplevel_skill", luck + a.tables.OfServer("training")["skill_luck"].Int());
    return {{"up_level_skill", kFailed}};
  }
  // Success uses up the luck, and the next level starts from the bare chance.
  hero.Set("level_skill", level).Set("percent_uplevel_skill", 0);
  a.Recount();
  return {{"up_level_skill", kDone}};
}

const Routes routes = {
    {"area.pageUpLevelCharacterHandler.pageUpLevelChar", UpLevel},
    {"area.pageCharacterHandler.upStarCharacter", UpStar},
    {"area.pageCharacterHandler.UpgradeCharacter", Cultivate},
    {"area.pageCharacterHandler.saveUpgradeCharacter", SaveCultivation},
    {"area.pageCharacterHandler.upUpgradeLevelCharacter", BreakThrough},
    {"area.pageCharacterHandler.upLevelSkillCharacter", UpSkill},
};

}  // namespace
