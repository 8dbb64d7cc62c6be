#include "features/equipment/Outfit.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <map>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/WornValues.h"

namespace {

using Stats = CharacterAttribute;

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

int AmuletKind(const EquipItem& piece) { return piece.amulet ? piece.amulet->itemId : 0; }

}  // namespace

Outfit::Outfit(int teamSlot) {
  if (const auto* pieces = EquipmentHelper::Instance().GetItemsInTeamSlot(teamSlot)) worn = *pieces;
  const auto hero = EquipmentHelper::GetCharacterInPos(teamSlot);
  if (!hero) return;
  BaseCharacter bare = *hero;
  bare.teamPos = -1;
  CharacterUtil::ResetCharacterOutTeam(bare);
  own = bare.attribute;
}

Outfit::Worth Outfit::Of(const EquipmentHelper::Worn& pieces) const {
  Sum sum{own};
  for (const ItemValue& value : WornValues(pieces)) sum.Add(value);
  return {sum.added.Force(), sum.added.attackSpeed};
}

Outfit::Worth Outfit::With(EquipPos pos, const EquipmentHelper::Equip& piece) const {
  EquipmentHelper::Worn pieces = worn;
  pieces.at(static_cast<size_t>(pos)) = piece;
  return Of(pieces);
}

// A set may need several new pieces before it adds anything, so whole outfits are compared, not one piece after
// another.
EquipmentHelper::Worn Outfit::Best() const {
  EquipmentHelper::Worn best = worn, tried = worn;
  Worth most = Of(worn);
  const Choices choices = WorthTrying();
  const std::function<void(size_t)> tryFrom = [&](size_t place) {
    if (place < tried.size()) {
      for (const EquipmentHelper::Equip& piece : choices[place]) {
        tried[place] = piece;
        tryFrom(place + 1);
      }
    } else if (const Worth worth = Of(tried); worth > most) {
      most = worth;
      best = tried;
    }
  };
  tryFrom(0);
  return best;
}

// A set counts amulets of one kind, on at least two places, or stars, on all five. Of the pieces that are alike in what
// counts, only the strongest can be part of the best outfit. That leaves few enough to try them all.
Outfit::Choices Outfit::WorthTrying() const {
  Choices all;
  std::map<int, int> placesWith;  // by kind of amulet
  int starsEverywhere = std::numeric_limits<int>::max();
  for (size_t place = 0; place < all.size(); ++place) {
    all[place] = EquipmentHelper::Instance().GetFreeEquipsByPos(static_cast<EquipPos>(place));
    if (worn[place]) all[place].insert(all[place].begin(), worn[place]);
    std::map<int, int> kinds;
    int stars = 0;
    for (const auto& piece : all[place]) {
      kinds[AmuletKind(*piece)] = 1;
      stars = std::max(stars, piece->star);
    }
    for (const auto& [kind, one] : kinds) placesWith[kind] += one;
    starsEverywhere = std::min(starsEverywhere, stars);
  }

  Choices strongest;
  for (size_t place = 0; place < all.size(); ++place) {
    const auto worth = [&](const auto& piece) { return With(static_cast<EquipPos>(place), piece); };
    std::map<std::pair<int, int>, EquipmentHelper::Equip> alike;
    for (const auto& piece : all[place]) {
      const int kind = AmuletKind(*piece);
      auto& best = alike[{placesWith[kind] > 1 ? kind : 0, std::min(piece->star, starsEverywhere)}];
      if (!best || worth(piece) > worth(best)) best = piece;
    }
    if (alike.empty()) strongest[place].push_back(nullptr);
    for (const auto& [likeness, piece] : alike) strongest[place].push_back(piece);
  }
  return strongest;
}
