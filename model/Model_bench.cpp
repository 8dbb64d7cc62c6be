// Reading the tables, applying replies, counting stats, ordering heroes.

#include <benchmark/benchmark.h>

#include "engine/files/Files.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFiles.h"
#include "model/tables/DataManager.h"

namespace {

constexpr int heroCount = 500;

// Ends the session and empties the queue, so that a benchmark does not start with what the one
// before it left behind.
void Fresh() {
  PlayerSession::End();
  MainQueue::Clear();
  Files::SetDataFolder("bench-data");
}

// The table `times` over, each copy with ids of its own.
JsonNode Multiplied(const char* file, const char* key, const char* id, int times) {
  const JsonNode root = DataFiles::ReadBuiltInTable(file);
  JsonNode rows = JsonNode::NewList();
  for (int copy = 0; copy < times; ++copy) {
    // A new clone for each pass, so that the ids are counted up from the table's own and not from
    // those of the pass before.
    const JsonNode more = root[key].Clone();
    for (JsonNode row : more.Items()) {
      // A row may itself be a list of forms, as in the equipment table. A single row becomes a
      // span of one, so the loop below serves both.
      const auto forms = row.IsList() ? row.Items() : std::span<const JsonNode>(&row, 1);
      // Id 7 becomes 7, 100007, 200007 and so on. The copies stay distinct as long as the table's
      // own ids are below 100,000.
      for (JsonNode form : forms) form.Set(id, form[id].Int() + copy * 100'000);
      rows.Add(row);
    }
  }
  return {{key, rows}};
}

void ReadTables(benchmark::State& state) {
  Fresh();
  // Leaves no downloaded tables from an earlier run. With an argument of 1 nothing is written
  // here, and the built-in tables are what is read.
  Files::Delete(Files::DataPath("s"));
  if (const int times = static_cast<int>(state.range(0)); times > 1) {
    static constexpr const char* tables[][3] = {
        {"1", "collection_character", "char_id"},  {"2", "collection_accessories", "acces_id"},
        {"3", "collection_equipment", "equip_id"}, {"4", "collection_items", "items_id"},
        {"5", "collection_amulets", "amulets_id"}, {"6", "collection_gems", "gems_id"}};
    for (const auto& [file, key, id] : tables) {
      Files::Write(Files::DataPath(std::string("s/") + file),
                   DataFiles::Encipher(Multiplied(file, key, id, times).Write()));
    }
  }
  for (auto _ : state) {
    // Ending the session is part of each measured pass.
    PlayerSession::End();
    if (!DataManager::Instance().ReadResourceDataDB()) state.SkipWithError("no tables");
  }
  // The other benchmarks use the same data folder and must not find the enlarged tables there.
  Files::Delete(Files::DataPath("s"));
}
// The argument is the number of copies of each of the six tables.
BENCHMARK(ReadTables)->Arg(1)->Arg(10)->Unit(benchmark::kMillisecond);

// A player with 500 heroes and a full bag.
void LoadPlayer() {
  Fresh();
  DataManager& tables = DataManager::Instance();
  tables.ReadResourceDataDB();
  JsonNode heroes = JsonNode::NewList(), bag = JsonNode::NewList();
  for (int i = 0; i < heroCount; ++i) {
    // The table is gone through again when it has fewer than 500 heroes; uchar_id keeps the
    // repeats apart.
    const BaseCharacter& hero = *tables.Characters->begin()[i % tables.Characters->size()];
    heroes.Add(
        {{"char_id", hero.charID}, {"uchar_id", i + 1}, {"star", 1 + i % 5}, {"level", 1 + i % 60}, {"force", i}});
  }
  // Adds two things a round, 400 in all, with unique ids from 1 to 200 for each kind.
  for (int i = 0; i < 200; ++i) {
    const EquipItem& equip = *tables.Equips->begin()[i % tables.Equips->size()];
    bag.Add({{"equip_id", equip.itemId}, {"uequip_id", i + 1}});
    const OtherItem& item = *tables.Others->begin()[i % tables.Others->size()];
    bag.Add({{"items_id", item.itemId}, {"uitems_id", i + 1}, {"quantity", 5}});
  }
  BaseUser::Instance().LoadUserInfo({{"collection_character", heroes}, {"user_bag", bag}, {"max_bag_characters", 900}});
}

void ApplyDelta(benchmark::State& state) {
  LoadPlayer();
  const DataManager& tables = DataManager::Instance();
  JsonNode changes = JsonNode::NewList();
  for (int i = 0; i < 20; ++i) {
    // The i-th row of a table, starting over at its end.
    const auto nth = [i](const auto& table) -> const auto& { return *table->begin()[i % table->size()]; };
    const int hero = nth(tables.Characters).charID;
    // The unique ids stay within what LoadPlayer gave out: i * 9 + 1 reaches 172 of 200 things,
    // and i * 20 + 1 below reaches 381 of 500 heroes.
    changes.Add({{"type", 4}, {"id", nth(tables.Others).itemId}, {"u_id", i * 9 + 1}, {"number", 4 + i}});
    changes.Add({{"type", 3}, {"id", nth(tables.Equips).itemId}, {"u_id", i * 9 + 1}, {"number", 1}});
    changes.Add({{"type", 10}, {"id", hero}, {"u_id", i * 20 + 1}, {"number", 1}});
    changes.Add({{"type", 1}, {"id", hero}, {"number", 10 + i}});
    changes.Add({{"type", 5}, {"number", 1000 + i}});
  }
  const JsonNode body = {{"code", 200}, {"add", changes}};
  for (auto _ : state) {
    DataManager::Instance().SyncAS(body);
    // Runs the work that was posted to the main queue inside the measured pass, so that it neither
    // goes uncounted nor piles up.
    MainQueue::Drain();
  }
}
BENCHMARK(ApplyDelta)->Unit(benchmark::kMillisecond);

void StatsAndForce(benchmark::State& state) {
  LoadPlayer();
  // Converted once, outside the loop, so that only the counting is measured. One pass covers all
  // 500 heroes.
  const auto heroes = BaseUser::Instance().characters.ConvertType<BaseCharacter>();
  for (auto _ : state) {
    for (const auto& hero : heroes) {
      hero->ResetCharacter();
      hero->AttributeBaseCore();
      hero->UpdateForce();
    }
  }
}
BENCHMARK(StatsAndForce)->Unit(benchmark::kMillisecond);

void OrderHeroes(benchmark::State& state) {
  LoadPlayer();
  for (auto _ : state) CharacterUtil::Instance().SetNeedOrder();
}
BENCHMARK(OrderHeroes)->Unit(benchmark::kMillisecond);

}  // namespace
