// OlderWorld_test.json was saved by the last version without ladder, guilds and calendar. Ann is at level 34 there,
// with four letters, seven floors of the tower, the eleventh rank of the arena, and an invitation that she has
// accepted.

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/files/Files.h"
#include "model/heroes/HeroWorth.h"
#include "practice/Calendar.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

TEST(OlderWorldTest, OpensWithNothingLostAndGetsTheNewThings) {
  const std::string text = Files::Read(Files::Asset("layouts/practice/OlderWorld_test.json")).value();
  const std::string file = testing::TempDir() + "older-world.json";
  const JsonNode saved = JsonNode::Parse(text)["players"]["1001"];
  // The server gets a copy in the temporary directory, so that whatever it saves doesn't alter the
  // asset.
  Files::Write(file, text);
  // `left_at` is in milliseconds and kHour in seconds. The clock stands one hour after Ann left,
  // and is set before the server opens, because settling an old world reads the time.
  Clock::UseManual(saved["left_at"].Long() + kHour * 1000);
  PracticeServer server({.file = file});
  Account& ann = *server.FindByName("Ann");
  const auto ask = [&](std::string_view route, const JsonNode& body = {}) { return server.Handle(ann, route, body); };

  const JsonNode user = ask("area.userHandler.getUserInfo")["user_info"];
  // Walks the saved members and not those of the reply, so the reply may have new ones.
  for (const auto& [key, value] : saved["user"].Members())
    EXPECT_EQ(user[key.View()].Write(), value.Write()) << key.Text();
  EXPECT_EQ(ask("area.pageUserMailHandler.getUserMail")["usermail"], saved["mail"]["list"]);
  const JsonNode tower = ask("area.activitiesHandler.getTopLevelTower", {{"number", 50}})["collection_users"];
  EXPECT_EQ(RowWith(tower, "uid", 1001)["score"].Int(), 7);
  const JsonNode arena = ask("area.pagePKHandler.getPK")["userpk"];
  EXPECT_EQ(arena["rank_pk"].Int(), 11);
  EXPECT_EQ(arena["userfame"]["fame_point"].Int(), 20);

  const std::string guilds = "area.pageUserGuildManagerHandler.";
  EXPECT_EQ(ask(guilds + "getUserGuildManager")["userguild"]["guild"]["name"].Text(), "Dừa Xiêm");
  EXPECT_EQ(RowWith(ask(guilds + "getCollectionMemberGuild")["collection_member"], "uid", 1001)["name"].Text(), "Ann");
  EXPECT_EQ(ask(guilds + "donationsForGuild", {{"id_gift", 1}})["donations"].Int(), 1);
  // The front is the highest level. SettleCaptains dates the captains' beginning back until the
  // strongest is a level above the best player, which makes at least 35 for Ann's 34.
  EXPECT_GT(CaptainLevels(server, UtcSeconds()).front().level, ann.Level());
  EXPECT_EQ(ask("area.pageEventHandler.receiveGiftsEvent", {{"key_event", 101}, {"id_gift", 6}})["exchange"].Int(), 1)
      << "the gift for level 30";

  JumpTo(server, "day", false, 0);
  const JsonNode mail = ask("area.pageUserMailHandler.getUserMail")["usermail"];
  // Exactly one letter: none would mean that the saved floors didn't count, two that the prize
  // came twice.
  EXPECT_EQ(std::ranges::count(mail.Items(), "Thưởng hạng Tháp Hải Đăng",
                               [](const JsonNode& letter) { return letter["title"].Text(); }),
            1);
  EXPECT_GT(ann.state["arena"]["fame"].Int(), 20) << "it comes by the hour now";
}

TEST(OlderWorldTest, AShipThatIsFullOfExperienceCardsHasRoomAgain) {
  constexpr GiftItemType kHero = GiftItemType::Hero;
  Clock::UseManual();
  const std::string file = testing::TempDir() + "full-ship.json";
  // A file left by an earlier run would be opened in place of a new world.
  Files::Delete(file);
  {
    PracticeServer server({.file = file});
    Account& a = server.NewPlayer();
    // The JsonNode made here refers to the player's own list, so Add changes the record directly,
    // without going through Give.
    for (int i = 0; i < 269; ++i) JsonNode(a.user["collection_character"]).Add(a.Make(kHero, kExpCardId));
  }
  PracticeServer server({.file = file});
  Account& a = *server.Accounts().front();
  // The first round adds nothing and looks at what opening the world made of the 269 cards; the
  // second gives three more to a ship that is at its limit already.
  for (const int given : {0, 3}) {
    a.Give(kHero, given, kExpCardId);
    int exp = 0, largest = 0;
    for (const JsonNode& card : a.user["collection_character"].Items()) {
      exp += card["add_exp"].Int();
      largest = std::max(largest, card["add_exp"].Int());
    }
    // The experience has to be spread: if a plain card had 100, the total would be 26900 and a
    // card would have to stay below 2690.
    EXPECT_LT(largest, exp / 10) << "nobody has the food for it";
    EXPECT_EQ(a.Count(kHero, kExpCardId), kMostCards);
    // Merging cards may not lose or add experience, so the sum is still that of 269 plain cards,
    // then of 272.
    EXPECT_EQ(exp, (269 + given) * a.tables.Find(kHero, kExpCardId)["add_exp"].Int());
  }
}

}  // namespace
