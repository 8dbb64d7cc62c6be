#include "features/equipment/Outfit.h"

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
  for (const ItemValue& value : WornValues(pieces)) sum.Add(value);
  return {sum.added.Force(), sum.added.attackSpeed};
}
