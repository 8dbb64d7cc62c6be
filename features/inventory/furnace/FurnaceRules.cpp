/*
 * Builds the lists the furnace offers by filtering the player's collections and sorting them from
 * the least valuable up. Melting does both for the four melting lists, with a test and an order
 * for heroes or for treasures. The rebirth list is sorted the same way but not filtered by
 * quality.
 */
#include "features/inventory/furnace/FurnaceRules.h"

#include "model/heroes/CharacterPiece.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"

namespace {

bool IsWeakerHero(const ItemPtr& a, const ItemPtr& b) {
  const auto rank = [](const ItemPtr& thing) {
    const auto* hero = dynamic_cast<const BaseCharacter*>(thing.get());
    // A piece is no BaseCharacter, so it takes the rank of its hero in the tables.
    if (!hero) hero = DataManager::Instance().GetCharacterById(thing->ItemIDInt());
    return std::tie(hero->color, hero->force, hero->name);
  };
  return rank(a) < rank(b);
}

bool HeroMelts(int charId) {
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(charId);
  return hero && hero->color >= kLowestMeltingColor;
}

bool TreasureMelts(int accesId) {
  const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(accesId);
  return treasure && treasure->color >= kLowestMeltingColor && !AccessoryUtil::IsExpAccessory(accesId);
}

bool IsPlainerTreasure(const ItemPtr& a, const ItemPtr& b) {
  // The id breaks ties between treasures of one colour.
  const auto rank = [](int id) { return std::pair(DataManager::Instance().GetAccessoryById(id)->color, id); };
  return rank(a->ItemIDInt()) < rank(b->ItemIDInt());
}

std::vector<ItemPtr> Melting(std::vector<ItemPtr> things, bool (*melts)(int),
                             bool (*isLess)(const ItemPtr&, const ItemPtr&)) {
  // The filter must run before the sort: it drops ids the tables don't know, and both orders read
  // the table entry without a check.
  std::erase_if(things, [&](const ItemPtr& thing) { return !melts(thing->ItemIDInt()); });
  std::ranges::stable_sort(things, isLess);
  return things;
}

template <class Piece>
std::vector<ItemPtr> CopiesOf(const CollectionModel& stacks) {
  std::vector<ItemPtr> copies;
  // Callers lower the quantity of what they get, which must not reach the player's stacks.
  for (const auto& stack : stacks.ConvertType<Piece>()) copies.push_back(std::make_shared<Piece>(*stack));
  return copies;
}

std::vector<ItemPtr> Bench(bool areRaised) {
  std::vector<ItemPtr> heroes;
  for (const auto& hero : BaseUser::Instance().characterUnUse.ConvertType<BaseCharacter>()) {
    // Raised and unraised heroes part here, so no hero is offered for melting and for rebirth at
    // once.
    if (hero->CharUpdated() == areRaised) heroes.push_back(hero);
  }
  return heroes;
}

}  // namespace

bool IsPiece(const IBaseItem& thing) {
  return dynamic_cast<const CharacterPiece*>(&thing) || dynamic_cast<const AccessoryItemPiece*>(&thing);
}

std::vector<ItemPtr> HeroesToMelt() { return Melting(Bench(false), HeroMelts, IsWeakerHero); }

std::vector<ItemPtr> HeroPiecesToMelt() {
  return Melting(CopiesOf<CharacterPiece>(BaseUser::Instance().character_pieces), HeroMelts, IsWeakerHero);
}

std::vector<ItemPtr> TreasuresToMelt() {
  return Melting(AccessoryUtil::Instance().GetAccessUnUse().items, TreasureMelts, IsPlainerTreasure);
}

std::vector<ItemPtr> TreasurePiecesToMelt() {
  const CollectionModel& stacks = AccessoryUtil::Instance().GetPieceOrdered();
  return Melting(CopiesOf<AccessoryItemPiece>(stacks), TreasureMelts, IsPlainerTreasure);
}

std::vector<ItemPtr> HeroesForRebirth() {
  std::vector<ItemPtr> heroes = Bench(true);
  std::ranges::stable_sort(heroes, IsWeakerHero);
  return heroes;
}
