#include "features/equipment/Outfit.h"

#include <algorithm>
#include <map>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AmuletItem.h"
#include "model/items/GemItem.h"
#include "model/tables/BaseConfig.h"

namespace {

using Stats = CharacterAttribute;

// The first five stand in the order of the places that raise them.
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
  void AddAll(const auto& values) {
    for (const ItemValue& value : values) Add(value);
  }

  void AddPiece(const EquipItem& piece, size_t place) {
    added.*kAmounts[place].second +=
        static_cast<int>(piece.GetValue()) + (piece.amulet ? piece.amulet->GetValue(piece.pos) : 0);
    const EquipLegendInfo& hidden = piece.legendInfo;
    if (!hidden.type.empty()) Add({hidden.type, JsonNode(hidden.value).Float(), hidden.ope});
    for (const auto& gem : piece.collection_gems) {
      if (gem) AddAll(gem->values);
    }
  }

  void AddSets(const EquipmentHelper::Worn& pieces) {
    std::map<int, int> carriers;  // by amulet
    for (const auto& piece : pieces) {
      if (!piece || !piece->amulet) continue;
      const AmuletItemValue& set = piece->amulet->value;
      const int count = ++carriers[piece->amulet->itemId];
      if (count == 2) AddAll(set.cell_open_2);
      if (count == 4) AddAll(set.cell_open_4);
      if (count == 5) AddAll(set.cell_open_5);
    }
    for (const JsonNode& set : BaseConfig::Instance().legendSetBonus["lists"].Items()) {
      const auto hasStars = [&](const auto& piece) { return piece && piece->star >= set["num_star"].Int(); };
      if (std::ranges::all_of(pieces, hasStars)) AddAll(ItemValue::ParseValues(set["require"]));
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
  BaseCharacter bare = *hero;
  bare.teamPos = -1;
  CharacterUtil::ResetCharacterOutTeam(bare);
  own = bare.attribute;
}

Outfit::Worth Outfit::With(EquipPos pos, const EquipmentHelper::Equip& piece) const {
  EquipmentHelper::Worn pieces = worn;
  pieces.at(static_cast<size_t>(pos)) = piece;
  Sum sum{own};
  for (size_t place = 0; place < pieces.size(); ++place) {
    if (pieces[place]) sum.AddPiece(*pieces[place], place);
  }
  sum.AddSets(pieces);
  return {sum.added.Force(), sum.added.attackSpeed};
}
