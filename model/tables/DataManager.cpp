/*
 * Loads the rules and the six tables of the game, and answers lookups by id. Entering a server
 * first asks for the features that are on; the reply starts the reading of the files, and only
 * when that succeeds are the features applied and the reminders scheduled. Each table is built
 * whole and then swapped in, while the old one moves to `replaced`, so pointers handed out earlier
 * stay valid as long as this object lives.
 */
#include "model/tables/DataManager.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFault.h"
#include "model/tables/DataFiles.h"
#include "model/tables/Lookup.h"
#include "net/Ask.h"

namespace {

// Builds a table in the order of the list. The table takes over each entry.
template <class T>
std::shared_ptr<const TableOf<T>> ParseDataForCollection(const JsonNode& list) {
  auto table = std::make_shared<TableOf<T>>();
  for (const JsonNode& node : list.Items()) {
    auto entry = std::make_unique<T>();
    entry->ParseDataResource(node);
    table->Add(std::move(entry));
  }
  return table;
}

// Equipment is a list of upgrade chains, each from its lowest form to its highest.
template <>
std::shared_ptr<const TableOf<EquipItem>> ParseDataForCollection(const JsonNode& chains) {
  auto table = std::make_shared<TableOf<EquipItem>>();
  for (const JsonNode& chain : chains.Items()) {
    // Begins anew with each chain, so no link runs from one chain to the next. For forms A, B and
    // C, B gets A as its lower form, and A gets B as its upgrade.
    EquipItem* lower = nullptr;
    for (const JsonNode& node : chain.Items()) {
      auto entry = std::make_unique<EquipItem>();
      entry->ParseData(node);
      if (table->Find(entry->itemId)) {  // it would link two chains with each other
        ReportDataFault("two forms of equipment have the id {}", entry->itemId);
        // `lower` stays as it is, so the next form links to the last one that was accepted.
        continue;
      }
      EquipItem* equip = table->Add(std::move(entry));
      // An entry that the table didn't take can't be linked; the chain goes on without it.
      if (!equip) continue;
      equip->upgradeFromItem = lower;
      if (lower) lower->upgradeItem = equip;
      lower = equip;
    }
  }
  return table;
}

}  // namespace

// The tables start empty instead of null, so lookups and ReadTable's test for an empty table work
// before the first load.
DataManager::DataManager()
    : Characters(std::make_shared<TableOf<BaseCharacter>>()),
      Equips(std::make_shared<TableOf<EquipItem>>()),
      Accessories(std::make_shared<TableOf<AccessoryItem>>()),
      Others(std::make_shared<TableOf<OtherItem>>()),
      Amulets(std::make_shared<TableOf<AmuletItem>>()),
      Gems(std::make_shared<TableOf<GemItem>>()) {}

DataManager::~DataManager() = default;

const BaseCharacter* DataManager::GetCharacterById(int id) const { return Characters->Find(id); }
const EquipItem* DataManager::GetEquipById(int id) const { return Equips->Find(id); }
const AccessoryItem* DataManager::GetAccessoryById(int id) const { return Accessories->Find(id); }
const OtherItem* DataManager::GetOtherItemById(int id) const { return Others->Find(id); }
const AmuletItem* DataManager::GetAmuletItemById(int id) const { return Amulets->Find(id); }
const GemItem* DataManager::GetGemItemById(int id) const { return Gems->Find(id); }

void DataManager::GetResourceData2(Done done) {
  const auto read = [this, done](const JsonNode& reply) {
    const bool isRead = ReadResourceDataDB();
    if (isRead) {
      // Comes after the files, because ReadRules fills the same BaseConfig.
      BaseConfig::Instance().ParseDataFeatureGameOn(reply["collection"]["config"]);
      ScheduleNotify();
    } else {
      ShowNoticePopup(Text("error_download_data"));
    }
    done(isRead);
  };
  // A refused request ends in `done` as well, so whoever waits for the load hears of it in either
  // case.
  const auto refused = [done](const JsonNode&) { done(false); };
  Ask(this, "area.resourceHandler.getFeatureGame", {}, {.isQuiet = true, .refused = refused}, read);
}

bool DataManager::ReadResourceDataDB() {
  // The rules have no earlier state to fall back on here: without a readable download the built-in
  // copy is read each time, and without both nothing is loaded.
  JsonNode rules = DataFiles::ReadDownloadedTable("7");
  if (!rules) rules = DataFiles::ReadBuiltInTable("7");
  if (!rules) return false;
  ReadRules(rules);
  // Stops at the first table that can't be had. Those before it are already replaced, and those
  // after it keep what they held.
  const bool isRead = ReadTable(Characters, "1", "collection_character") &&
                      ReadTable(Accessories, "2", "collection_accessories") &&
                      ReadTable(Equips, "3", "collection_equipment") && ReadTable(Others, "4", "collection_items") &&
                      ReadTable(Amulets, "5", "collection_amulets") && ReadTable(Gems, "6", "collection_gems");
  // Cleared first, or a tier from the previous gem table could remain the highest.
  maxGemPos = {};
  for (const auto& gem : *Gems) {
    if (gem->type != ItemValue::None) maxGemPos[gem->type] = std::max(maxGemPos[gem->type], gem->pos);
  }
  return isRead;
}

// A table that is there already stays when no other was downloaded.
template <class T>
bool DataManager::ReadTable(std::shared_ptr<const TableOf<T>>& table, const char* file, const char* key) {
  JsonNode root = DataFiles::ReadDownloadedTable(file);
  if (!root[key].IsList()) {
    // Only a readable file without the expected list is a fault; an absent download is normal.
    if (root) ReportDataFault("the data file {} has no {}", file, key);
    if (!table->empty()) return true;
    root = DataFiles::ReadBuiltInTable(file);
  }
  if (!root[key].IsList()) return false;
  // The new table is complete before the exchange, so `table` never refers to a half-filled one.
  replaced.push_back(std::exchange(table, ParseDataForCollection<T>(root[key])));
  return true;
}

void DataManager::ReadRules(const JsonNode& root) {
  const JsonNode& config = root["config"];
  BaseConfig::Instance().ParseData(config);
  BaseConfig::Instance().ParseDataLevel(root);
  dropItem.clear();
  for (const auto& [key, rule] : root["combat_ratio_drop_items"].Members()) {
    ConfigDrop drop;
    drop.ParserData(rule, key.Text());
    // Kinds that the parser doesn't tell apart would all share the key Other, so they are left
    // out.
    if (drop.type != DropItemType::Other) dropItem[drop.type] = drop;
  }
  maxHeart = config["USER_NUM_HEART"]["MAX_VALUE_NUM_HEART"].Count();
  timeHeart = config["USER_NUM_HEART"]["TIME_NUM_HEART"].Int();
  scanActivityVip = config["ACTIVITIES"]["LEVEL_REQUIRE_VIP"].Count(4);
  scanActivityLevel = config["ACTIVITIES"]["LEVEL_REQUIRE_SCAN_DANH_TUONG_LAU"].Count(55);
}

// None for an unknown id as well as for the last form of a chain.
const EquipItem* DataManager::GetEquipUpgradeById(int id) const {
  const EquipItem* equip = GetEquipById(id);
  return equip ? equip->upgradeItem : nullptr;
}

// Goes down to the lowest form and then collects upwards. In a chain of 1, 2 and 3, each of the
// three ids gives 1 and 2; a form without any upgrade or lower form gives an empty list.
std::vector<const EquipItem*> DataManager::GetEquipsUpgradeSequenceById(int id) const {
  const EquipItem* form = GetEquipById(id);
  while (form && form->upgradeFromItem) form = form->upgradeFromItem;
  std::vector<const EquipItem*> forms;
  for (; form && form->upgradeItem; form = form->upgradeItem) forms.push_back(form);
  return forms;
}

bool DataManager::IsGemMaxCompose(ItemValue::Type type, int pos) const {
  // The bounds are tested before the index is used, as None is also the length of the array.
  return type >= 0 && type < ItemValue::None && pos == maxGemPos[type];
}

const ConfigDrop* DataManager::GetDropConfig(DropItemType type) const { return Find(dropItem, type); }

std::vector<std::vector<const BaseCharacter*>> DataManager::GetAllCharacters() const {
  // Indexed by `color`, which must lie between 0 and 6. Colour 3 goes to list 0, colours 4 and 5
  // share list 1, 2 goes to list 2 and 1 to list 3; -1 leaves a hero out.
  static constexpr int listOfColor[] = {-1, 3, 2, 0, 1, 1, -1};
  std::vector<std::vector<const BaseCharacter*>> lists(4);
  for (const auto& hero : *Characters) {
    if (listOfColor[hero->color] >= 0) lists[listOfColor[hero->color]].push_back(hero.get());
  }
  return lists;
}

void DataManager::ScheduleNotify() {
  static constexpr std::string_view texts[] = {"msg_da_den_gio_com_trua_den_quan_ruou", "msg_ruou_sake_mau_uong",
                                               "msg_mavu_dang_o_quan_den_solo"};
  constexpr int day = 86'400;
  // Seconds since midnight, to be compared with opening hours.
  const int now = ServerTime::TimestampToDayTimeSecond(Clock::UtcMilliseconds() / 1000);
  const auto& openings = BaseConfig::Instance().configHobnobTime;
  for (int i = 0; i < 3; ++i) {
    auto opening =
        std::ranges::find(openings, fmt::format("TIME{}", i + 1), &std::pair<std::string, ConfigHobnob>::first);
    // An opening that the rules don't have is skipped, and the others keep their own id and text.
    if (opening == openings.end()) continue;
    // An opening at 12 seen at 13:00 gives 43200 - 46800 = -3600. A day is added below, which
    // makes 82800 seconds, or noon tomorrow.
    const int wait = opening->second.start_time * 3600 - now;
    ScheduleLocalNotification(1001 + i, wait < 0 ? wait + day : wait, Text(texts[i]));
  }
}

void DataManager::GetRecruitConfig(Done done) {
  const auto read = [](const JsonNode& reply) {
    BaseConfig::Instance().ParseDataRecruit(reply);
    // Posted after parsing, so that listeners find the new records in BaseConfig.
    NotificationCenter::PostNotification(nullptr, NT::UPDATE_RECRUIT);
  };
  Fetch(this, "area.recruitCharacterHandler.getRecruitInfo", {{"uid", BaseUser::Instance().uid}}, read,
        std::move(done));
}
