/*
 * Tests how the tables are read from downloaded and built-in files, and what the templates and
 * rules answer afterwards. A test changes the tables in files before Load, or the stored copies
 * after it, and then reads and compares. The counter logged shows whether a fault was reported as
 * often as expected. Tables that have been read stay for the session, so a test that wants them
 * read anew ends the session first.
 */
#include "engine/files/Settings.h"
#include "model/TestWorld.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/GiftItem.h"

namespace {

class TablesTest : public TestWorld {
 protected:
  DataManager& tables() { return DataManager::Instance(); }
};

TEST_F(TablesTest, TheGameBringsAWholeWorldAlong) {
  // Without Load, only what the game itself brings is read. The sizes are lower bounds, so that
  // content can grow, but not a single fault may be logged.
  ASSERT_TRUE(tables().ReadResourceDataDB());
  EXPECT_GT(tables().Characters->size(), 30u);
  for (const size_t size : {tables().Equips->size(), tables().Accessories->size(), tables().Others->size(),
                            tables().Amulets->size(), tables().Gems->size()}) {
    EXPECT_GT(size, 5u);
  }
  EXPECT_GT(BaseConfig::Instance().MaxLevelCharacter(), 10);
  EXPECT_TRUE(tables().GetDropConfig(DropItemType::Mana));
  EXPECT_GT(tables().maxHeart, 0);
  EXPECT_EQ(logged, 0);
}

TEST_F(TablesTest, FindsTemplates) {
  Load();
  EXPECT_EQ(tables().GetCharacterById(2)->name, "Bình");
  EXPECT_EQ(tables().GetCharacterById(99), nullptr);
  EXPECT_EQ(tables().GetCharacterById(1)->requirePieces, 50);
  EXPECT_EQ(tables().GetCharacterById(2)->requirePieces, 10);
  EXPECT_EQ(tables().GetCharacterById(3)->requirePieces, 1);

  const EquipItem* iron = tables().GetEquipById(102);
  EXPECT_EQ(iron->upgradeFromItem, tables().GetEquipById(101));
  EXPECT_EQ(iron->upgradeItem, tables().GetEquipById(103));
  EXPECT_EQ(iron->upgradeItem->upgradeItem, nullptr);
  // The sequence runs from the first form up to the one asked for and stops there: 102 gives 101
  // and 102, though 102 can still become 103.
  EXPECT_EQ(tables().GetEquipsUpgradeSequenceById(102),
            (std::vector{tables().GetEquipById(101), tables().GetEquipById(102)}));
  EXPECT_TRUE(tables().GetEquipsUpgradeSequenceById(111).empty());

  EXPECT_TRUE(tables().IsGemMaxCompose(ItemValue::Attack, 4));
  EXPECT_FALSE(tables().IsGemMaxCompose(ItemValue::Attack, 1));
  EXPECT_FLOAT_EQ(tables().GetDropConfig(DropItemType::Mana)->rate, 0.25f);
  EXPECT_EQ(tables().GetDropConfig(DropItemType::Other), nullptr);
  EXPECT_EQ(tables().scanActivityLevel, 55);
}

TEST_F(TablesTest, AnswersRules) {
  Load();
  const BaseConfig& rules = BaseConfig::Instance();
  EXPECT_EQ(rules.TotalExpFromLevel(3), 600);
  EXPECT_EQ(rules.TotalExpFromLevel(0), 0);
  EXPECT_EQ(rules.TSlotConfigAtIndex(1)->level, 4);
  EXPECT_EQ(rules.TSlotConfigAtIndex(2), nullptr);
  EXPECT_EQ(rules.ComposedAccOfColor(2), 5);
  EXPECT_EQ(rules.ComposedAccOfColor(5), 40);
  EXPECT_EQ(rules.ComposedAccOfColor(6), 0);
  EXPECT_EQ(rules.LevelFeatureByKey("EQUIPMENT"), 8);
  EXPECT_EQ(rules.LevelFeatureByKey("PK"), 0);
  EXPECT_EQ(rules.maxGemSlot, 4);
  EXPECT_EQ(rules.GetConfigEquationUpStart(7)->star_min, 3);
  EXPECT_EQ(rules.GetConfigEquationUpStart(1), nullptr);
  EXPECT_FALSE(rules.StarChecking(2, false));
}

TEST_F(TablesTest, ADownloadedTableCountsAndStays) {
  // Table 4 isn't among the downloads, so its items come from the built-in file, while the
  // characters are still the three downloaded ones.
  files.erase("4");
  Load();
  EXPECT_EQ(tables().Characters->size(), 3u);
  EXPECT_GT(tables().Others->size(), 3u);  // the built-in ones

  const BaseCharacter* hero = tables().GetCharacterById(1);
  // Even with its file gone, a second reading in the same session must keep the very same object,
  // since others hold pointers to templates.
  Files::Delete(Files::DataPath("s/1"));
  ASSERT_TRUE(tables().ReadResourceDataDB());
  EXPECT_EQ(tables().GetCharacterById(1), hero);
}

TEST_F(TablesTest, ADamagedFileIsReplacedByTheBuiltInOne) {
  Load();
  // Without this the tables already in memory would stay, and the damaged files wouldn't be read
  // at all.
  PlayerSession::End();
  logged = 0;
  std::string bytes = *Files::Read(Files::DataPath("s/1"));
  // Three kinds of damage: an enciphered file cut short, a well enciphered one with broken JSON,
  // and one that was never enciphered. Each must be reported once, which makes the three in
  // logged. The downloaded world has only three characters, so more than three means the built-in
  // table.
  bytes.resize(bytes.size() - 7);
  Files::Write(Files::DataPath("s/1"), bytes);
  Files::Write(Files::DataPath("s/2"), DataFiles::Encipher("{\"collection_accessories\": [{"));
  Files::Write(Files::DataPath("s/localization"), "plain");
  ASSERT_TRUE(tables().ReadResourceDataDB());
  EXPECT_GT(tables().Characters->size(), 3u);
  EXPECT_GT(tables().Accessories->size(), 3u);
  EXPECT_FALSE(DataFiles::ReadLocalizationData());
  EXPECT_EQ(logged, 3);

  PlayerSession::End();
  const std::string assets = Files::Asset();
  // The downloads are still damaged, and now there is nothing to fall back on, so the reading as a
  // whole must fail. The folder is shared by all tests and is set back at the end.
  Files::SetAssetFolder("nowhere");
  EXPECT_FALSE(tables().ReadResourceDataDB());
  Files::SetAssetFolder(assets);
}

TEST_F(TablesTest, AnOperatorsPasswordIsForDownloadsOnly) {
  const Setting password("data.password", "", "");
  const std::string before = password();
  Settings::Set("data.password", "00112233445566778899aabbccddeeff");
  files.erase("4");
  Load();
  EXPECT_EQ(tables().Characters->size(), 3u);
  EXPECT_GT(tables().Others->size(), 3u);  // the built-in ones
  EXPECT_NE(DataFiles::ReadCardListData(1), "");
  EXPECT_EQ(logged, 0);
  // Under the earlier password the table stored by Load can't be read any more, which shows that
  // the other one was really in use. It also leaves the setting as other tests expect it.
  Settings::Set("data.password", before);
  EXPECT_FALSE(DataFiles::ReadDownloadedTable("1"));
}

TEST_F(TablesTest, TextsThatCantBeReadAreLeftOutAloud) {
  // Only the first is read. The others have the wrong separator, no column named English, or
  // nothing at all.
  const std::pair<const char*, bool> cases[] = {{"KEY,English\nui_bac,Bạc\n", true},
                                                {"KEY;English\nui_bac;Bạc\n", false},
                                                {"KEY,Vietnamese\nui_bac,Bạc\n", false},
                                                {"", false}};
  for (const auto& [csv, isRead] : cases) {
    logged = 0;
    Files::Write(Files::DataPath("s/localization"), DataFiles::Encipher(csv));
    EXPECT_EQ(DataFiles::ReadLocalizationData(), isRead) << csv;
    // As a number, !isRead is the count of reports: one for a refused text, none for one that was
    // read.
    EXPECT_EQ(logged, !isRead) << csv;
  }
}

// Every member of every table once missing, once of another kind, once negative, once an empty list.
TEST_F(TablesTest, StrangeDataIsReadWithoutHarm) {
  // Two billion still fits an int, whose limit is 2,147,483,647, but hardly leaves room for adding
  // or multiplying.
  const JsonNode strange[] = {JsonNode(),          JsonNode("word"),     JsonNode(-7), JsonNode(2'000'000'000),
                              JsonNode::NewList(), JsonNode::NewObject()};
  int tried = 0;
  // Walks a tree and calls read once for each strange value of each member. It is a std::function
  // because a lambda can't call itself by name otherwise.
  std::function<void(JsonNode, const std::function<void()>&)> spoil = [&](JsonNode node, const auto& read) {
    // The keys are collected first, since Set changes the node that would be iterated.
    std::vector<std::string> keys;
    for (const auto& [key, value] : node.Members()) keys.push_back(key.Text());
    for (const std::string& key : keys) {
      const JsonNode sound = node[key];
      for (const JsonNode& value : strange) {
        node.Set(key, value);
        read();
        ++tried;
      }
      // Put back before going deeper, so that just one place in the tree is strange at a time.
      node.Set(key, sound);
      spoil(sound, read);
    }
    for (const JsonNode& entry : node.Items()) spoil(entry, read);
  };
  for (const auto& [name, root] : files) Download(name, root);
  for (auto& [name, root] : files) {
    // The captured root shares its nodes with the tree that spoil changes, so each Download stores
    // the current strange value.
    spoil(root, [&, name = name, root = root] {
      PlayerSession::End();
      Download(name, root);
      tables().ReadResourceDataDB();
      // A hero with stars, a level and upgrades takes the strange values on into the calculations,
      // beyond the mere parsing.
      BaseCharacter hero;
      hero.ParseData({{"char_id", 1}, {"uchar_id", 5}, {"star", 3}, {"level", 4}, {"level_upgrade", 2}});
      hero.ResetCharacter();
      CharacterUtil::ExtractCharacterData(hero);
    });
    Download(name, root);
  }
  // Guards against a walk that finds nothing to spoil and so passes. With six values for each
  // member, this takes at least 167 members.
  EXPECT_GT(tried, 1000);
}

TEST_F(TablesTest, OfTwoEntriesWithOneIdTheLaterCounts) {
  // This shares its nodes with files, so Load sees the added entries.
  JsonNode list = files["4"]["collection_items"];
  list.Add({{"items_id", 7}, {"name", "Sao mới"}});
  list.Add({{"items_id", 7}, {"name", "Sao mới nhất"}});
  Load();
  EXPECT_EQ(tables().GetOtherItemById(7)->name, "Sao mới nhất");
  // The first entry with id 7 takes index 1. The second finds that place taken, replaces the entry
  // there and causes the one report.
  EXPECT_EQ(tables().Others->begin()[1]->name, "Sao mới nhất");
  EXPECT_EQ(logged, 1);
}

}  // namespace
