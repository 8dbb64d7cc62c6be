/*
 * Adds up what a hero's growth has cost and turns it into the list that a rebirth hands back; a
 * separate path melts heroes and pieces into points and experience. For the rebirth, five steps
 * fill one Spent in turn, and RebirthYield cuts the sums to the shares set in the rules. Their
 * order matters: the stars overwrite the rice that the levels have left, and the result keeps the
 * order in which entries were added. Experience is cut as soon as it is added, rice and bag items
 * at the end, while hero pieces and gold stay whole.
 */
#include "model/heroes/CharacterYields.h"

#include <climits>

#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFault.h"
#include "model/tables/Lookup.h"

namespace {

// Sums are kept in 64 bits here, but a gift holds an int, so larger amounts stop at INT_MAX
// instead of wrapping.
GiftItem Gift(GiftItemType type, int itemId, int64_t number) {
  return {.type = type, .itemId = itemId, .number = static_cast<int>(std::min<int64_t>(number, INT_MAX))};
}

// Multiplies first, so that the fraction is lost once, at the end: 7 at 50 percent gives 3.
int64_t Percent(int64_t amount, int percent) { return amount * percent / 100; }

// Adds the amount to the gifts that have the same item id, whatever their kind, or else appends a new gift.
void AddItem(std::vector<GiftItem>& gifts, const GiftItem& more) {
  bool isThere = false;
  for (GiftItem& gift : gifts) {
    if (gift.itemId != more.itemId) continue;
    gift.number = AddClamped(gift.number, more.number);
    isThere = true;
  }
  if (!isThere) gifts.push_back(more);
}

// Reports a row that the rules lack. The step that it belongs to then counts as free.
template <class Row>
const Row* Known(const Row* row, const char* what, int number) {
  if (!row) ReportDataFault("the rules have no {} {}", what, number);
  return row;
}

// What a hero's growth has taken.
struct Spent {
  std::vector<GiftItem> gifts;
  int64_t rice = 0;
  int64_t gold = 0;  // the price of undoing it
};

void AddLevels(Spent& spent, const BaseConfig& rules, const BaseCharacter& hero) {
  constexpr int kRicePerExp = 10;
  // At level 1 the experience gathered so far is not given back either.
  if (hero.level == 1) return;
  int64_t exp = hero.currentExp;
  for (const auto& [level, row] : rules.configLevelCharacters) {
    // The row of the hero's own level counts too: level 3 with rows worth 300 and 30 left over
    // makes 330.
    if (level <= hero.level) exp += row.exp;
  }
  spent.gifts.push_back(Gift(GiftItemType::EXP, 0, Percent(exp, rules.configExtractCharacter.exp)));
  spent.rice = kRicePerExp * exp;
}

void AddStars(Spent& spent, const BaseConfig& rules, const BaseCharacter& hero) {
  if (hero.star < 2) return;
  spent.rice = 0;  // a hero with stars gets back the rice of its stars, but not that of its levels
  int64_t pieces = 0;
  // A row holds the price of reaching its star, and the first star has none, so a hero with 3
  // stars reads rows 3 and 2.
  for (int star = hero.star; star >= 2; --star) {
    const ConfigStar* rule = Known(rules.StarConfigAtStar(star), "star", star);
    if (!rule) continue;
    for (const GiftItem& condition : rule->conditions) {
      if (condition.type == GiftItemType::Food) spent.rice += condition.number;
      if (condition.type == GiftItemType::HeroPiece) pieces += condition.number;
      if (condition.type == GiftItemType::Item) AddItem(spent.gifts, condition);
    }
  }
  spent.gifts.push_back(Gift(GiftItemType::HeroPiece, hero.charID, pieces));
  if (const int* coin = Find(rules.configExtractCharacter.coin, hero.color))
    spent.gold += int64_t{hero.star - 1} * *coin;
}

void AddBreakthroughs(Spent& spent, const BaseConfig& rules, const BaseCharacter& hero) {
  constexpr int kGoldForEach = 20;
  // Kept apart from the gifts, so that a material also used for stars gets an entry of its own,
  // while repeats among the breakthroughs merge: 3 and 3 become 6.
  std::vector<GiftItem> materials;
  for (int level = hero.levelUpgrade; level >= 1; --level) {
    const ConfigUpgradeLevel* rule = Known(rules.LevelDotPha(level), "breakthrough", level);
    if (!rule) continue;
    for (const GiftItem& required : rule->require) {
      AddItem(materials, Gift(GiftItemType::Item, required.itemId, required.number));
    }
  }
  spent.gifts.insert(spent.gifts.end(), materials.begin(), materials.end());
  spent.gold += kGoldForEach * hero.levelUpgrade;
}

void AddSkill(Spent& spent, const BaseConfig& rules, const BaseCharacter& hero) {
  for (int level = hero.levelSkill; level >= 2; --level) {
    if (const auto* rule = Known(rules.LevelSkillAtLevel(level), "skill level", level)) {
      // Not merged: an item needed at two levels is listed twice, the higher level first.
      spent.gifts.push_back(Gift(GiftItemType::Item, rule->items_id, rule->number_require));
    }
  }
}

void AddCultivation(Spent& spent, const BaseConfig& rules, const BaseCharacter& hero) {
  // Leaves before the lookup, so a missing rule is not reported for a hero without cultivation.
  if (hero.upgradeTime == 0) return;
  if (const auto* rule = Known(rules.BoiDuong(), "cultivation", 1)) {
    spent.gifts.push_back(Gift(GiftItemType::Item, rule->items_id, int64_t{rule->number_require} * hero.upgradeTime));
  }
}

}  // namespace

std::vector<GiftItem> CharacterUtil::ExtractCharacterData(const BaseCharacter& hero) {
  return RebirthYield(BaseConfig::Instance(), hero);
}

std::vector<GiftItem> RebirthYield(const BaseConfig& rules, const BaseCharacter& hero) {
  Spent spent;
  for (const auto add : {AddLevels, AddStars, AddBreakthroughs, AddSkill, AddCultivation}) add(spent, rules, hero);

  const ConfigExtractCharacter& shares = rules.configExtractCharacter;
  std::vector<GiftItem> gifts = std::move(spent.gifts);
  if (spent.rice != 0) gifts.push_back(Gift(GiftItemType::Food, 0, Percent(spent.rice, shares.rice)));
  gifts.push_back(Gift(GiftItemType::Gold, 0, spent.gold));

  for (GiftItem& gift : gifts) {
    // The type is checked first because hero pieces carry a hero id, which can equal an item id.
    // Items without a share stay whole.
    const int* share = gift.type == GiftItemType::Item ? Find(shares.items, gift.itemId) : nullptr;
    if (share) gift.number = static_cast<int>(Percent(gift.number, *share));
  }
  return gifts;
}

std::vector<GiftItem> CharacterUtil::FurnaceCharacterData(std::span<const ItemPtr> heroesAndPieces) {
  const BaseConfig& rules = BaseConfig::Instance();
  int64_t points = 0, exp = 0;
  for (const ItemPtr& item : heroesAndPieces) {
    if (const auto* hero = dynamic_cast<const BaseCharacter*>(item.get())) {
      points += rules.FurnacePoint("character_furnace", hero->color);
      // Unlike in a rebirth, the experience is not cut to a share.
      if (hero->level >= 2) exp += int64_t{LevelToTotalExp(hero->level)} + hero->currentExp;
    } else if (const auto* piece = dynamic_cast<const CharacterPiece*>(item.get())) {
      // Pieces take their quality from the hero they belong to; those of an unknown hero earn
      // nothing.
      const BaseCharacter* resource = GetCharInfoWithID(piece->charID);
      if (resource)
        points += int64_t{rules.FurnacePoint("character_pieces_furnace", resource->color)} * piece->quantity;
    }
  }
  std::vector<GiftItem> gifts;
  if (points >= 1) gifts.push_back(Gift(GiftItemType::Martial, 0, points));
  if (exp >= 1) gifts.push_back(Gift(GiftItemType::EXP, 0, exp));
  return gifts;
}
