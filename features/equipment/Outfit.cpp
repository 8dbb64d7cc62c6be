/*
 * Adds up what a set of worn pieces gives a hero and rates outfits by the force and speed of that
 * sum. The constructor copies the worn places and the hero's stats once, so an Outfit describes
 * that moment and a new one is needed after a change. Every rating goes through AddedBy, which
 * takes the values of all pieces together, since a set counts only as a whole. Best climbs from
 * the worn outfit by mixing in the candidates of MatchingPieces.
 */
#include "features/equipment/Outfit.h"

#include <algorithm>
#include <map>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Growth.h"
#include "model/items/WornValues.h"

namespace {

using Stats = CharacterAttribute;

// Stats held as whole numbers. Only these can come as a percentage; the rates below are added as
// they are, and a type in neither table adds nothing.
constexpr std::pair<ItemValue::Type, int Stats::*> kAmounts[] = {
    {ItemValue::Hp, &Stats::hp},
    {ItemValue::Attack, &Stats::attack},
    {ItemValue::Defense, &Stats::defense},
    {ItemValue::HpRegen, &Stats::hpRegeneration},
    {ItemValue::AtkSpeed, &Stats::attackSpeed},
    {ItemValue::ArmorPenetration, &Stats::armorPenetration}};
constexpr std::pair<ItemValue::Type, float Stats::*> kRates[] = {
    {ItemValue::Crit, &Stats::crit},         {ItemValue::CritDamage, &Stats::critDamage},
    {ItemValue::Enduring, &Stats::enduring}, {ItemValue::Accuracy, &Stats::accuracy},
    {ItemValue::Dodges, &Stats::dodges},     {ItemValue::Armor, &Stats::armor}};

struct Sum {
  void Add(const ItemValue& value) {
    for (const auto& [type, amount] : kAmounts) {
      if (type != value.type) continue;
      // A percentage is taken of the stat without equipment, so pieces don't multiply each other.
      // With 250 attack, 5 percent gives 5 * 2.5 = 12.5, cut to 12. The cut is made for each
      // value, so two of them add 24, not 25.
      const float unit = value.operatorType == ItemValue::Percent ? static_cast<float>(own.*amount) / 100 : 1;
      added.*amount += static_cast<int>(value.value * unit);
    }
    for (const auto& [type, rate] : kRates) {
      if (type == value.type) added.*rate += value.value;
    }
  }

  const Stats& own;
  Stats added;
};

}  // namespace

Outfit::Outfit(int teamSlot) {
  if (const auto* pieces = EquipmentHelper::Instance().GetItemsInTeamSlot(teamSlot)) worn = *pieces;
  const auto hero = EquipmentHelper::GetCharacterInPos(teamSlot);
  if (!hero) return;
  current = hero->attribute;
  own = OwnStats(*hero);
}

CharacterAttribute Outfit::AddedBy(const EquipmentHelper::Worn& pieces) const {
  Sum sum{own};
  for (const ItemValue& value : WornValues(pieces)) sum.Add(value);
  return sum.added;
}

Outfit::Worth Outfit::Of(const EquipmentHelper::Worn& pieces) const {
  const CharacterAttribute added = AddedBy(pieces);
  return {added.Force(), added.attackSpeed};
}

EquipmentHelper::Worn Outfit::Changed(EquipPos pos, const EquipmentHelper::Equip& piece) const {
  EquipmentHelper::Worn pieces = worn;
  pieces.at(static_cast<size_t>(pos)) = piece;
  return pieces;
}

Outfit::Worth Outfit::With(EquipPos pos, const EquipmentHelper::Equip& piece) const { return Of(Changed(pos, piece)); }

CharacterAttribute Outfit::StatsWith(EquipPos pos, const EquipmentHelper::Equip& piece) const {
  CharacterAttribute stats = current;
  stats.Subtract(AddedBy(worn));
  stats.Add(AddedBy(Changed(pos, piece)));
  return stats;
}

// A set may need several new pieces before it adds anything, so pieces that go together are tried on every group of
// places at once. Trying all outfits there are would take seconds with a full bag.
EquipmentHelper::Worn Outfit::Best() const {
  const std::vector<EquipmentHelper::Worn> matching = MatchingPieces();
  EquipmentHelper::Worn best = worn;
  Worth most = Of(worn);
  for (bool isImproved = true; isImproved;) {
    isImproved = false;
    for (const EquipmentHelper::Worn& pieces : matching) {
      // The groups all start from the same outfit, while `best` may change between them.
      const EquipmentHelper::Worn before = best;
      // Each bit of `group` stands for a place: with five places it runs from 1 to 31, and 5
      // (binary 101) swaps places 0 and 2.
      for (unsigned group = 1; group < 1u << before.size(); ++group) {
        EquipmentHelper::Worn tried = before;
        for (size_t place = 0; place < tried.size(); ++place) {
          if ((group >> place & 1) != 0 && pieces[place]) tried[place] = pieces[place];
        }
        const Worth worth = Of(tried);
        // Only a strict gain is taken. This keeps the worn pieces on a tie, and it ends the outer
        // loop, as no outfit can come back.
        if (worth <= most) continue;
        most = worth;
        best = tried;
        isImproved = true;
      }
    }
  }
  return best;
}

// For each kind of amulet, and for each number of stars that a piece has, the strongest piece of each place that has as
// many. Those without any star are the strongest of all.
std::vector<EquipmentHelper::Worn> Outfit::MatchingPieces() const {
  std::array<std::vector<EquipmentHelper::Equip>, EquipmentHelper::nSlotEquip> pieces;
  std::map<int, EquipmentHelper::Worn> byAmulet, byStars = {{0, {}}};
  for (size_t place = 0; place < pieces.size(); ++place) {
    pieces[place] = EquipmentHelper::Instance().GetFreeEquipsByPos(static_cast<EquipPos>(place));
    if (worn[place]) pieces[place].push_back(worn[place]);
    // Only creates the key. All keys must exist before the next loop, where a piece of 2 stars
    // competes under 0, 1 and 2 but not under 3.
    for (const auto& piece : pieces[place]) byStars[piece->star];
  }
  for (size_t place = 0; place < pieces.size(); ++place) {
    const auto pos = static_cast<EquipPos>(place);
    for (const auto& piece : pieces[place]) {
      // The worth is worked out once per piece, with that piece alone swapped into the worn
      // outfit.
      const auto propose = [&, worth = With(pos, piece)](EquipmentHelper::Equip& strongest) {
        if (!strongest || worth > With(pos, strongest)) strongest = piece;
      };
      if (piece->amulet) propose(byAmulet[piece->amulet->itemId][place]);
      for (auto& [stars, strongest] : byStars) {
        if (stars <= piece->star) propose(strongest[place]);
      }
    }
  }
  std::vector<EquipmentHelper::Worn> all;
  for (const auto& [stars, pieces] : byStars) all.push_back(pieces);
  for (const auto& [amulet, pieces] : byAmulet) all.push_back(pieces);
  return all;
}
