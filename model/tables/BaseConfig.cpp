/*
 * Turns the rules from JSON into tables and answers lookups on them. ParseData, ParseDataLevel and
 * ParseDataRecruit fill separate tables, and each replaces what an earlier call of its own had
 * read. Most lookups hand out pointers into these tables, so a pointer must not be kept across the
 * next parse. What isn't found comes back as null, 0 or an empty string, and callers have to check
 * for it.
 */
#include "model/tables/BaseConfig.h"

#include "engine/Log.h"
#include "engine/Numbers.h"
#include "model/items/EquipItem.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataFault.h"
#include "model/tables/Lookup.h"

namespace {

// Entries of a list, each by its own number under `key`. Of two with one number the later counts.
template <class Record>
std::map<int, Record> ReadNumbered(const JsonNode& root, const char* list, const char* key) {
  if (root[list].Size() == 0) ReportDataFault("the rules have no {}", list);
  std::map<int, Record> records;
  for (const JsonNode& node : root[list].Items()) {
    Record record;
    record.ParseData(node);
    // The number is taken from the node because the template can't know which field of the record
    // holds it.
    const int number = node[key].Int();
    if (!records.insert_or_assign(number, std::move(record)).second) ReportDataFault("{} has {} twice", list, number);
  }
  return records;
}

// A record is created on first use of its name and parsed in place. A missing object gives an
// empty map without a report, unlike in ReadNumbered.
template <class Record>
std::map<std::string, Record> ReadNamed(const JsonNode& object) {
  std::map<std::string, Record> records;
  for (const auto& [name, node] : object.Members()) records[name.Text()].ParseData(node);
  return records;
}

}  // namespace

// Defined here because ConfigRecords.h only declares GiftItem and EquipLegendInfo: creating and
// destroying vectors of them needs the full types, which this file includes.
BaseConfig::BaseConfig() = default;
BaseConfig::~BaseConfig() = default;

void BaseConfig::ParseData(const JsonNode& config) {
  configStar = ReadNumbered<ConfigStar>(config, "STAR_REQUIRE_NEXT", "star");
  configUpLevelSkill = ReadNumbered<ConfigUpLevelSkill>(config, "REQUIRE_ITEMS_UP_LEVEL_SKILL", "level");
  configUpgradeLevel = ReadNumbered<ConfigUpgradeLevel>(config, "REQUIRE_ITEMS_UP_UPGRADE_LEVEL", "level");
  configSupportSlot = ReadNamed<ConfigSupportSlot>(config["REQUIRE_LEVEL_OPEN_SLOT_SUPPORT"]);
  configTeamSlot = ReadNamed<ConfigTeamSlot>(config["REQUIRE_LEVEL_OPEN_SLOT_TEAM"]);
  configUpdateChar = ReadNamed<ConfigUpdateChar>(config["REQUIRE_ITEMS_UPGRADE"]);
  levelOpenGuild = config["REQUIRE_LEVEL_OPEN_GUILD"]["OPEN_GUILD"]["level"].Count();
  knifeAndSwordMaxTurn = config["STRANGE_METTING"]["KNIFE_AND_SWORD"]["MAX"].Count();
  maxGemSlot = CheckedIndex(config["MAX_GEM_SLOT"].Int(4), 0, 4, "MAX_GEM_SLOT");

  // This table and those below are filled entry by entry, so they are emptied first; otherwise a
  // second parse would append to the lists and leave dropped entries in the maps.
  configComposedAccessory.clear();
  for (const auto& [quality, rule] : config["REQUIRE_COMPOSE_ACCESSORIES"].Members()) {
    configComposedAccessory[quality.Text()] = rule["PIECES"].Count();
  }
  configHobnobTime.clear();
  for (const auto& [name, hours] : config["REQUIRE_TIME_HOBNOB"].Members()) {
    configHobnobTime.emplace_back(name.Text(), ConfigHobnob()).second.ParseData(hours);
  }
  configGiftExchange.clear();
  for (const auto& [name, gifts] : config["GIFTS_EXCHANGE"].Members()) {
    // Only the first gift of each exchange is read.
    configGiftExchange.emplace_back(name.Text(), GiftItem()).second.ParseData(gifts[0]);
  }
  configLevelFeature.clear();
  for (const auto& [feature, level] : config["LEVEL_CONDITION_OPEN_FEATURE"].Members()) {
    configLevelFeature.emplace_back(feature.Text(), level.Int());
  }
  configSkillTypeCharacter.clear();
  for (const JsonNode& skillType : config["collection_nature_character"].Items()) {
    configSkillTypeCharacter[skillType["id"].Int()] = skillType["name"].Text();
  }
  equationUpStart = ParseList<ConfigEquationUpStart>(config["EQUATION_UP_START"]);
  // GetConfigEquationUpStart searches from the end and needs ascending star_min. The sort is
  // stable, so of two records with the same star_min the one listed later is found.
  std::ranges::stable_sort(equationUpStart, {}, &ConfigEquationUpStart::star_min);

  // Legends have both bonuses or neither.
  legendStarBonus.clear();
  for (const JsonNode& rule : config["EQUATION_EQUIP_INCR_STAR"].Items()) {
    legendStarBonus[rule["pos"].Count()].ParseData(rule);
  }
  legendSetBonus = ParseList<ConfigLegendSet>(config["EQUATION_EQUIP_INDEX_HIDDEN"]["lists"]);
  // Runs after both tables are filled: if either key is missing, both are emptied, even the one
  // that was just read.
  for (const char* key : {"EQUATION_EQUIP_INCR_STAR", "EQUATION_EQUIP_INDEX_HIDDEN"}) {
    if (config[key]) continue;
    LogWarning("Unable to find key {}", key);
    legendStarBonus.clear();
    legendSetBonus.clear();
  }

  // Of two entries with one quality the first counts.
  configFurnaceCharacter.clear();
  for (const auto& [list, entries] : config["config_furnace"].Members()) {
    // Every list gets its table here, including "coin_extract_character", which
    // ConfigExtractCharacter reads again for itself with the last price counting instead of the
    // first.
    auto& points = configFurnaceCharacter[list.Text()];
    for (const JsonNode& entry : entries.Items()) points.emplace(entry["color"].Int(), entry["point"].Int());
  }
  // These get the whole config rather than one node; the rebirth rules, for one, lie under two
  // separate keys.
  configExtractCharacter.ParseData(config);
  configThanThu.ParseData(config);
  itemSources = config["ITEM_SOURCES"];
}

// The MaxLevel methods in the header return the sizes of these tables, which equal the highest
// level only while the levels run from 1 without gaps.
void BaseConfig::ParseDataLevel(const JsonNode& root) {
  configLevelUser = ReadNumbered<ConfigLevel>(root, "collection_leveluser", "level");
  configLevelCharacters = ReadNumbered<ConfigLevel>(root, "collection_levelcharacter", "level");
  configLevelAccessory = ReadNumbered<ConfigUpLevelAccessory>(root, "collection_levelaccessories", "level");
  configLevelGuild = ReadNumbered<ConfigLevelGuild>(root, "collection_guildlevel", "level");
}

void BaseConfig::ParseDataRecruit(const JsonNode& reply) {
  // A reply without recruit_info leaves the table empty, and isHaveRecruitConfig then says false.
  configRecruit.clear();
  for (const JsonNode& kind : reply["recruit_info"].Items()) {
    const int type = kind["type_recruit"].Int();
    if (type < 1 || type > 3) {
      ReportDataFault("there is no way to recruit with the number {}", type);
      continue;
    }
    auto recruit = std::make_unique<ConfigRecruit>();
    recruit->ParseData(kind);
    // If a type comes twice, the later record replaces the earlier one and destroys it.
    configRecruit[type] = std::move(recruit);
  }
}

const ConfigStar* BaseConfig::StarConfigAtStar(int star) const { return Find(configStar, star); }
const ConfigUpLevelSkill* BaseConfig::LevelSkillAtLevel(int level) const { return Find(configUpLevelSkill, level); }
const ConfigUpgradeLevel* BaseConfig::LevelDotPha(int level) const { return Find(configUpgradeLevel, level); }
const ConfigUpdateChar* BaseConfig::BoiDuong() const { return Find(configUpdateChar, "REQUIRE"); }
const ConfigLevel* BaseConfig::ExpOfUserLevel(int level) const { return Find(configLevelUser, level); }
const ConfigLevel* BaseConfig::ExpOfCharacterLevel(int level) const { return Find(configLevelCharacters, level); }
const ConfigUpLevelAccessory* BaseConfig::ExpOfAccessoryLevel(int level) const {
  return Find(configLevelAccessory, level);
}
const ConfigLevelGuild* BaseConfig::ExpOfGuildLevel(int level) const { return Find(configLevelGuild, level); }

std::string BaseConfig::SkillTypeName(int skillType) const {
  const std::string* name = Find(configSkillTypeCharacter, skillType);
  return name ? *name : std::string();
}

// Adds up the rows from 1 to the level, both included: with 0, 100 and 250 in the first three
// rows, level 3 gives 350. A row numbered 0 is left out, and levels past the table add nothing.
// AddClamped stands in for a plain sum, which could overflow on large data.
int BaseConfig::TotalExpFromLevel(int level) const {
  int total = 0;
  for (const auto& [number, row] : configLevelGuild) {
    if (number >= 1 && number <= level) total = AddClamped(total, row.exp);
  }
  return total;
}

// Positions count from 0 but the names from 1, so index 0 looks up "SLOT_TEAM1".
const ConfigTeamSlot* BaseConfig::TSlotConfigAtIndex(int index) const {
  return Find(configTeamSlot, fmt::format("SLOT_TEAM{}", index + 1));
}
const ConfigSupportSlot* BaseConfig::SSlotConfigAtIndex(int index) const {
  return Find(configSupportSlot, fmt::format("SLOT_SUP{}", index + 1));
}
// Goes by the count, not by the map's last key, since text order would put "SLOT_SUP10" before
// "SLOT_SUP2". Six slots give index 5 and so "SLOT_SUP6"; this needs names without gaps. An empty
// table asks for "SLOT_SUP0" and gets null.
const ConfigSupportSlot* BaseConfig::SSlotConfigLastObject() const {
  return SSlotConfigAtIndex(static_cast<int>(configSupportSlot.size()) - 1);
}

int BaseConfig::ComposedAccOfColor(int color) const {
  static constexpr const char* qualities[] = {"BLUE", "VIOLET", "VIOLET_S", "ORANGE"};
  // Keeps the array index within 0 to 3: colour 2 is "BLUE" and 5 is "ORANGE".
  if (color < 2 || color > 5) return 0;
  const int* pieces = Find(configComposedAccessory, qualities[color - 2]);
  return pieces ? *pieces : 0;
}

const ConfigRecruit* BaseConfig::GetRecruitConfigWithID(int type) const {
  const auto* recruit = Find(configRecruit, type);
  // Find returns a pointer to the owning unique_ptr, which is unwrapped here; the table keeps the
  // ownership.
  return recruit ? recruit->get() : nullptr;
}

int BaseConfig::FurnacePoint(const char* list, int color) const {
  const auto* points = Find(configFurnaceCharacter, list);
  const int* point = points ? Find(*points, color) : nullptr;
  return point ? *point : 0;
}

int BaseConfig::LevelFeatureByKey(std::string_view key) const {
  auto found = std::ranges::find(configLevelFeature, key, &std::pair<std::string, int>::first);
  return found == configLevelFeature.end() ? 0 : found->second;
}

const ConfigEquationUpStart* BaseConfig::GetConfigEquationUpStart(int star) const {
  // With records from stars 1, 5 and 10, star 7 skips the 10 and takes the 5. A star below the
  // first record gets null.
  for (size_t i = equationUpStart.size(); i-- > 0;) {
    if (equationUpStart[i].star_min <= star) return &equationUpStart[i];
  }
  return nullptr;
}

const UpStartBaseObject* BaseConfig::GetUpStartBaseObject(int star, CharacterAttribute::AttributeType type) const {
  const ConfigEquationUpStart* equations = GetConfigEquationUpStart(star);
  return equations ? FindBy(equations->listBase, &UpStartBaseObject::type, type) : nullptr;
}

// Sees only what the class gains in addition; the growth shared by all classes comes from
// GetUpStartBaseObject. If several equations fit, the first counts.
const UpStartBaseObject* BaseConfig::GetUpStartBaseObjectByCharClass(int star, int charClass,
                                                                     CharacterAttribute::AttributeType type) const {
  for (const UpStartBaseObject* equation : GetListUpStartBase(star, charClass)) {
    if (equation->type == type) return equation;
  }
  return nullptr;
}

// A class that is listed more than once contributes the equations of all its entries, in the order
// of the data. The list is new with each call, but its pointers lead into equationUpStart.
std::vector<const UpStartBaseObject*> BaseConfig::GetListUpStartBase(int star, int charClass) const {
  std::vector<const UpStartBaseObject*> list;
  if (const ConfigEquationUpStart* equations = GetConfigEquationUpStart(star)) {
    for (const UpStartClassObject& entry : equations->listClass) {
      if (entry.charClass != charClass) continue;
      for (const UpStartBaseObject& equation : entry.listBase) list.push_back(&equation);
    }
  }
  return list;
}
