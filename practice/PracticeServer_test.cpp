/*
 * Drives a practice world through the same routes that a client asks, and compares its replies,
 * its pushes and the state of the account with each other. The fixture's tests share one path:
 * register, enter a game server, name the captain, choose a hero, then play. Their world has no
 * file, so nothing passes from one test to the next. The later tests make servers of their own,
 * mostly to see what a world file holds after a run and what becomes of one that can't be used.
 * Time stands under the tests' control, and Clock::Step moves it.
 */
#include "practice/PracticeServer.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Clock.h"
#include "engine/files/Files.h"
#include "practice/Calendar.h"
#include "practice/Features.h"

namespace {

// A new server for each test, with the default options: no file, and players who begin with five
// heroes, without the guide.
class PracticeServerTest : public testing::Test {
 protected:
  void SetUp() override { Clock::UseManual(); }

  // As the client does it: a login, a game server, a name, a first team.
  Account& NewCaptain(std::string name, std::string email = "an@gullwake.test") {
    // The account stays the server's own, so the reference holds as long as the server does. A
    // second captain in the same test needs another email and another name, or the checks below
    // fail.
    const auto login = server.Register(email, "matkhau");
    EXPECT_EQ(login.problem, "");
    Account& captain = *server.Enter(login.token, 5);
    EXPECT_EQ(server.Handle(captain, "area.userHandler.editTeamName", {{"team_name", name}})["result"].Int(), 1);
    EXPECT_EQ(server.Handle(captain, "area.userHandler.selectionUserCharacter", {{"char_id", "24"}})["code"].Int(),
              200);
    return captain;
  }

  PracticeServer server;
};

// Goes through the first steps by hand, to see the account before it has a name and a team as well
// as after.
TEST_F(PracticeServerTest, ANewcomerGetsANameACrewAndAFullRecord) {
  const auto login = server.Register("An@Gullwake.test", "matkhau");
  Account& captain = *server.Enter(login.token, 5);
  const JsonNode before = server.Handle(captain, "area.userHandler.getUserInfo")["user_info"];
  EXPECT_EQ(before["team_name"].Text(), "");
  EXPECT_EQ(before["captain_pos"].Int(), 0);

  // Takes the second hero on offer, so that a server which just gave the first would be noticed.
  const JsonNode offered = server.Handle(captain, "area.userHandler.getFirstUserCharacter")["collection_character"];
  const std::string chosen = offered[1]["char_id"].Text();
  server.Handle(captain, "area.userHandler.editTeamName", {{"team_name", "Hải_Âu"}});
  const JsonNode reply = server.Handle(captain, "area.userHandler.selectionUserCharacter", {{"char_id", chosen}});
  EXPECT_EQ(reply["collection_team"][0]["char_id"].Text(), chosen);
  EXPECT_FALSE(reply.Has("add")) << "the crew would come aboard twice";

  const JsonNode info = server.Handle(captain, "area.userHandler.getUserInfo")["user_info"];
  EXPECT_EQ(info["team_name"].Text(), "Hải_Âu");
  EXPECT_EQ(info["captain_pos"].Int(), 1);
  // Places count from 1, the list from 0: the hero at index 0 has team_pos 1. The force of the
  // team must be the sum of its five heroes, so a bonus added only to the total would fail here.
  int force = 0;
  for (int place = 1; place <= 5; ++place) {
    const JsonNode& hero = info["collection_team"][place - 1];
    EXPECT_EQ(hero["team_pos"].Int(), place);
    EXPECT_GT(hero["attribute"]["hp"].Int(), 0);
    force += hero["force"].Int();
  }
  EXPECT_GT(force, 0);
  EXPECT_EQ(info["team_force"].Int(), force);
  EXPECT_GT(info["user_bag"].Size(), 10u);
}

TEST_F(PracticeServerTest, EveryRequestOnTheRoadToTheHomeScreenIsAnswered) {
  Account& captain = NewCaptain("An");
  // Each route with a member that its reply must have. The code alone proves little, as a reply
  // without one gets 200 anyway.
  const std::pair<const char*, const char*> needed[] = {
      {"area.resourceHandler.getFeatureGame", "collection"},
      {"area.pageUserGuildManagerHandler.getUserGuildManager", "userguild"},
      {"area.pageUserGuildManagerHandler.getCollectionGuildCondition", "collection_guild_condtion"},
      {"area.settingsHandler.getNotify", "collection_notify"},
      {"area.pageStrangeMettingHandler.getStrangeMetting", "strangemetting"},
      {"area.newsHandler.getNews", "news"},
      {"area.pageUserMailHandler.getUserMail", "usermail"},
      {"area.pageUserMissionHandler.getUserMission", "usermission"},
      {"area.pageGodPetHandler.getGodPet", "godpetinterface"},
      {"area.pageSocialHandler.getRequestFriendCount", "count"},
      {"area.pageEventHandler.getSimpleEvent", "event"},
      {"area.pageMiniGameHandler.getSimpleMiniGame", "games"},
      {"area.pageUserVipHandler.getCollectionVip", "collection_vip"},
      {"area.userHandler.getUserAsset", "silver"},
      {"area.userHandler.getTeamForce", "team_force"},
      {"area.pageTeamHandler.getPageTeamInfo", "pageteam_info"},
      {"area.recruitCharacterHandler.getRecruitInfo", "recruit_info"},
      {"area.mapHandler.getAllMap", "collection_map"},
      {"area.activitiesHandler.getAllActivity", "collection_activity"},
      {"serversleague.leagueHandler.getLeagueCombatServer", "collection_league_combat_server"},
      {"globalboss.bossHandler.getTopGlobalBoss", "top_users"},
      {"area.pageCharacterHandler.extensionUserBagChar", "extend"},
      {"area.pageBagHandler.extensionUserBagObj", "extend"},
  };
  for (const auto& [route, member] : needed) {
    const JsonNode reply = server.Handle(captain, route, {{"uid", captain.Uid()}});
    EXPECT_EQ(reply["code"].Int(), 200) << route;
    EXPECT_TRUE(reply.Has(member)) << route;
  }
  // A route that isn't in any table must not pass for an answered one.
  EXPECT_NE(server.Handle(captain, "area.noHandler.nothing")["code"].Int(), 200);
}

// What a client makes of the totals must be what a fresh load would show.
TEST_F(PracticeServerTest, TotalsOfAnySequenceLeadToTheState) {
  Account& captain = NewCaptain("An");
  std::map<std::pair<int, int>, int> held;  // kind and own id -> total
  // Overwrites instead of adding up, because entries bear totals. That holds for "subtract" too:
  // whoever had 5 and lost 2 is told 3.
  const auto learn = [&](const JsonNode& reply) {
    for (const char* list : {"add", "subtract"}) {
      for (const JsonNode& entry : reply[list].Items())
        held[{entry["type"].Int(), entry["u_id"].Int()}] = entry["number"].Int();
    }
  };
  // Give and Take are called here outside a request, so no reply carries their totals. They come
  // as pushes, which TellChanges sends.
  captain.online = [&](const JsonNode& message) { learn(message["body"]); };

  const std::pair<GiftItemType, std::vector<int>> kinds[] = {
      {GiftItemType::Silver, {0}},     {GiftItemType::Gold, {0}},         {GiftItemType::Item, {1, 13, 14}},
      {GiftItemType::Gem, {11, 12}},   {GiftItemType::HeroPiece, {7, 8}}, {GiftItemType::Equip, {101, 201}},
      {GiftItemType::Hero, {1, 2, 3}}, {GiftItemType::Accessory, {1, 2}}, {GiftItemType::AccessoryPiece, {3}},
  };
  // A fixed seed, so that a failure comes again with the same steps. The upper end of a range is
  // left out: Range(1, 4) gives 1 to 3.
  Random dice(7);
  for (int step = 0; step < 500; ++step) {
    const auto& [type, ids] = kinds[dice.Range(0, static_cast<int>(std::size(kinds)))];
    const int id = ids[static_cast<size_t>(dice.Range(0, static_cast<int>(ids.size())))], number = dice.Range(1, 4);
    const int before = captain.Count(type, id);
    if (dice.Range(0, 2)) {
      captain.Give(type, number, id);
      EXPECT_EQ(captain.Count(type, id), before + number);
    } else {
      // Taking more than there is must fail and change nothing: with 2 owned, taking 3 returns
      // false and leaves 2.
      const bool taken = captain.Take(type, number, id);
      EXPECT_EQ(taken, before >= number);
      EXPECT_EQ(captain.Count(type, id), taken ? before - number : before);
    }
    // Tells on about one step in three, so that several changes of the same thing can fall into
    // one push.
    if (dice.Range(0, 3) == 0) server.TellChanges();
  }
  // Without this last one, the changes since the previous push would be missing from what was
  // learned.
  server.TellChanges();

  for (const auto& [thing, total] : held) {
    const auto type = static_cast<GiftItemType>(thing.first);
    // An own id of 0 means that the kind is merely counted, like silver. Others are looked up by
    // their own id.
    if (thing.second == 0) {
      EXPECT_EQ(captain.Count(type), total);
      continue;
    }
    const JsonNode one = captain.Find(type, thing.second);
    // A total of 0 must mean that the thing is gone, not that it is kept with nothing in it. Where
    // a thing has no quantity, the next check falls back to the total and passes.
    EXPECT_EQ(one.IsNone(), total == 0);
    EXPECT_EQ(one["quantity"].Int(total), total);
  }
}

TEST_F(PracticeServerTest, APriceIsPaidWholeOrNotAtAll) {
  Account& captain = NewCaptain("An");
  const int silver = captain.Count(GiftItemType::Silver);
  // One entry names its amount "number", the other "value"; a price may use either.
  const auto price = [](int silver, int tickets) {
    return JsonNode::Parse(
        fmt::format(R"([{{"type":5,"id":0,"number":{}}},{{"type":4,"id":1,"value":{}}}])", silver, tickets));
  };
  // The silver would do, but 99 tickets are too many, so the silver must stay as well. In the next
  // price, taking -100 would be a gift of 100.
  EXPECT_FALSE(captain.Take(price(100, 99)));
  EXPECT_FALSE(captain.Take(price(-100, 1)));
  EXPECT_EQ(captain.Count(GiftItemType::Silver), silver);
  EXPECT_TRUE(captain.Take(price(100, 1)));
  EXPECT_EQ(captain.Count(GiftItemType::Silver), silver - 100);
}

TEST_F(PracticeServerTest, ABreakthroughTakesItemsThoughTheTableNamesNoKind) {
  Account& captain = NewCaptain("An");
  // The items are given while the table still names their kind, and counted after that, so the
  // price is covered.
  const JsonNode& require = server.tables.Rule("REQUIRE_ITEMS_UP_UPGRADE_LEVEL")[0]["require"];
  captain.Give(require);
  const int id = require[0]["id"].Int(), owned = captain.Count(GiftItemType::Item, id);
  // A copied node shares its content with the original, so this changes the table's own row, which
  // the handler then reads.
  JsonNode(require[0]).Remove("type");
  const JsonNode hero = {{"uchar_id", captain.user["collection_team"][0]["uchar_id"]}};
  EXPECT_EQ(server.Handle(captain, "area.pageCharacterHandler.upUpgradeLevelCharacter", hero)["up_upgrade_level"].Int(),
            1);
  EXPECT_EQ(captain.Count(GiftItemType::Item, id), owned - require[0]["number"].Int());
}

TEST_F(PracticeServerTest, NamesBelongToOnePlayerAndRenamingCostsACard) {
  NewCaptain("Hải_Âu");
  Account& other = NewCaptain("Lan", "lan@gullwake.test");
  const auto rename = [&](const char* name) {
    return server.Handle(other, "area.userHandler.changeTeamNameByItem", {{"team_name", name}})["result"].Int();
  };
  // Differs from the first captain's name in case only, also in the letters with marks, and counts
  // as taken: 2. A name with a space gets 4.
  EXPECT_EQ(rename("HẢI_âu"), 2);
  EXPECT_EQ(rename("hai chữ"), 4);
  // The route for the first name is closed to a player who has one; otherwise renaming would be
  // free.
  EXPECT_EQ(server.Handle(other, "area.userHandler.editTeamName", {{"team_name", "Free"}})["result"].Int(), 4);
  // The first change succeeds and uses up the card, so the next gets 3 and the name stays.
  EXPECT_EQ(rename("Lan.2"), 1);
  EXPECT_EQ(rename("Lan.3"), 3);
  EXPECT_EQ(other.user["team_name"].Text(), "Lan.2");
}

TEST_F(PracticeServerTest, OnlyTheRoomsOfOldLeaguesClose) {
  Account& player = NewCaptain("Hải_Âu");
  const int present = TurnOf(server, "league").number;
  const auto league = [&](int ago) { return fmt::format("4.{}", present - ago); };
  // Room names are a kind and a number, and only kind 4 is cleared. If the present turn is 100,
  // 4.98 closes while 4.99, 4.100 and 4.101 stay. 3.7 stays although its number is as old as that
  // of 4.7.
  const std::pair<std::string, bool> rooms[] = {{"1.0", true},      {"3.7", true},     {"4.7", false},
                                                {league(2), false}, {league(1), true}, {league(0), true},
                                                {league(-1), true}};
  for (const auto& [name, isKept] : rooms) server.Part("chat").Set(name, ListWith({{"content", "Chào!"}}));
  // Joining a league room is what clears the old ones.
  server.Handle(player, "chat.chatHandler.joinLeagueRoom", {{"league_id", present}});
  for (const auto& [name, isKept] : rooms) EXPECT_EQ(server.Peek("chat").Has(name), isKept) << name;
}

TEST_F(PracticeServerTest, AGiftCodeWorksOnce) {
  Account& captain = NewCaptain("An");
  const int gold = captain.Count(GiftItemType::Gold);
  const auto redeem = [&](const char* code) {
    return server.Handle(captain, "area.settingsHandler.receiveGiftCode", {{"code", code}});
  };
  // The results are 1 for a code that is redeemed, 3 for one used before, and 2 for an unknown
  // one. The second try is in capitals, so changing the case doesn't make it a new code.
  const JsonNode reply = redeem("gullwake");
  EXPECT_EQ(reply["giftcode"].Int(), 1);
  EXPECT_EQ(reply["gifts"].Size(), 3u);
  EXPECT_EQ(reply["add"][0]["number"].Int(), gold + 300) << "a total, not a difference";
  EXPECT_EQ(redeem("GULLWAKE")["giftcode"].Int(), 3);
  EXPECT_EQ(redeem("nothing")["giftcode"].Int(), 2);
  EXPECT_EQ(captain.Count(GiftItemType::Gold), gold + 300);
}

TEST_F(PracticeServerTest, HeartsGrowBackAndADayBeginsAnew) {
  Account& captain = NewCaptain("An");
  const JsonNode rule = server.tables.Rule("USER_NUM_HEART");
  const int most = rule["MAX_VALUE_NUM_HEART"].Int(), each = rule["TIME_NUM_HEART"].Int();
  const auto hearts = [&] { return server.Handle(captain, "area.userHandler.getUserAsset")["num_heart"].Int(); };
  hearts();
  captain.Take(GiftItemType::Heart, 10);
  captain.Today("missions").Set("1", 4);
  JsonNode(captain.user["vip"]).Set("arena_count", 0);
  // Two and a half intervals give two whole hearts: 10 were taken, so 8 are missing. The half that
  // is left over isn't lost but shortens the wait for the next heart.
  Clock::Step(2.5 * each);
  EXPECT_EQ(hearts(), most - 8);
  EXPECT_EQ(captain.user["remain_time_num_heart"].Int(), each / 2);
  // 24 hours pass a midnight whatever the time was, so the day's counts must start again.
  Clock::Step(24 * 3600);
  EXPECT_EQ(hearts(), most);
  EXPECT_EQ(captain.Today("missions").Size(), 0u);
  EXPECT_GT(captain.user["vip"]["arena_count"].Int(), 0);
}

TEST_F(PracticeServerTest, APurchaseIsCreditedToldAndRemembered) {
  Account& captain = NewCaptain("An");
  JsonNode pushed;
  // Has to be set before the purchase, as the push comes during it. Other messages are passed
  // over.
  captain.online = [&](const JsonNode& message) {
    if (message["route"].Text() == "onpurchase") pushed = message["body"];
  };
  const int gold = captain.Count(GiftItemType::Gold);
  const std::string order = Purchase(captain, 550);
  EXPECT_EQ(pushed["total_coin"].Int(), gold + 550);
  EXPECT_EQ(pushed["vip"]["level"].Int(), 2);
  // The order's id that Purchase returned leads back to the same numbers that were pushed.
  const JsonNode after =
      server.Handle(captain, "area.userHandler.getAfterPayment", {{"order_id", order}})["after_payment"];
  EXPECT_EQ(after["coin_purchase"].Int(), 550);
  EXPECT_EQ(after["total_coin"].Int(), gold + 550);
}

TEST(PracticeWorldTest, IsKeptBetweenRunsWithoutItsPasswords) {
  Clock::UseManual();
  const std::string file = testing::TempDir() + "practice-world.json";
  // A world left by an earlier run would already know this email.
  Files::Delete(file);
  std::string token, uid;
  {
    PracticeServer server({.file = file});
    token = server.Register("an@gullwake.test", "bí mật 123").token;
    EXPECT_NE(Files::Read(file).value_or("").find("an@gullwake.test"), std::string::npos) << "saved at once";
    Account& captain = *server.Enter(token, 5);
    uid = captain.Uid();
    server.Handle(captain, "area.userHandler.editTeamName", {{"team_name", "An"}});
    server.Save();
    // Comes after the Save above, so it reaches the file only if the server also saves when it
    // ends. The level of 2 checked below depends on it.
    Purchase(captain, 550);  // from outside a request
  }
  const std::string kept = Files::Read(file).value();
  EXPECT_EQ(kept.find("bí mật"), std::string::npos);
  // The token isn't in the file as it stands, yet the next server must still accept it.
  EXPECT_EQ(kept.find(token), std::string::npos);
  {
    PracticeServer server({.file = file});
    EXPECT_TRUE(server.IsValid(token));
    EXPECT_EQ(server.Enter(token, 5)->Uid(), uid);
    EXPECT_EQ(server.Find(uid)->user["team_name"].Text(), "An");
    EXPECT_EQ(server.Find(uid)->Vip(), 2);
    EXPECT_NE(server.Enter(token, 4)->Uid(), uid) << "each game server has its own players";
    EXPECT_FALSE(server.LogIn("an@gullwake.test", "bí mật 124").problem.empty());
    // Capitals and a space at the end of the email don't matter, while one wrong character in the
    // password does.
    EXPECT_FALSE(server.LogIn("AN@gullwake.test ", "bí mật 123").token.empty());
  }
}

TEST(PracticeWorldTest, ADamagedOneIsKeptAside) {
  Clock::UseManual();
  const std::string folder = testing::TempDir() + "damaged-worlds/", file = folder + "world.json";
  Files::Delete(folder);
  // A text cut off in the middle, and an empty file: both count as damaged, not as a new world.
  for (const std::string half : {R"({"players":{"1001":)", ""}) {
    Files::Write(file, half);
    const PracticeServer server({.file = file});
    EXPECT_EQ(Files::Read(server.damagedWorld), half);
  }
  // The second must not replace the first that was put aside.
  EXPECT_EQ(Files::List(folder, "*.damaged*").size(), 2u);
}

// As one that belongs to somebody else. Tests may run as root, who can read that.
TEST(PracticeWorldTest, OneThatCanNotBeReadIsNotWrittenOver) {
  Clock::UseManual();
  const std::string file = testing::TempDir() + "barred-world.json";
  Files::Delete(file);
  // A link to itself can't be opened by anyone, root included.
  std::filesystem::create_symlink(file, file);
  PracticeServer server({.file = file});
  Files::Delete(file);
  // The path can be read and written again by now, but the server failed to read it at its start.
  // Register would save at once, and must leave the file alone.
  Files::Write(file, "a captain of level 40");
  server.Register("an@gullwake.test", "matkhau");
  EXPECT_EQ(Files::Read(file), "a captain of level 40");
  EXPECT_EQ(server.damagedWorld, "");
}

TEST(PracticeWorldTest, PlayersWithTheOldKnownPasswordGetAnotherOnce) {
  Clock::UseManual();
  PracticeServer server;
  const std::string player = server.Enter(server.Register("Ann@practice.test", "practice").token, 5)->Uid();
  // Registering again with a new password takes over the login and keeps its player, but only
  // while the password is the old known one. After that, the old one neither logs in nor
  // registers.
  const std::string token = server.Register("Ann@practice.test", "a secret").token;
  EXPECT_EQ(server.Enter(token, 5)->Uid(), player);
  EXPECT_EQ(server.LogIn("Ann@practice.test", "practice").token, "");
  EXPECT_EQ(server.Register("Ann@practice.test", "practice").token, "");
  EXPECT_NE(server.LogIn("Ann@practice.test", "a secret").token, "");
}

}  // namespace
