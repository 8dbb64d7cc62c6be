/*
 * Plays the guild's bosses through the real screens against a practice server, with Ann as the
 * player and Bob as a second member. Console commands move the clock and the guilds, Strike
 * reports a fight straight to the server, and the tests compare what the screens, the client's
 * model and the server's records say afterwards. Run lets time pass, so it has to stand between an
 * action and the check of its effect.
 */
#include "combat/rules/records/RecModel.h"
#include "core/DisplayTables.h"
#include "core/NotificationCenter.h"
#include "features/bosses/guild/BossGuildService.h"
#include "features/social/mail/MailService.h"
#include "model/guild/GuildUtil.h"
#include "practice/Guilds.h"
#include "tests/PayingTest.h"
#include "tests/TwoPlayersTest.h"

namespace {

constexpr int kYoungestGuild = 6, kOldestGuild = 1, kCrab = 511, kGhostShip = 522;

BossGuildModel& Model() { return BossGuildService::Instance().bossGuild; }

class GuildBossTest : public TwoPlayersTest {
 protected:
  void SetUp() override {
    TwoPlayersTest::SetUp();
    practice->server.Handle(*player, "area.userHandler.editTeamName", {{"team_name", "Ann"}});
    practice->server.Handle(*player, "area.userHandler.selectionUserCharacter");
    SetLevel(25);
    Start("Home");
  }
  void EnterGround(int guild) {
    Console(fmt::format("guild Ann {}", guild));
    Run();
    Open("CamDiaScene");
  }
  void FightTheCrab() {
    RecModel::Instance().automatch = RecModel::Instance().speedmatch = true;
    Tap("grid/0/btn");
    // The limit of 300 rounds keeps a fight that never ends from hanging the test. A failing
    // ASSERT below leaves only this helper, not the test that called it.
    for (int i = 0; i < 300 && Top() != "EndBossCombatScene"; ++i) Run();
    Tap("CloseBtn");
    ASSERT_EQ(Top(), "CamDiaScene");
  }
  // A fight of which the server is told only one blow.
  void Strike(Account& who, int damage) {
    PracticeServer& server = practice->server;
    const JsonNode fight = server.Handle(who, GuildRoute("createCombatByBossGuild"), {{"boss_id", kCrab}});
    const JsonNode blow = {{"te", 1}, {"hi", ListWith({{"da", damage}})}};
    server.Handle(
        who, GuildRoute("finishedCombatByBossGuild"),
        {{"ucombat_id", fight["usercombat"]["ucombat_id"]}, {"collection_data_play", ListWith(ListWith(blow))}});
    Run();
  }
  // Counts in the client's list, which is why the mail is fetched and given time to arrive first.
  size_t Spoils() {
    MailService::Instance().UpdateData();
    Run();
    return std::ranges::count(MailService::Instance().listMail, "Chiến lợi phẩm Cấm Địa", &MailModel::title);
  }
};

TEST_F(GuildBossTest, AFightCountsOnceAndTheNextMorningBeginsAnew) {
  EnterGround(kYoungestGuild);
  EXPECT_EQ(Read("qtyTurn"), "3");
  Tap("grid/1/btn");
  EXPECT_EQ(Notice(), Text("not_open_boss"));

  Console(fmt::format("trick refuse {}", GuildRoute("getCollectionBossGuild")));  // only the push tells the total
  FightTheCrab();
  const JsonNode ground = Guilds::Part(practice->server, kYoungestGuild, "bosses");
  // What the server recorded is the measure for the texts on the screen, because the damage of a
  // played fight isn't fixed.
  const int dealt = ground["fighters"]["511"][player->Uid()]["dame"].Int();
  ASSERT_GT(dealt, 0);
  EXPECT_EQ(Read("grid/0/notify"), Text("boss_own_damage", Grouped(dealt)));
  EXPECT_EQ(Read("qtyTurn"), "2");
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::ClanBossNormal), "2");
  EXPECT_EQ(Read("points/amount"), player->Part("guild")["boss_point"].Text());

  // Five seconds before the new day; the 30 that follow lead across it and bring back three turns,
  // full health and an empty list of fighters.
  Console("jump day -5");
  Run(30);
  EXPECT_EQ(Read("qtyTurn"), "3");
  EXPECT_EQ(Read("grid/0/status"), "HP BOSS: 100%");
  EXPECT_TRUE(Model().Find(kCrab)->listUserFight.empty());
}

TEST_F(GuildBossTest, AReadingWhileTheFightIsPreparedDoesNotCountItTwice) {
  EnterGround(kYoungestGuild);
  TapAt(PointOf("grid/0/btn"), 0.02);
  while (!RecModel::Instance().Match()) Run(0.02);
  ASSERT_EQ(Top(), "MakeCombatScene");
  EXPECT_EQ(Model().turn_fight_in_day, 2);
  // The server's figure already includes this fight. Three turns less one must stay 2 after the
  // reading, not drop to 1.
  BossGuildService::Instance().UpdateData();
  Run(3);
  ASSERT_NE(Top(), "MakeCombatScene");
  EXPECT_EQ(Model().turn_fight_in_day, 2);
}

TEST_F(GuildBossTest, CaptainsLeaveSomethingForALatePlayerAndFinishItAfterwards) {
  Console("jump day -3600");
  EnterGround(kYoungestGuild);
  EXPECT_EQ(Read("grid/0/status"), "HP BOSS: 35%");
  // Uses up the three turns of the day. These 300 points are far too few for the remaining 35%, so
  // the captains must do the rest.
  for (int i = 0; i < 3; ++i) Strike(*player, 100);
  Run(12);
  EXPECT_EQ(Read("grid/0/status"), Text("ui_hoan_thanh"));
  EXPECT_EQ(Spoils(), 1u);
  Console("jump day");
  // The new day must not send the letter a second time.
  EXPECT_EQ(Spoils(), 1u);
}

TEST_F(GuildBossTest, TwoMembersFellOneBossAndSeeEachOther) {
  Console("jump day");
  Console(fmt::format("guild Bob {}", kYoungestGuild));
  EnterGround(kYoungestGuild);
  // Bob's 240.000 leave 20%, so the boss has 300.000 in all. Ann's 999.999 then count only for the
  // 60.000 that were left, as the ranking below shows.
  Strike(*bob, 240'000);
  EXPECT_EQ(Read("grid/0/status"), "HP BOSS: 20%");
  Strike(*player, 999'999);
  EXPECT_FALSE(IsShown("grid/0/btn"));
  // The default of -1 keeps pushes without hp_boss from passing for a fallen boss.
  EXPECT_TRUE(std::ranges::any_of(bobHeard, [](const JsonNode& push) { return push["hp_boss"].Int(-1) == 0; }));
  Tap("grid/0/btnTop");
  EXPECT_EQ(Read("rows/0/nameLabel"), "Bob");
  EXPECT_EQ(Read("rows/1/scoreLabel"), "60.000");

  Console("guild Ann 0");
  Run(2);
  EXPECT_EQ(Top(), "Home");
  EXPECT_TRUE(Model().bossNormal.empty());
}

// Walks through the server's answers, clearing one obstacle at a time: 2 before Ann joins a guild,
// 3 without the right, 6 with 99 gold, 5 at guild level 5, 1 for success and 4 for a boss already
// open. Of 250 gold 150 remain, so the price of 100 was taken once.
TEST_F(GuildBossTest, AVipBossNeedsTheGuildsLevelARightAndGold) {
  const auto open = [&] {
    return practice->server.Handle(*player, GuildRoute("openVipBossGuild"), {{"boss_id", kGhostShip}})["open"].Int();
  };
  player->user.Set("coin", 99);
  EXPECT_EQ(open(), 2);
  Console(fmt::format("guild Ann {}", kOldestGuild));
  EXPECT_EQ(open(), 3);
  Console(fmt::format("guild Ann {} 2", kOldestGuild));
  EXPECT_EQ(open(), 6);
  player->user.Set("coin", 250);
  Guilds::Record(practice->server, kOldestGuild).Set("level", 5);
  EXPECT_EQ(open(), 5);
  Guilds::Record(practice->server, kOldestGuild).Set("level", 6);
  EXPECT_EQ(open(), 1);
  EXPECT_EQ(open(), 4);
  EXPECT_EQ(player->Count(GiftItemType::Gold), 150);
}

const PayingAction kActions[] = {
    {"Fight", "area.pageUserGuildManagerHandler.createCombatByBossGuild", "grid/0/btn",
     [](PayingTest& t) {
       t.SetLevel(25);
       t.Console(fmt::format("guild all {}", kYoungestGuild));
       t.Run();
       t.Open("CamDiaScene");
     }},
    {"OpenVipBoss", "area.pageUserGuildManagerHandler.openVipBossGuild", "acceptBtn",
     [](PayingTest& t) {
       t.Give(GiftItemType::Gold, 300);
       t.Console(fmt::format("guild all {} 2", kOldestGuild));
       t.Run();
       t.Open("CamDiaScene");
       t.Tap("=" + Text("boss_tab_vip"));
       // Brings up the question whose acceptBtn is the button under test.
       t.Tap("VipUI/grid/1/btn");
     },
     [](PayingTest&) { EXPECT_TRUE(Model().Find(kGhostShip)->open); }},
};
PAYING_ACTIONS(GuildBoss, kActions);

}  // namespace
