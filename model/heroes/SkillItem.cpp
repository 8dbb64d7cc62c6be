/*
 * Reads one effect of a skill from the data and puts it into words for display. ParseData fills
 * the fields, and the two info functions share KindText: if it names the effect, that text is the
 * whole answer, otherwise they describe the changed attribute. The attribute's number and its name
 * in the data are converted through one table, in both directions.
 */
#include "model/heroes/SkillItem.h"

#include "core/DisplayTables.h"
#include "engine/text/TextTable.h"

static_assert(ICombatItem<SkillItem>);

namespace {

// What the data files call the attributes, in the order of their numbers.
constexpr int kFirstNamed = static_cast<int>(SkillAttr::Attack);
// A name's place plus kFirstNamed is its SkillAttr, so the order must match the enum. The
// assertion below checks the count, not the order.
constexpr std::string_view kNames[] = {
    "attack",   "defense", "hp_regeneration",   "attack_speed", "crit",     "crit_damage", "enduring",
    "accuracy", "dodges",  "armor_penetration", "armor",        "haunting", "min_damage",  "all"};
static_assert(std::size(kNames) == static_cast<int>(SkillAttr::All) - kFirstNamed + 1);

// Names a stun, a silence and the like. There is no text for an effect that is described by the attribute it changes.
std::string KindText(const SkillItem& skill) {
  switch (skill.calculation) {
    case SkillCal::Change:
      return Text("ui_tru_theo_hiep", skill.num_turn);
    case SkillCal::Stun:
      return Text("ui_choang", skill.num_turn);
    case SkillCal::Slient:
      return Text("ui_cam_nin", skill.num_turn);
    case SkillCal::Restore:
      return Text("ui_hoi_mau", skill.num_turn);
    default:
      return {};
  }
}

// A value of 0 counts as a decrease.
std::string Direction(const SkillItem& skill) { return Text(skill.value > 0 ? "ui_up" : "ui_giam"); }

}  // namespace

void SkillItem::ParseData(const JsonNode& data) {
  team = static_cast<SkillTeam>(data["team"].Int());
  affect = static_cast<SkillAffect>(data["affect"].Int());

  const JsonNode& parameter = data["parameter"];
  calculation = static_cast<SkillCal>(parameter["calculation"].Int());
  type = parameter["operator"].Text() == "percent" ? SkillOpe::Bonus : SkillOpe::Add;
  value = parameter["value"].Float();
  // A percentage is kept as a fraction, 20 as 0.2; GetEffectInfo2 multiplies it by 100 again for
  // display.
  if (type == SkillOpe::Bonus) value /= 100;

  num_turn = data["num_turn"].Count();
  num_random = data["num_random"].Count();
  num_effect = data["num_effect"].Count();
  property = GetAttrType(parameter["type"].Text());
  icon = data["icon"].Int();
}

// Clears what a run leaves behind and keeps the values that were read.
void SkillItem::Reset() {
  valueDiff = 0;
  isRun = false;
}

SkillItem SkillItem::SkillCopy(const SkillItem& source) {
  SkillItem copy = source;
  copy.num_effect = 0;
  return copy;
}

SkillAttr SkillItem::GetAttrType(std::string_view name) {
  const auto known = std::ranges::find(kNames, name);
  // A name that is not in the table, "hp" included, becomes HP.
  return known == std::end(kNames) ? SkillAttr::HP : static_cast<SkillAttr>(known - kNames + kFirstNamed);
}

std::string SkillItem::GetNameAttrType() const {
  if (property == SkillAttr::HP) return Text("ui_mau");
  const int place = static_cast<int>(property) - kFirstNamed;
  // A number outside the table gives an empty name instead of reading past its end.
  return place >= 0 && place < static_cast<int>(std::size(kNames)) ? GetNamePromoteType(kNames[place]) : std::string();
}

std::string SkillItem::GetEffectInfo() const {
  const std::string kind = KindText(*this);
  return !kind.empty() ? kind : FillText("{0} {1} {2}", {Direction(*this), GetNameAttrType(), num_turn});
}

std::string SkillItem::GetEffectInfo2() const {
  const std::string kind = KindText(*this);
  if (!kind.empty()) return kind;
  const bool isPercent = type == SkillOpe::Bonus;
  // The first three arguments are in the order of GetEffectInfo, but the turns are printed first.
  // A value of 0.2 over 3 turns shows as "#3", direction, name and "20%", followed by valueDiff.
  return FillText("#{2} {0} {1} {3}{4} => {5}", {Direction(*this), GetNameAttrType(), num_turn,
                                                 isPercent ? value * 100 : value, isPercent ? "%" : "", valueDiff});
}
