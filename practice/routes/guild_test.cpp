/*
 * Plays guild requests against a practice server and checks the result codes and the state of the
 * guilds afterwards. Each test builds its own server and players, founds or joins a guild and
 * sends requests through Ask, as a client would. Time stands still on a manual clock and moves on
 * by console commands, after which ticks or a catch-up let the captains act. The tests cover the
 * rights of the ranks, the limits on offices, sixty days of guild life and a player record with
 * little guild data.
 */
#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "practice/Calendar.h"
#include "practice/Console.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kGuild = 6;  // of level 1, with three captains
constexpr int kFreeCaptain = 9004;

class GuildRoutesTest : public testing::Test {
 protected:
  GuildRoutesTest() { Clock::UseManual(1'798'000'000'000); }

  // Level 30 is above the 20 that Found asks of members.
  static Account& Player(PracticeServer& server) {
    Account& a = server.NewPlayer();
    server.Handle(a, "area.userHandler.selectionUserCharacter");
    a.user.Set("level", 30).Set("team_name", "P" + a.Uid());
    return a;
  }
  static JsonNode Ask(Account& a, const std::string& method, const JsonNode& body = {}) {
    return a.server.Handle(a, "area.pageUserGuildManagerHandler." + method, body);
  }
  // The gold is given first, since a new player may not be able to pay for a guild.
  static int Found(Account& a) {
    a.Give(GiftItemType::Gold, 300);
    Ask(a, "createGuild",
        {{"name_guild", "Kraken"}, {"icon_id", 1}, {"type_guild", 1}, {"level_require", 20}, {"vip_require", 1}});
    return Guilds::IdOf(a);
  }
};

// The results of one rank towards another: promote, demote, hand over, expel; then take in and invite a stranger.
TEST_F(GuildRoutesTest, EachRankDoesOnlyWhatItMay) {
  constexpr int kOutside = 0;
  // Each row holds the actor's rank, the other's rank and one digit per attempt, in the order in
  // which they are made below. In the first row rank 1 meets rank 2: promoting gives 4, and the
  // other five attempts succeed with 1.
  const std::tuple<int, int, const char*> cases[] = {
      {1, 2, "411111"}, {1, 3, "111111"}, {1, 4, "151111"},        {2, 1, "222211"},
      {2, 2, "222211"}, {2, 3, "112111"}, {2, 4, "152111"},        {3, 2, "222221"},
      {3, 4, "152121"}, {4, 4, "222221"}, {1, kOutside, "333311"}, {kOutside, 4, "332322"}};
  PracticeServer server;
  Account &actor = Player(server), &other = Player(server);
  const int uid = UidOf(other), guild = Found(Player(server));
  for (const auto& [own, theirs, results] : cases) {
    std::string got;
    const auto attempt = [&, own = own, theirs = theirs](const char* method, const char* key, const JsonNode& body) {
      // Both are put back before each attempt, because the one before may have changed a rank or
      // expelled the other. An outside actor has no guild, while an outside target belongs to
      // another one.
      actor.Part("guild").Set("uguild_id", own == kOutside ? -1 : guild).Set("regency", own == kOutside ? 4 : own);
      other.Part("guild").Set("uguild_id", theirs == kOutside ? kGuild : guild).Set("regency", theirs);
      got += Ask(actor, method, body)[key].Text();
    };
    // A new applicant for each row, since an approval in an earlier row has already taken in the
    // last one.
    const int applicant = UidOf(Player(server));
    Guilds::Apply(server, guild, applicant);
    attempt("changeRegencyMember", "change_regency", {{"uid_member", uid}, {"option_change", 1}});
    attempt("changeRegencyMember", "change_regency", {{"uid_member", uid}, {"option_change", 0}});
    attempt("abdicateRegency", "abdicate", {{"uid_member", uid}});
    attempt("ejectMemberGuild", "eject", {{"uid_member", uid}});
    attempt("approvalUserAccedingGuild", "approval", {{"uid_approval", applicant}, {"regency", 4}});
    attempt("inviteMember", "invite", {{"uid_invite", UidOf(Player(server))}});
    EXPECT_EQ(got, results) << own << " towards " << theirs;
  }
}

TEST_F(GuildRoutesTest, OfficesAreLimitedAndThereIsAlwaysOneCaptain) {
  PracticeServer server;
  Account& founder = Player(server);
  const int guild = Found(founder);
  const auto takeIn = [&](int rank) {
    const int uid = UidOf(Player(server));
    Guilds::Apply(server, guild, uid);
    return Ask(founder, "approvalUserAccedingGuild", {{"uid_approval", uid}, {"regency", rank}})["approval"].Int();
  };
  // Ranks 1 and 9 can't be given to an applicant. Two members of rank 2 are taken in, and the
  // third meets the limit with 5.
  for (const auto& [rank, result] : {std::pair(1, 2), {9, 2}, {2, 1}, {2, 1}, {2, 5}}) EXPECT_EQ(takeIn(rank), result);
  // The founder can't leave while being captain. After handing over, the three members hold ranks
  // 1, 2 and 4, so there is again exactly one captain.
  EXPECT_EQ(Ask(founder, "leaveGuild")["leaving"].Int(), 3);
  Ask(founder, "abdicateRegency", {{"uid_member", Guilds::Members(server, guild).back()}});
  std::vector<int> ranks;
  for (const int uid : Guilds::Members(server, guild)) ranks.push_back(Guilds::RankOf(server, uid));
  EXPECT_EQ(ranks, (std::vector{1, 2, 4}));
}

TEST_F(GuildRoutesTest, CaptainsKeepEveryGuildAliveForALonePlayer) {
  PracticeServer server;
  Account& founder = Player(server);
  const int guild = Found(founder);
  EXPECT_EQ(Ask(founder, "inviteMember", {{"uid_invite", kFreeCaptain}})["invite"].Int(), 1);
  // The same invitation a second time is refused, as it is still open.
  EXPECT_EQ(Ask(founder, "inviteMember", {{"uid_invite", kFreeCaptain}})["invite"].Int(), 5);
  Account& newcomer = Player(server);
  newcomer.Part("friends").Set("newcomer", true);
  RunCommand(server, "jump hour");
  // After one hour the captain has accepted, three applicants are waiting and the newcomer has one
  // invitation.
  for (int i = 0; i < 2; ++i) Tick(server);
  EXPECT_EQ(Guilds::IdOf(server, kFreeCaptain), guild);
  EXPECT_EQ(Guilds::Applicants(server, guild).size(), 3u);
  EXPECT_EQ(InvitingGuilds(newcomer).size(), 1u);

  for (int day = 0; day < 60; ++day) {
    RunCommand(server, "jump day");
    CatchUp(server);
  }
  EXPECT_FALSE(Guilds::Applicants(server, guild).empty());
  for (int other = 1; other <= kGuild; ++other) {
    const std::vector<int> members = Guilds::Members(server, other);
    // Stops the test here if a guild has shrunk, since front() needs a member.
    ASSERT_GE(members.size(), 3u);
    EXPECT_EQ(Guilds::RankOf(server, members.front()), Regency::kCaptain);
    EXPECT_GT(Guilds::News(server, other).Size(), 0u);
  }
}

TEST_F(GuildRoutesTest, AMemberOfAnOlderWorldFindsTheGuild) {
  PracticeServer server;
  Account& a = Player(server);
  // Only these members are set; the guild's other details have to come from the server. The player
  // joins three captains, so the count is 4 and the player stands last, at index 3.
  a.Part("guild").Set("uguild_id", kGuild).Set("boss_point", 12).Set("guild", {{"name", "Dừa Xiêm"}});
  const JsonNode own = Ask(a, "getUserGuildManager")["userguild"];
  EXPECT_EQ(own["boss_point"].Int(), 12);
  EXPECT_EQ(own["guild"]["num_member"].Int(), 4);
  EXPECT_EQ(own["guild"]["collection_member"][3]["uid"].Int(), UidOf(a));
}

}  // namespace
