// Friends, enemies, requests and the search, as a player uses them.

#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "features/social/friends/XaGiaoService.h"
#include "tests/TwoPlayersTest.h"

namespace {

class FriendsTest : public TwoPlayersTest {
 protected:
  // Sends a social action in Bob's name straight to the server, aimed at this player. The result
  // is checked here, so a preparation that fails shows up at once and not as a puzzling list
  // later.
  void BobDoes(const std::string& method) {
    EXPECT_EQ(AsBob("area.pageSocialHandler." + method, {{"friend_uid", player->Uid()}})["result"].Int(), 1);
  }
  void Search(std::string_view field, std::string_view text) {
    Type(field, text);
    Tap("btnSearch");
  }
  static size_t Rows(XaGiao tab) { return XaGiaoService::Instance().List(tab).size(); }
  static std::string Waiting() { return NotificationCenter::GetBadgeData(BadgeType::XaGiao); }
};

TEST_F(FriendsTest, EachRequestIsAnsweredByItself) {
  BobDoes("addFriend");
  // The grudge is written into the server's data, so no fight is needed. It comes from Bob like
  // the friend request does, which makes two entries for one uid; answering one must leave the
  // other, and the badge goes from 2 to 1.
  player->Part("friends").Set("grudges",
                              {{bob->Uid(), {{"type_enemy", 1}, {"req_id", "r1"}, {"time", UtcMilliseconds()}}}});
  Open("XaGiaoScene");
  EXPECT_EQ(Read("badgeMaxFriend"), "0/30");
  EXPECT_EQ(Waiting(), "2");
  Tap("btnLoiMoi");
  EXPECT_TRUE(Read("wrapContent/1/labelRemark").starts_with("Bob đã đánh bạn ở đấu trường"));
  Tap("wrapContent/1/btnRefuseEnemy");
  EXPECT_EQ(Notice(), Text("friend_msg_refuse_enemy"));
  EXPECT_EQ(Waiting(), "1");

  Tap("wrapContent/0/selectButton");
  // A player opened from the requests can't be removed, only answered.
  EXPECT_FALSE(IsShown("btnRemove"));
  Tap("btnAcceptFriend");
  EXPECT_EQ(Notice(), Text("friend_msg_accept_friend"));
  // The answer given in the popup has also closed it.
  EXPECT_EQ(Top(), "XaGiaoScene");
  EXPECT_EQ(Waiting(), "0");
  Tap("btnHaoHuu");
  EXPECT_EQ(Read("badgeMaxFriend"), "1/30");
  EXPECT_EQ(Read("wrapContent/0/labelRemark"), Text("ui_dang_online"));

  Tap("wrapContent/0/selectButton");
  Tap("btnRemove");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("friend_msg_remove_friend"));
  EXPECT_EQ(Read("badgeMaxFriend"), "0/30");
  Tap("BackBtn");
  BobDoes("addFriend");
  // Opening the screen forgets the lists it had, so Bob's new request is read from the server.
  Open("XaGiaoScene");
  Tap("btnLoiMoi");
  Tap("btnRefuseFriend");
  EXPECT_EQ(Notice(), Text("friend_msg_refuse_friend"));
  EXPECT_EQ(Rows(XaGiao::LoiMoi), 0u);
}

TEST_F(FriendsTest, ARequestThatIsGoneLeavesTheListWhenItIsAnswered) {
  BobDoes("addFriend");
  Open("XaGiaoScene");
  Tap("btnLoiMoi");
  // The request vanishes on the server while the client still shows its row. The answer then
  // fails, and the row and the badge must go all the same.
  JsonNode(player->Part("friends")["requests"]).Clear();  // Bob has thought better of it
  Tap("btnAcceptFriend");
  EXPECT_EQ(Notice(), Text("friend_failed"));
  EXPECT_EQ(Rows(XaGiao::LoiMoi), 0u);
  EXPECT_EQ(Waiting(), "0");
}

TEST_F(FriendsTest, TheListsFollowActionsWhoseAnswersWereLost) {
  // The server carries out the action but its answer never arrives. The five seconds give the
  // client time to find out how things stand.
  const auto lose = [this](const std::string& method, std::string_view button) {
    Console("trick drop area.pageSocialHandler." + method);
    Tap(button);
    Run(5);
  };
  player->Part("friends").Set("friends", {{bob->Uid(), true}}).Set("requests", {{"9001", true}});
  Open("XaGiaoScene");
  Tap("wrapContent/0/selectButton");
  Tap("btnRemove");
  lose("removeFriend", "acceptBtn");
  EXPECT_EQ(Read("badgeMaxFriend"), "0/30");

  Tap("btnLoiMoi");
  lose("acceptFriendRequest", "btnAcceptFriend");
  EXPECT_EQ(Rows(XaGiao::LoiMoi), 0u);
  Tap("btnHaoHuu");
  EXPECT_EQ(Read("badgeMaxFriend"), "1/30");

  Tap("btnTimKiem");
  const size_t found = Rows(XaGiao::TimKiem);
  lose("addFriend", "wrapContent/2/objSearch");
  // Only the row that was acted on loses its button. The row before it keeps its own and the
  // number of results is unchanged.
  EXPECT_FALSE(IsShown("wrapContent/2/objSearch"));
  EXPECT_TRUE(IsShown("wrapContent/1/objSearch"));
  EXPECT_EQ(Rows(XaGiao::TimKiem), found);
  Tap("btnHaoHuu");
  // One friend from the accepted request and one from the search make 2, as Bob was removed
  // before.
  EXPECT_EQ(Read("badgeMaxFriend"), "2/30") << "the captain has agreed by now";
}

TEST_F(FriendsTest, TheSearchGoesByNameElseByNumber) {
  Open("XaGiaoScene");
  Tap("btnTimKiem");
  // Before anything is searched for, the tab already offers 20 players.
  EXPECT_EQ(Rows(XaGiao::TimKiem), 20u);
  Search("inputID", "9002");
  EXPECT_EQ(Read("wrapContent/0/labelName"), "CáMậpCon");
  // One letter that takes several bytes in UTF-8. Counted in bytes it would pass as long enough;
  // counted in letters it brings the alert.
  Search("inputName", "ộ");
  EXPECT_EQ(Read("textLb"), Text("msg_nhap_it_nhat_2_ki_tu"));
  Tap("CloseBtn");
  // The number typed earlier plays no part once a name is given.
  Search("inputName", "không ai");
  EXPECT_EQ(Notice(), Text("friend_find_friend_not_found"));

  BobDoes("addEnemy");
  Search("inputName", "bo");
  // Not every server tells how a player stands to this one.
  practice->server.mischief.Plan(
      {.kind = Mischief::Kind::Refuse,
       .on = "area.settingsHandler.searchUid",
       .refusal = fmt::format(R"({{"code":200,"collection_userinfo":[{{"uid":{}}}]}})", bob->Uid())});
  Tap("wrapContent/0/objSearch");
  EXPECT_EQ(Notice(), Text("friend_are_their_enemy"));
  BobDoes("removeEnemy");
  // The same button is tapped again, so the refusal before must have left the row and its button
  // in place.
  Tap("wrapContent/0/objSearch");
  EXPECT_EQ(Notice(), Text("friend_msg_add_friend"));
  EXPECT_EQ(Rows(XaGiao::TimKiem), 0u);
  // Accepting succeeds only if the request really reached Bob, which BobDoes checks.
  BobDoes("acceptFriendRequest");
}

TEST_F(FriendsTest, AnEnemyStruckInTheSearchLeavesTheOtherListToo) {
  player->Part("friends").Set("enemies", {{"9001", true}});
  Open("XaGiaoScene");
  Tap("btnKeThu");
  EXPECT_EQ(Read("wrapContent/0/labelRemark"), Text("msg_hang_ty_vo") + "1");
  Tap("btnTimKiem");
  Search("inputID", "9001");
  Tap("wrapContent/0/selectButton");
  EXPECT_TRUE(IsShown("hero5/hero"));
  Tap("btnRemove");
  EXPECT_TRUE(IsShown("=" + Text("friend_confirm_remove_enemy")));
  // Cancelling keeps the popup open with the enemy still in place, so the button can be tapped a
  // second time.
  Tap("cancelBtn");
  Tap("btnRemove");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("friend_msg_remove_enemy"));
  EXPECT_EQ(Top(), "XaGiaoScene");
  // The client's list and the server's record are added up; neither size can be negative, so 0
  // means that both are empty.
  EXPECT_EQ(Rows(XaGiao::KeThu) + player->Part("friends")["enemies"].Size(), 0u);
}

TEST_F(FriendsTest, ADuelNeedsNoTeamPageAndEndsAtTheList) {
  practice->server.Handle(*player, "area.userHandler.selectionUserCharacter");
  // The server was called directly, past the client, which learns of the change only by loading
  // again.
  Reload();
  player->Part("friends").Set("friends", {{bob->Uid(), true}});
  Open("XaGiaoScene");
  Console("trick refuse area.pageTeamHandler.getPageTeamInfoByUid");
  Tap("wrapContent/0/selectButton");
  Notice();
  Tap("btnPK");
  Tap("acceptBtn");
  Run(3);
  EXPECT_EQ(Top(), "PKCombatScene");
  // The limit of 600 rounds turns a duel that never ends into a failed expectation instead of a
  // test that hangs.
  for (int i = 0; i < 600 && Top() == "PKCombatScene"; ++i) Run();
  Tap("acceptBtn");  // who has won
  Run();
  EXPECT_EQ(Top(), "XaGiaoScene");
}

TEST_F(FriendsTest, ACaptainAgreesWritesAndAnswers) {
  Open("XaGiaoScene");
  Tap("btnTimKiem");
  Tap("wrapContent/1/objSearch");  // the first is Bob
  Run(4);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Mail), "2");
  Tap("btnHaoHuu");
  Tap("wrapContent/0/selectButton");
  Tap("btnPrivate");
  Type("Input", "Xin chào");
  Tap("BtnSent");
  Run(3);
  // The reply is the captain's, so this entry bears his name and not the player's.
  EXPECT_EQ(Read("item_1/userName"), "ThuyềnTrưởngMuối");
}

}  // namespace
