/*
 * Plays the guild screens by taps and typed text, and compares what they show with the client's
 * GuildUtil records and with the practice server's own. The fixture sets up the player and Bob,
 * who has no screens here: his requests go straight to the server, and the player learns of his
 * deeds by news. Some tests change the server's records directly and then push action 100 so that
 * the client reads them again. Others hold back, refuse or drop an answer with a console trick,
 * which must be set before the request that it is meant for. The table at the end describes the
 * paid actions, founding and renaming.
 */
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "features/chat/ChatService.h"
#include "features/guild/GuildService.h"
#include "model/guild/GuildCondition.h"
#include "model/guild/GuildUtil.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"
#include "practice/Guilds.h"
#include "tests/PayingTest.h"
#include "tests/TwoPlayersTest.h"

namespace {

// kOpenGuild is the guild in the third row of the list. Its conditions are met by the player of
// level 50, and also at level 34.
constexpr int kRenameCard = 67, kOpenGuild = 3;

// The body of a createGuild request. It asks for level 50, which the player and Bob just meet.
JsonNode Founding(const char* name) {
  return {{"name_guild", name}, {"icon_id", 7}, {"type_guild", 1}, {"level_require", 50}, {"vip_require", 1}};
}

// The player and Bob are of level 50, which no captain of the tables has reached: none applies to their guild.
class GuildTest : public TwoPlayersTest {
 protected:
  // Names, levels and gold are set on the server before Start, so the client begins with them.
  // Bob's 300 gold are the price of a founding, GuildService::kFoundingGold.
  void SetUp() override {
    TwoPlayersTest::SetUp();
    Server().Handle(*player, "area.userHandler.editTeamName", {{"team_name", "Ann"}});
    Server().Handle(*player, "area.userHandler.selectionUserCharacter");
    bob->user.Set("level", 50);
    bob->Give(GiftItemType::Gold, 300);
    SetLevel(50);
    Start("Home");
  }
  PracticeServer& Server() { return practice->server; }
  int Uid(const Account* one) { return one->user["uid"].Int(); }
  // Sends the request as Bob and then lets the game run, so that the news of it has a chance to
  // reach the player's client before the test goes on.
  JsonNode Bob(std::string_view method, const JsonNode& body = {}) {
    const JsonNode reply = AsBob(GuildRoute(method), body);
    Run();
    return reply;
  }
  // Bob founds a guild, and the player is in it with that rank.
  int JoinBob(int rank = Regency::kCrew) {
    // Bob founds only while he has no guild, so a test may call this again after the player has
    // been expelled and come back to the same guild.
    if (Guilds::IdOf(*bob) == Guilds::kNone) Bob("createGuild", Founding("Kraken"));
    Console(fmt::format("guild Ann {} {}", Guilds::IdOf(*bob), rank));
    Run();
    return Guilds::IdOf(*bob);
  }
  void OpenHall(const char* tab = "Tab0") {
    Open("BangHoiHome");
    Tap("DaiSanhBtn");
    Tap(tab);
  }
  // Reads the popup's text and closes it, because the next tap is meant for the screen below.
  std::string Alert() {
    const std::string text = Read("textLb");
    Tap("CloseBtn");
    return text;
  }
  // Adds newly made accounts one at a time until the server calls the guild full, so the helper
  // needs no knowledge of how many places there are.
  void Fill(int guild) {
    while (!Guilds::IsFull(Server(), guild)) Guilds::Join(Server(), guild, Uid(&Server().NewPlayer()));
    Run(3);
  }
  static std::string Badge(BadgeType type) { return NotificationCenter::GetBadgeData(type); }
};

// The whole way through a membership: apply, be taken in by the captain, leave, and be kept from
// applying again at once.
TEST_F(GuildTest, CaptainsTakeThePlayerInAndLeavingLeavesNothing) {
  Open("JoinGuild");
  Tap("wrapList/2/XinVaoBangBtn");
  EXPECT_EQ(Alert(), Text("msg_xin_vao_bang_thanh_cong_cho_xac_nhan"));
  // The captain of the tables needs a while to answer, and his consent arrives as a second alert.
  Run(6);
  EXPECT_EQ(Alert(), Text("ui_ban_da_duoc_dong_y_vao_bang"));
  EXPECT_EQ(Top(), "Home");
  EXPECT_EQ(ChatService::GuildRoom(), kOpenGuild);

  GuildUtil& util = GuildUtil::Instance();
  for (const BadgeType type : {BadgeType::ClanDonate, BadgeType::ClanBossVip, BadgeType::ClanBossNormal,
                               BadgeType::ClanDonateHome, BadgeType::ClanChangeEnergy, BadgeType::ClanNewMem})
    util.UpdateBadge(type, 2);
  // Six kinds of badge got 2 each, which would make 12. The 2 of ClanNewMem are left out for a
  // crew member, so Clan shows 10, and ClanHome shows the 4 of just two kinds.
  EXPECT_EQ(Badge(BadgeType::ClanHome), "4") << "the crew isn't told of applicants";
  EXPECT_EQ(Badge(BadgeType::Clan), "10");

  OpenHall();
  EXPECT_EQ(Read("guildName"), "Lưới Trời");
  EXPECT_FALSE(IsShown("editGuildBtn"));
  Tap("closeGuildBtn");
  Tap("=Đồng ý");
  EXPECT_EQ(Alert(), Text("msg_roi_bang_thanh_cong"));
  EXPECT_EQ(Top(), "Home");
  // Leaving must clear the counts set above as well, or the badges would go on pointing to a guild
  // that the player is no longer in.
  for (const BadgeType type : {BadgeType::Clan, BadgeType::ClanBoss, BadgeType::ClanDonate})
    EXPECT_EQ(Badge(type), "0");
  EXPECT_FALSE(ChatService::GuildRoom());

  Open("JoinGuild");
  Tap("wrapList/2/XinVaoBangBtn");
  // The same tap that applied at the beginning is now refused, because whoever has just left must
  // wait 24 hours.
  EXPECT_EQ(Notice(), Text("msg_vua_roi_bang_xong_cho_24h"));
}

TEST_F(GuildTest, ApplicationsHaveConditionsAndALimitAndShowInEveryList) {
  // One level short of the 35 that the first row asks for. The second row asks for VIP 2, and the
  // third is kOpenGuild, which is filled before the list is opened.
  SetLevel(34);
  Fill(kOpenGuild);
  Open("JoinGuild");
  const std::string refusals[] = {Text("msg_ban_phai_dat_cap_de_vao_bang", 35), Text("msg_ban_phai_dat_VIP", 2),
                                  Text("msg_bang_da_du_thanh_vien.")};
  for (int row = 0; row < 3; ++row) {
    Tap(fmt::format("wrapList/{}/XinVaoBangBtn", row));
    EXPECT_EQ(Notice(), refusals[row]);
  }
  // The three refusals were shown without any application being carried out on the server.
  EXPECT_EQ(TimesCarriedOut(GuildRoute("accedingIntoGuild")), 0);

  const auto search = [&](const char* keyword) {
    Type("kwInput", keyword);
    Tap("searchBtn");
  };
  // The keyword is repeated in the alert, so its square brackets are shown as round ones:
  // otherwise [b] could be read as markup by the label.
  search("[b]xyz");
  EXPECT_EQ(Alert(), Text("msg_khong_tim_thay_bang_co_tu_khoa") + " (b)xyz");
  // Bob becomes the captain of guild 4, so the application stays open until the test answers it as
  // him.
  Console("guild Bob 4 1");  // who takes his time to answer
  search("say sóng");
  Tap("wrapList/0/XinVaoBangBtn");
  Alert();
  search("");
  EXPECT_EQ(Read("wrapList/3/XinVaoBangBtn"), Text("ui_huy"));
  // The -1 is GuildService::kRefuse. The list is still open, and its button must turn from
  // cancelling back to applying without a new search.
  Bob("approvalUserAccedingGuild", {{"uid_approval", Uid(player)}, {"regency", -1}});
  EXPECT_EQ(Read("wrapList/3/XinVaoBangBtn"), Text("ui_xin_vao"));

  // Four applications are the limit. Guild 4 is left out because its row is tapped next, as the
  // fifth.
  for (const int guild : {1, 2, 3, 5}) Guilds::Apply(Server(), guild, Uid(player));
  Push("onguild", {{"action", 100}});
  Tap("wrapList/3/XinVaoBangBtn");
  EXPECT_EQ(Notice(), Text("msg_ban_chi_duoc_xin_toi_da_4_bang"));
  // On a guild that has been applied to, the same button withdraws the application.
  Tap("wrapList/0/XinVaoBangBtn");
  EXPECT_FALSE(Guilds::HasApplied(Server(), 1, Uid(player)));
}

TEST_F(GuildTest, AGuildIsFoundedWithAGoodNameEvenWhenTheLoginBroughtNoChoices) {
  Bob("createGuild", Founding("Kraken"));
  // Exactly one founding can be paid. The gold is set in the server's account, and Reload brings
  // it to the client.
  player->user.Set("coin", 300);
  Reload();
  *BaseUser::Instance().guildCondition = {};
  *BaseUser::Instance().userGuild = {};  // A server may send no record to somebody without a guild.
  Open("JoinGuild");
  Tap("Tab1");
  // In order: no name, 17 characters where 15 are allowed, a space within the name, and Bob's name
  // in small letters, which counts as taken all the same.
  for (const auto& [name, refusal] : {std::pair("", "msg_ban_chua_dat_ten_bang"),
                                      {"MườiSáuKýTựĐấyNhé", "msg_chi_duoc_toi_da_15_ki_tu"},
                                      {"Hai Chữ", "rename_team_contains_invalid_word"},
                                      {"kraken", "msg_ten_bang_da_ton_tai"}}) {
    Type("createGuildObj/guildName", name);
    Tap("createBtn");
    // Some names are refused at once and others only after the player has confirmed, so the
    // question is answered only where it appears.
    if (Top() == "ConfirmPopupScene") Tap("=Đồng ý");
    EXPECT_EQ(Notice(), Text(refusal));
  }
  // Exactly 15 characters, the longest name allowed. In UTF-8 it takes more than 15 bytes, so a
  // limit that counted bytes would refuse it.
  Type("createGuildObj/guildName", "MườiLămKýTựĐấy_");
  Tap("level/PrevBtn");
  Tap("iconBtn");
  // The tiles are counted from 0, so tile 23 is the icon 24 that is expected below. The type was
  // never touched and stays 1.
  Tap("grid/23/btn");
  Tap("createBtn");
  Tap("=Đồng ý");
  EXPECT_EQ(Alert(), Text("msg_tao_bang_thanh_cong_them_thuyen_vien"));
  EXPECT_EQ(Top(), "BangHoiHome");
  // The four refused names cost nothing: 300 less one founding leaves 0.
  EXPECT_EQ(BaseUser::Instance().coin, 0);
  const GuildBaseItem& guild = *GuildUtil::Guild();
  EXPECT_EQ(std::tuple(guild.icon, guild.type_guild, guild.level_user_require), std::tuple(24, 1, 60));

  Tap("DaiSanhBtn");
  // A captain who is alone dissolves the guild by leaving it, so the button says so. Afterwards
  // the server has one guild fewer.
  EXPECT_EQ(Read("closeGuildBtn"), Text("ui_giai_tan"));
  Tap("closeGuildBtn");
  Tap("=Đồng ý");
  EXPECT_EQ(Guilds::All(Server()).Size(), 7u) << "the captains' six and Bob's";
}

TEST_F(GuildTest, ACaptainRefusesInvitesAndTakesIn) {
  const int guild = JoinBob(Regency::kCaptain);
  Bob("leaveGuild");
  // Without this the 24 hours that follow a departure would keep Bob from applying.
  bob->Part("guild").Remove("left_at");
  const JsonNode application = {{"uguild_id", guild}, {"option_acceding", 1}};
  Bob("accedingIntoGuild", application);
  // Repeats the news of the application that Bob has just made. Applicants must be told apart by
  // uid, or the badge would show 2.
  Push("onguild", {{"action", 1}, {"uid", Uid(bob)}});
  EXPECT_EQ(Badge(BadgeType::ClanNewMem), "1") << "one applicant, however often it is told";

  OpenHall("Tab2");
  // Kept to show that a refusal adds no line to the guild's news.
  const size_t lines = GuildUtil::Guild()->collection_newsguild.size();
  Tap("toggleXinVao");
  EXPECT_EQ(Badge(BadgeType::ClanNewMem), "0");
  Tap("applicantList/0/rejectBtn");
  EXPECT_FALSE(IsShown("applicantList/0"));
  EXPECT_EQ(GuildUtil::Guild()->collection_newsguild.size(), lines);

  Tap("Tab1");
  Tap("plusBtn");
  Type("nameKwInput", "Bob");
  Tap("searchBtn");
  Tap("wrapList/0/inviteBtn");
  Alert();
  EXPECT_EQ(Read("wrapList/0/daInviteLabel"), Text("ui_da_moi"));
  // Somebody who is invited is not an applicant, so Bob must not turn up in that list.
  EXPECT_TRUE(GuildUtil::Guild()->Applicants().empty());
  const JsonNode letter = AsBob("area.pageUserMailHandler.getUserMail")["usermail"][0];
  // Accepting the letter makes Bob a member at once, and the row in the open search popup has to
  // follow.
  AsBob("area.pageUserMailHandler.receiveMail", {{"umail_id", letter["umail_id"]}, {"type_read", 2}});
  Run();
  EXPECT_EQ(Read("wrapList/0/daInviteLabel"), Text("ui_da_vao_bang"));
  Tap("CloseBtn");
  EXPECT_EQ(Read("guildQuatity"), "2/20");

  // The last place: the push and the answer both tell of it, and it is counted once.
  Fill(guild);
  // Filling the guild made it 20 of 20, and Bob's departure frees one place. Two captains then
  // apply for it.
  Bob("leaveGuild");
  EXPECT_EQ(Read("guildQuatity"), "19/20");
  for (const int captain : {9004, 9008}) Guilds::Apply(Server(), guild, captain);
  Tap("Tab2");
  for (int i = 0; i < 2; ++i) {
    // The first round takes 9004 in and fills the guild. The second is refused, so its applicant
    // stays in the list.
    Tap("applicantList/0/acceptBtn");
    Tap("=Thuyền phó");
    EXPECT_EQ(Notice(), i == 0 ? Text("msg_0_vua_vao_bang", "BãoNgầm") : Text("msg_bang_da_du_thanh_vien"));
  }
  EXPECT_EQ(Read("guildQuatity"), "20/20");
  EXPECT_EQ(GuildUtil::Guild()->getMemberWithID(9004)->regency, Regency::kViceCaptain);
  // A full guild can take nobody in, but it can still turn an applicant away.
  Tap("applicantList/0/rejectBtn");
  EXPECT_FALSE(IsShown("applicantList/0"));
}

TEST_F(GuildTest, WhoHasLeftStaysOutWhenAnOldAnswerArrives) {
  JoinBob(Regency::kCrew);
  // The answer is held back by 8: it is still on its way when the player leaves and after the
  // short Run, and arrives during the long one. If it were believed, it would put the player back
  // into the guild.
  Console("trick late " + GuildRoute("getUserGuildManager") + " 1 8");
  BaseUser::Instance().GetUserGuild();
  Run();
  GuildService::Instance().LeaveGuild();
  Run(2);
  EXPECT_FALSE(GuildUtil::isJoinGuild());
  Run(10);
  EXPECT_FALSE(GuildUtil::isJoinGuild());
  // Shows that the old answer did arrive and was ignored, and is not merely still awaited.
  EXPECT_TRUE(GameClient::Instance().Pending().empty());
}

// An answer, or a page that was asked for, may know less than the news that came before it.
TEST_F(GuildTest, WhoComesOrGoesBeforeAnAnswerIsCountedOnce) {
  Open("JoinGuild");
  Tap("Tab1");
  Type("createGuildObj/guildName", "Kraken");
  Give(GiftItemType::Gold, 300);
  // The server founds the guild at once, but the client hears of it only later. Bob's application
  // falls into that gap, when the client doesn't yet know that it has a guild.
  Console("trick late " + GuildRoute("createGuild") + " 1 2");
  Tap("createBtn");
  Hand::Tap("=Đồng ý");
  Run(1);
  const int guild = Guilds::IdOf(*player);
  Bob("accedingIntoGuild", {{"uguild_id", guild}, {"option_acceding", 1}});
  EXPECT_FALSE(GuildUtil::isJoinGuild());
  Run(3);
  // One applicant: neither lost because the news came too early, nor counted again when the answer
  // brings him too.
  EXPECT_EQ(GuildUtil::Guild()->Applicants().size(), 1u);

  // Now the answer to taking Bob in is late. He has left again by the time it comes, so it must
  // not bring him back.
  Console("trick late " + GuildRoute("approvalUserAccedingGuild") + " 1 2");
  GuildService::Instance().SetChucVu(Uid(bob), Regency::kCrew);
  Run(1);
  Bob("leaveGuild");
  Run(3);
  EXPECT_EQ(GuildUtil::Guild()->collection_member.size(), 1u);
  // The list and the number are kept side by side, and both must have come down to the player
  // alone.
  EXPECT_EQ(GuildUtil::Guild()->num_member, 1);

  // The same once more with the page of the new member, which arrives when he is gone already.
  Console("trick late " + GuildRoute("getDetailMember") + " 1 2");
  Guilds::Join(Server(), guild, Uid(bob));
  Run(1);
  Bob("leaveGuild");
  Run(3);
  EXPECT_EQ(GuildUtil::Guild()->collection_member.size(), 1u);
}

// The first news makes the client ask for its guild, and the second comes while that request is
// still open. The client has to end with the newer announcement, whether the first answer is late
// or refused.
TEST_F(GuildTest, NewsOutdateTheListsOfTheGuildAndOutliveARefusal) {
  const int guild = JoinBob();
  for (const char* trick : {"late", "refuse"}) {
    Console(fmt::format("trick {} {}", trick, GuildRoute("getUserGuildManager")));
    Push("onguild", {{"action", 100}});
    Run(1);
    // The trick's own name serves as the announcement, so the second round can't pass with the
    // text left from the first.
    Guilds::Record(Server(), guild).Set("announcement", trick);
    Push("onguild", {{"action", 9}});
    Run(5);
    EXPECT_EQ(GuildUtil::Guild()->announcement, trick);
  }
}

// They have requests of their own, so an operator may leave them out here.
TEST_F(GuildTest, AMembershipThatLacksTheListsOfItsGuildKeepsThem) {
  JoinBob(Regency::kCrew);
  OpenHall("Tab1");
  const size_t members = GuildUtil::Guild()->collection_member.size();
  // With fewer than two members there would be no memberList/1, and the check of the page below
  // would say nothing.
  ASSERT_GT(members, 1u);
  const JsonNode full = Server().Handle(*player, GuildRoute("getUserGuildManager"))["userguild"];
  // A JsonNode refers to its tree, so a removal through a temporary one also changes `full`,
  // though that is const.
  for (const char* missing : {"collection_member", "collection_newsguild", "collection_useracceding"})
    JsonNode(full["guild"]).Remove(missing);
  // First the guild comes without its three lists, then the membership comes without any guild.
  // The order matters, because the second step removes what the first one needs.
  for (const bool hasGuild : {true, false}) {
    if (!hasGuild) JsonNode(full).Remove("guild");
    GuildUtil::Instance().TakeMembership(full);
    Run();
    EXPECT_EQ(GuildUtil::Guild()->collection_member.size(), members);
    EXPECT_TRUE(IsShown("memberList/1")) << "the page of the members";
  }
}

TEST_F(GuildTest, ASecondTapDoesNotMeetTheNextApplicantOrApplyAgain) {
  Guilds::Apply(Server(), 1, Uid(player));
  Push("onguild", {{"action", 100}});
  Open("JoinGuild");
  // The first tap withdraws the application and turns the button into one that applies. The second
  // must not reach it, or the player would have applied again.
  TapTwice("wrapList/0/XinVaoBangBtn");
  EXPECT_FALSE(Guilds::HasApplied(Server(), 1, Uid(player)));
  Tap("BackBtn");

  const int guild = JoinBob(Regency::kCaptain);
  for (const int captain : {9004, 9008}) Guilds::Apply(Server(), guild, captain);
  OpenHall("Tab2");
  Tap("toggleXinVao");
  // When the first applicant is gone, the next one moves up into his row. Two applicants less one
  // refusal leave one.
  TapTwice("applicantList/0/rejectBtn");
  EXPECT_EQ(Guilds::Applicants(Server(), guild).size(), 1u);
}

TEST_F(GuildTest, TheNewsFollowWithoutAskingAndAtMostOnceInTenSeconds) {
  const int guild = JoinBob();
  OpenHall("Tab2");
  Guilds::Join(Server(), guild, 9004);
  Run(2);
  // The one request is that of opening the tab. The news of the new member comes too soon after it
  // to cause another.
  EXPECT_EQ(TimesCarriedOut(GuildRoute("getCollectionNewsGuild")), 1);
  Run(22);
  EXPECT_EQ(Read("newsList/0/contentLabel"), "BãoNgầm vừa vào bang.");
  // Once the pause is over the list is read a second time and shows the new line. Nothing else
  // happens in the guild, so there is no third request although the time would allow it.
  EXPECT_EQ(TimesCarriedOut(GuildRoute("getCollectionNewsGuild")), 2);
}

TEST_F(GuildTest, AnApplicationEndsWithItsGuildAndWithTheFirstOfficerWhoDecides) {
  Bob("createGuild", Founding("Kraken"));
  Guilds::Apply(Server(), Guilds::IdOf(*bob), Uid(player));
  Push("onguild", {{"action", 100}});
  EXPECT_EQ(GuildUtil::Own().collection_acceding.size(), 1u);
  // Bob was alone, so his guild ends, and the player's application to it must end as well.
  Bob("leaveGuild");
  bob->Part("guild").Remove("left_at");
  Open("JoinGuild");
  EXPECT_EQ(GuildUtil::Own().collection_acceding.size(), 0u);

  const int guild = JoinBob(Regency::kCaptain);
  Guilds::Apply(Server(), guild, 9004);
  OpenHall("Tab2");
  Tap("toggleXinVao");
  Tap("applicantList/0/acceptBtn");
  // Another officer decides while the player is still choosing a rank. The choice then comes too
  // late and must be answered with a notice.
  Guilds::Accept(Server(), guild, 9004);
  Tap("=Thuyền viên");
  EXPECT_EQ(Notice(), Text("guild_applicant_gone"));
}

TEST_F(GuildTest, ARefusalTellsOfAMembershipThatWasMissed) {
  Open("JoinGuild");
  // The screen still offers to apply, for no Run lets the client learn of the membership first.
  // The refusal of the application is what makes it find out.
  Guilds::Join(Server(), kOpenGuild, Uid(player));
  Tap("wrapList/3/XinVaoBangBtn");
  EXPECT_TRUE(GuildUtil::isJoinGuild());
}

TEST_F(GuildTest, AnInvitationThatCannotBeFollowedSaysWhy) {
  Bob("createGuild", Founding("Kraken"));
  Bob("inviteMember", {{"uid_invite", Uid(player)}});
  Open("MailScene");
  const auto accept = [&] {
    // The letter stays open after a refusal, so only the first call has to open it.
    if (Top() == "MailScene") Tap("wrapper/0/btn");
    Tap("acceptBtn");
    return Notice();
  };
  player->Part("guild").Set("left_at", UtcSeconds());
  EXPECT_EQ(accept(), "Bạn vừa rời bang, hãy chờ đủ 24 giờ.");
  // The player's left_at is still set, so both reasons now hold, and the dissolved guild is the
  // one that is told.
  Bob("leaveGuild");
  EXPECT_EQ(accept(), "Bang này đã giải tán.");
}

TEST_F(GuildTest, EachRankIsOfferedWhatItMayDo) {
  struct Case {
    int own, other;
    std::string offered;  // promote, demote, hand over, expel
  };
  // Rank 1 is the highest and 4 the lowest. Nobody acts on an equal or a higher rank, and only
  // rank 1 may hand over. For example {1, 2} lacks p, since captain is reached by handing over
  // alone, and {3, 4} lacks d, since nothing is below 4.
  const Case cases[] = {{1, 2, "dhe"}, {1, 3, "pdhe"}, {1, 4, "phe"}, {2, 1, ""}, {2, 2, ""},
                        {2, 3, "pde"}, {3, 2, ""},     {3, 4, "pe"},  {4, 4, ""}};
  JoinBob();
  for (const auto& [own, other, offered] : cases) {
    player->Part("guild").Set("regency", own);
    bob->Part("guild").Set("regency", other);
    Push("onguild", {{"action", 100}});
    Open("GuildMemberDetailPopup", Uid(bob));
    const std::string expels = IsShown("ejectBtn") ? "e" : "";
    Tap("actionsBtn");
    std::string shown;
    // These pairs stand in the order of the letters in `offered`, with e added last, so that the
    // strings can be compared as they are.
    for (const auto& [letter, key] :
         {std::pair('p', "guild_promote"), {'d', "guild_demote"}, {'h', "guild_hand_over"}}) {
      if (IsShown("=" + Text(key))) shown += letter;
    }
    EXPECT_EQ(shown + expels, offered) << own << " towards " << other;
    Screens().CloseAllPopUp();
  }
}

TEST_F(GuildTest, RanksChangeOnceAndTheOwnPageLeavesTheTeamAlone) {
  JoinBob(Regency::kCaptain);
  // The vector holds pointers, so the comparison further down fails even if the fighters were
  // replaced by equal copies.
  const std::vector<ItemPtr> team = BaseUser::Instance().myteam.items;
  OpenHall();
  Tap("closeGuildBtn");
  // A captain with other members can't simply go: the captaincy has to be handed over first.
  EXPECT_EQ(Alert(), Text("msg_ban_dang_là_bang_chu_tu_chuc_roi_bang"));
  Tap("Tab1");
  Tap("memberList/0/btn");
  EXPECT_FALSE(IsShown("actionsBtn"));
  Tap("CloseBtn");

  Tap("memberList/1/btn");
  // The news of the promotion can overtake its answer. Bob must rise one rank, from 4 to 3, and
  // not one for each of the two.
  Console("trick late " + GuildRoute("changeRegencyMember") + " 1 2");
  Tap("actionsBtn");
  Tap("=Thăng chức");
  Run(3);
  EXPECT_EQ(Read("rankLabel"), "Đội trưởng");
  Tap("actionsBtn");
  Tap("=Nhường chức");
  Tap("=Đồng ý");
  EXPECT_EQ(Read("rankLabel"), "Thuyền trưởng");
  EXPECT_FALSE(IsShown("ejectBtn"));
  Tap("CloseBtn");

  Tap("Tab2");
  EXPECT_FALSE(IsShown("toggleXinVao"));
  // Having handed over, the player sees no applicants. Two promotions by Bob bring the switch back
  // on the open screen.
  for (int i = 0; i < 2; ++i) Bob("changeRegencyMember", {{"uid_member", Uid(player)}, {"option_change", 1}});
  EXPECT_TRUE(IsShown("toggleXinVao"));
  EXPECT_EQ(BaseUser::Instance().myteam.items, team);

  Bob("abdicateRegency", {{"uid_member", Uid(player)}});
  Open("GuildMemberDetailPopup", Uid(bob));
  Tap("ejectBtn");
  Tap("=Đồng ý");
  // The popup of a member who was expelled closes by itself. Asking for his page again gives only
  // a notice.
  EXPECT_EQ(Top(), "DaiSanhScene");
  EXPECT_EQ(Read("guildQuatity"), "1/20");

  Open("GuildMemberDetailPopup", Uid(bob));
  EXPECT_EQ(Notice(), Text("msg_thanh_vien_khong_nam_trong_bang"));
  EXPECT_EQ(Top(), "DaiSanhScene");
}

TEST_F(GuildTest, AnExpulsionSendsHomeOnlyFromTheGuildsOwnScreens) {
  // Bob expels the player. The result is the screen that is on top once the alert has been closed.
  const auto expel = [&] {
    Bob("ejectMemberGuild", {{"uid_member", Uid(player)}});
    EXPECT_FALSE(GuildUtil::isJoinGuild());
    EXPECT_EQ(Alert(), "Bạn đã bị mời ra khỏi bang Kraken.");
    Run();
    return Top();
  };
  JoinBob();
  EXPECT_EQ(expel(), "Home");

  JoinBob();
  OpenHall("Tab1");
  Tap("memberList/0/btn");
  EXPECT_EQ(expel(), "Home");

  JoinBob();
  OpenHall();
  Tap("otherGuildsBtn");
  EXPECT_FALSE(IsShown("XinVaoBangBtn") || IsShown("tabParent"));
  // The list of guilds is also for players without one, so it stays open, but the way back from it
  // leads home and no longer to the hall.
  EXPECT_EQ(expel(), "JoinGuild");
  Tap("BackBtn");
  EXPECT_EQ(Top(), "Home");

  JoinBob();
  OpenHall("Tab1");
  Tap("memberList/0/btn");
  Tap("duelBtn");
  // Waits for the fight to begin, for at most 20 rounds. An expulsion must not break it off.
  for (int i = 0; i < 20 && Top() != "PKCombatScene"; ++i) Run();
  EXPECT_EQ(expel(), "PKCombatScene");
}

TEST_F(GuildTest, WhatOthersWroteShowsAsTheyWroteItAndStaysInItsPlace) {
  const int guild = JoinBob();
  // A markup tag, a placeholder of a format string, 150 empty lines and 6000 characters of words:
  // each could change or burst a label that took the text for more than plain words.
  std::string flood = "[b]{0}" + std::string(150, '\n');
  for (int i = 0; i < 1200; ++i) flood += "sóng ";
  Guilds::Record(Server(), guild).Set("name", "[FF0000]" + flood).Set("announcement", flood);
  Guilds::AddNews(Server(), guild, 7, flood);
  Push("onguild", {{"action", 100}});
  OpenHall();
  for (const auto& [tab, label] : {std::pair("Tab0", "CongCaoLabel"), {"Tab2", "newsList/0/contentLabel"}}) {
    Tap(tab);
    EXPECT_TRUE(Read(label).starts_with("[b]{0}"));
    // Being cut is the one fault allowed, since no label has room for all of this.
    for (const std::string& fault : Untidy(*Screens().GetRoot("DaiSanhScene"), false))
      EXPECT_TRUE(fault.ends_with("is cut")) << fault;
  }
}

TEST_F(GuildTest, OnlyANewNameCostsACard) {
  const int guild = JoinBob(Regency::kCaptain);
  OpenHall();
  Tap("editGuildBtn");
  Type("guildAnnouncement", "Nhổ neo!");
  Tap("type/NextBtn");
  Tap("saveBtn");
  Alert();
  EXPECT_EQ(Read("CongCaoLabel"), "Nhổ neo!");
  EXPECT_EQ(Read("guildType"), Text("ui_dong"));
  // The other members are told of the edit as well: this is the last news that Bob heard.
  EXPECT_EQ(bobHeard.back()["action"].Int(), 100);

  Tap("editGuildBtn");
  Type("form/guildName", "Leviathan");
  Tap("saveBtn");
  EXPECT_EQ(Notice(), Text("msg_so_luong_the_doi_ten_khong_du"));
  // Two cards for two new names. The popup is still open after the refusal, so saving again is
  // enough.
  Give(GiftItemType::Item, 2, kRenameCard);
  Tap("saveBtn");
  EXPECT_EQ(Guilds::Record(Server(), guild)["name"].Text(), "Leviathan");
  EXPECT_EQ(BaseUser::Instance().bag.GetTotalQuantityItem<OtherItem>(kRenameCard), 1);

  Alert();
  Tap("editGuildBtn");
  Type("form/guildName", "Kraken");
  // The server renames the guild and takes the last card, but its answer is lost. The popup still
  // holds the new name as unsaved.
  Console("trick drop area.pageUserGuildManagerHandler.editingGuild");
  Tap("saveBtn");
  Run(8);
  Tap("saveBtn");  // the name has arrived with the last card, so this costs none
  EXPECT_EQ(Alert(), Text("msg_cap_nhat_thong_tin_bang_thanh_cong"));
  EXPECT_EQ(Guilds::Record(Server(), guild)["name"].Text(), "Kraken");
}

// Each row has a name, the request, the button that sends it, the steps that lead up to that
// button, and a check of the outcome. The steps must stop before the button is tapped.
const PayingAction kActions[] = {
    {"Found", "area.pageUserGuildManagerHandler.createGuild", "=Đồng ý",
     [](PayingTest& t) {
       t.SetLevel(21);
       // Twice the price of a founding, so a second charge wouldn't be stopped by a lack of gold.
       // The two cards below serve the same end.
       t.Give(GiftItemType::Gold, 600);
       t.Open("JoinGuild");
       t.Tap("Tab1");
       t.Type("createGuildObj/guildName", "Kraken");
       t.Tap("createBtn");
     },
     [](PayingTest&) { EXPECT_TRUE(GuildUtil::isJoinGuild()); }},
    {"Rename", "area.pageUserGuildManagerHandler.editingGuild", "saveBtn",
     [](PayingTest& t) {
       t.Give(GiftItemType::Item, 2, kRenameCard);
       // Makes the player the captain of guild 6, since renaming needs a guild and the right to
       // edit it.
       t.Console("guild all 6 1");
       t.Run();
       t.Open("EditGuildPopup");
       t.Type("guildName", "Kraken");
     },
     [](PayingTest&) { EXPECT_EQ(GuildUtil::Guild()->guildName, "Kraken"); }},
};
PAYING_ACTIONS(Guild, kActions);

}  // namespace
