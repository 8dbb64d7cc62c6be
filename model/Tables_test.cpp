/*
 * Checks that the tables shipped with the game can be read with no downloads present, and that
 * nothing is logged above Info meanwhile.
 */
#include <gtest/gtest.h>

#include "engine/Files.h"
#include "engine/Log.h"
#include "model/BaseConfig.h"
#include "model/DataFiles.h"
#include "model/DataManager.h"

namespace {

int warnings = 0;

class TablesTest : public testing::Test {
 protected:
  TablesTest() {
    PlayerSession::End();
    folder = testing::TempDir() + "/tables";
    // The folder has a fixed name, so files of an earlier test would otherwise be found again.
    Files::Delete(folder);
    Files::SetDataFolder(folder);
    warnings = 0;
    // The comparison adds 1 for a warning or an error and 0 for Info.
    SetLogListener([](LogLevel level, std::string_view) { warnings += level != LogLevel::Info; });
  }
  // The listener is global and would outlive the test.
  ~TablesTest() override { SetLogListener(nullptr); }

  void Download(const std::string& name, std::string_view json) {
    Files::Write(Files::Data("s/" + name), DataFiles::Encipher(json));
  }
  DataManager& tables() { return DataManager::Instance(); }
  std::string folder;
};

TEST_F(TablesTest, TheGameBringsAWholeWorldAlong) {
  ASSERT_TRUE(tables().ReadResourceDataDB());
  EXPECT_GT(tables().Characters->size(), 30u);
  for (const size_t size : {tables().Equips->size(), tables().Accessories->size(), tables().Others->size(),
                            tables().Amulets->size(), tables().Gems->size()}) {
    EXPECT_GT(size, 5u);
  }
  EXPECT_GT(BaseConfig::Instance().MaxLevelCharacter(), 10);
  EXPECT_TRUE(tables().GetDropConfig(DropItemType::Mana));
  EXPECT_GT(tables().maxHeart, 0);
  // Catches rows that were read but complained about, which the sizes above would not show.
  EXPECT_EQ(warnings, 0);
}

}  // namespace
