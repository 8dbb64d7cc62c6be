/*
 * Reads the single records of the rules from JSON and does the small sums that belong to them.
 * BaseConfig calls most of the ParseData methods while it fills its tables. Costs and gains mostly
 * pass through Amount, which reports a negative number and makes it 0. Apply, GainOf and
 * ExpOfColor then work on the stored values alone.
 */
#include "model/tables/ConfigRecords.h"

#include "engine/Numbers.h"
#include "model/items/EquipItem.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataFault.h"

namespace {

// What a player pays or gets is never below 0, whatever the data says.
int Amount(const JsonNode& node, std::string_view key) {
  // A price of -50 is reported with its key and then counts as 0, so paying it can't add to what
  // the player has.
  const int amount = node[key].Int();
  if (amount < 0) ReportDataFault("{} {} is below 0", key, amount);
  return std::max(amount, 0);
}

}  // namespace

void ConfigStar::ParseData(const JsonNode& node) {
  star = node["star"].Count();
  charLevel = node["char_level"].Count();
  conditions = ParseList<GiftItem>(node["conditions"]);
}

void ConfigSupportSlot::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  maxSlot = node["max_slot"].Count();
  rice = Amount(node, "rice");
}

void ConfigTeamSlot::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  maxSlot = node["max_slot"].Count();
}

void ConfigUpLevelSkill::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  items_id = node["items_id"].Int();
  number_require = Amount(node, "number_require");
  percent = node["percent"].Int();
}

void ConfigUpgradeLevel::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  require = ParseList<GiftItem>(node["require"]);
}

void ConfigUpdateChar::ParseData(const JsonNode& node) {
  items_id = node["items_id"].Int();
  number_require = Amount(node, "number_require");
  coin = Amount(node, "coin");
}

void ConfigLevel::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  exp = Amount(node, "exp");
}

void ConfigUpLevelAccessory::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  exp1 = Amount(node, "exp1");
  exp2 = Amount(node, "exp2");
  exp3 = Amount(node, "exp3");
  exp4 = Amount(node, "exp4");
}

// Colours 3 and 4 share the third column, so the column number falls behind the colour: colour 5
// reads exp4.
int ConfigUpLevelAccessory::ExpOfColor(int color) const {
  switch (color) {
    case 1:
      return exp1;
    case 2:
      return exp2;
    case 3:
    case 4:
      return exp3;
    case 5:
      return exp4;
    default:
      return 0;
  }
}

void ConfigLevelGuild::ParseData(const JsonNode& node) {
  id = node["id"].Int();
  level = node["level"].Count();
  exp = Amount(node, "exp");
  num_member = node["num_member"].Count();
}

void ConfigHobnob::ParseData(const JsonNode& node) {
  start_time = node["start_time"].Count();
  end_time = node["end_time"].Count();
  turn_drink = node["turn_drink"].Count();
}

void UpStartBaseObject::ParseData(const JsonNode& node) {
  attribute = node["attribute"].Text();
  type = CharacterAttribute::TypeByName(attribute);
  baseOperator = node["operator"].Text();
  number = node["number"].Float();
}

// Returns the whole new stat, not just the gain. With number 0.5 and "multiple", 100 becomes 100 +
// 50 = 150; with number 15 and another operator it becomes 115.
float UpStartBaseObject::Apply(float stat) const {
  return stat + (baseOperator == "multiple" ? stat * number : number);
}

void UpStartClassObject::ParseData(const JsonNode& node) {
  charClass = node["char_class"].Int();
  listBase = ParseList<UpStartBaseObject>(node["lists"]);
}

void ConfigEquationUpStart::ParseData(const JsonNode& node) {
  star_min = node["star_min"].Count();
  listBase = ParseList<UpStartBaseObject>(node["base"]);
  listClass = ParseList<UpStartClassObject>(node["class"]);
}

void ConfigLegendStar::ParseData(const JsonNode& node) {
  value = node["value"].Double();
  isPercent = node["operator"].Text() == "percent";
}

// Returns only the gain. At 5 percent, a base of 250 gives 5 * 2.5 = 12.5, and half to even makes
// that 12. Dividing by 100.0 keeps the fraction that whole-number division would drop. Without
// percent the base plays no part.
int ConfigLegendStar::GainOf(int baseValue) const {
  return ToInt(RoundHalfEven(value * (isPercent ? baseValue / 100.0 : 1)));
}

void ConfigLegendSet::ParseData(const JsonNode& node) {
  num_star = node["num_star"].Count();
  for (const JsonNode& stat : node["require"].Items()) {
    // Appends without clearing, so a set has to be parsed into a fresh record, as ParseList gets
    // them in BaseConfig.
    require.push_back({.type = stat["type"].Text(), .value = stat["value"].Text(), .ope = stat["operator"].Text()});
  }
}

// If a list names something twice, the first item counts, but the last price.
void ConfigExtractCharacter::ParseData(const JsonNode& config) {
  const JsonNode& shares = config["EXTRACT_USER_RATIO"];
  exp = shares["CARD_EXP"]["percent"].Int();
  rice = shares["RICE"]["percent"].Int();
  // Needed before emplace, which leaves an existing share as it is: a changed percentage would
  // otherwise be ignored on the next parse.
  items.clear();
  for (const JsonNode& share : shares["ITEMS"].Items()) items.emplace(share["id"].Int(), share["percent"].Int());
  coin.clear();
  for (const JsonNode& price : config["config_furnace"]["coin_extract_character"].Items()) {
    coin[price["color"].Int()] = price["point"].Int();
  }
}

void ConfigDrop::ParserData(const JsonNode& node, std::string_view key) {
  // The data says "soul" for what the code calls Mana. A key that matches none of the four becomes
  // Other.
  type = key == "silver"  ? DropItemType::Silver
         : key == "food"  ? DropItemType::Food
         : key == "soul"  ? DropItemType::Mana
         : key == "heart" ? DropItemType::Heart
                          : DropItemType::Other;
  min = Amount(node, "min");
  max = Amount(node, "max");
  // The data gives percent: 25 becomes a chance of 0.25.
  rate = node["rate"].Float() / 100;
}

// A second call resets a switch that is missing from its data to its default, whereas the VIP
// level below keeps its value.
void ConfigFeatureGame::ParseDataRS(const JsonNode& fg) {
  paymentOn = fg["op"].Int();
  giftcodeOn = fg["og"].Int();
  introOn = fg["oi"].Int();
  eventOn = fg["oe"].Int();
  communityOn = fg["of"].Int();
  recruitOn = fg["or"].Int();
  // The current value is passed as the fallback, so without the key it stays, at first 10.
  vipReportError = fg["vr"].Int(vipReportError);
  // These are on unless the operator switches them off.
  robItem = fg["stole_item"].Int(1);
  updateLegendItem = fg["equipment_update_reset"].Int(1);
  upstarLegendItem = fg["equipment_upstar"].Int(1);
  svs = fg["tournament"].Int(1);
  arena = fg["arena_server"].Int(1);
  globalBoss = fg["boss_server"].Int(1);
}

// Comes after ParseDataRS, whose VIP level for error reports it may replace; in the opposite order
// the start-up value would win. Each missing key keeps the value already there, and the on and off
// switches aren't touched.
void ConfigFeatureGame::ParseData(const JsonNode& featureGame) {
  vipReportError = featureGame["VIP_REPORT_ERROR"].Count(vipReportError);
  turnSkip = featureGame["TURN_SKIP"].Count(turnSkip);
  vipSkip = featureGame["TURN_SKIP_VIP"].Count(vipSkip);
  levelScanTamBao = featureGame["LEVEL_SCAN_ACTIVITY"].Count(levelScanTamBao);
  vipScanTamBao = featureGame["VIP_SCAN_ACTIVITY"].Count(vipScanTamBao);
}
