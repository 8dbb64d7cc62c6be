/*
 * Plays pushes, lost connections, logouts and disk trouble against the practice server and checks
 * what the player sees and which stores remain. The setup enters the game and starts on
 * EmptyScene. Pushes come either directly through Push or from a console command that makes the
 * server send them, and Run lets the frames pass in which screens and requests react. Several
 * tests leave out a Run on purpose, so that a logout meets a screen that is still opening or
 * closing.
 */
#include "app/SceneManager.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Background.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Saving.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"
#include "net/ServerPush.h"
#include "practice/Account.h"
#include "practice/LocalPractice.h"
#include "resources/WayOut.h"
#include "tests/ScreenTest.h"

namespace {

int lettersHeard = 0;
// This listens to a route that the mail feature handles as well, which makes it the second
// listener for the test of shared pushes.
const ServerPush onLetter("onpushmail", [](const JsonNode&) { ++lettersHeard; });

class SceneManagerTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
    Start("EmptyScene");
  }
};

TEST_F(SceneManagerTest, APurchaseIsToldAndCounted) {
  BaseUser::Instance().vip = 3;
  Push("onpurchase", {{"result", 1}, {"purchase_coin", 50}, {"total_coin", 1234}});
  Run();
  EXPECT_EQ(Read("textLb"), Text("payment_recharge_coin", 50));
  EXPECT_EQ(BaseUser::Instance().coin, 1234);
  EXPECT_EQ(BaseUser::Instance().vip, 3);  // the push said nothing of it
  // A result other than 1 must change nothing, so the total stays at 1234 and does not become 1.
  Push("onpurchase", {{"result", 0}, {"total_coin", 1}});
  EXPECT_EQ(BaseUser::Instance().coin, 1234);
}

TEST_F(SceneManagerTest, AnAccountThatWasConnectedIsToldOfItsGold) {
  const int before = BaseUser::Instance().coin;
  // Account type 3 brings no popup, so the top screen stays. Type 2 with 50 gold does bring one.
  Console("account all 3");
  Run();
  EXPECT_EQ(Top(), "EmptyScene");
  Console("account all 2 50");
  Run();
  EXPECT_EQ(Read("msgLabel"), Text("msg_nhan_vang_cho_tai_khoan"));
  EXPECT_EQ(BaseUser::Instance().coin, before + 50);
}

TEST_F(SceneManagerTest, TheLoadingOverlayTellsThatTheNetworkIsMissing) {
  NotificationCenter::PostNotification(nullptr, NT::INTERNET_OFF);
  Screens().ShowLoading(nullptr, 0);
  const Object* label = World::Find("networkLb");
  EXPECT_TRUE(label->IsShown());
  EXPECT_EQ(label->Get<Label>()->GetText(), "Mất kết nối mạng");
}

TEST_F(SceneManagerTest, SeveralFeaturesMayHearTheSamePush) {
  // Both counters start afresh, since entering the game may have sent requests already.
  carriedOut.clear();
  lettersHeard = 0;
  Push("onpushmail", JsonNode::NewObject());
  Run();
  EXPECT_EQ(TimesCarriedOut("area.pageUserMailHandler.getUserMail"), 1);
  EXPECT_EQ(lettersHeard, 1);
}

TEST_F(SceneManagerTest, PushesWithMissingMembersDoNoHarm) {
  for (const char* route : {"onpurchase", "onsync", "onauth", "onguild", "onleague", "onglobalboss", "update_boss_top",
                            "onchangecache", "unheard"}) {
    Push(route, JsonNode::NewObject());
  }
  // An exception or a broken connection in a handler would show here, after all the empty bodies
  // have gone through.
  EXPECT_TRUE(GameClient::Instance().connected());
}

TEST_F(SceneManagerTest, WhoIsThrownOutReadsWhyAndLeavesNothingBehind) {
  // The token is set to show the difference from a logout: a kick has to leave it in place.
  ProtectedStorage::Set("token", "kept");
  PostBadge(BadgeType::Mail, 3);
  Open("TextPopupScene");
  Console("kick all Máy chủ bảo trì");
  Run(2);
  EXPECT_EQ(Read("textLb"), "Máy chủ bảo trì");
  EXPECT_EQ(Screens().StackScreenBottom(), "StartScene");
  EXPECT_FALSE(GameClient::Instance().connected());
  EXPECT_FALSE(BaseUser::Exists());
  // An empty text and a zero both mean that no mail is announced.
  EXPECT_TRUE(NotificationCenter::GetBadgeData(BadgeType::Mail).empty() ||
              NotificationCenter::GetBadgeData(BadgeType::Mail) == "0");
  EXPECT_EQ(ProtectedStorage::Get("token"), "kept");
}

TEST_F(SceneManagerTest, WhoEntersElsewhereReadsItHere) {
  Push("onotherlogin", JsonNode::NewObject());
  Run(2);
  EXPECT_EQ(Read("textLb"), Text("msg_tai_khoan_da_dang_nhap_tren_thiet_bi_khac"));
  Tap("CloseBtn");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

TEST_F(SceneManagerTest, ScreensThatGoWakeNoStore) {
  // Two alerts are shown, so that a second one is waiting when the first closes.
  Start("Home");
  ShowAlertPopup("", "Một");
  ShowAlertPopup("", "Hai");
  Run();
  Screens().Close();  // under way while the player leaves
  WayOut::ClearData();
  Run(2);
  EXPECT_EQ(Top(), "LoginVersion2Scene");
  EXPECT_FALSE(BaseUser::Exists());
  // A screen that asks a store for its instance while it goes would create it anew, and Exists
  // would then be true.
  EXPECT_FALSE(CharacterUtil::Exists());
  EXPECT_FALSE(InventoryUtil::Exists());
}

TEST_F(SceneManagerTest, AScreenThatIsJustOpeningDoesNotMeetTheEmptyStores) {
  Screens().AddScreen("StoryScene");
  // A tenth of a second leaves StoryScene in the middle of its opening when the data is cleared.
  Run(0.1);
  WayOut::ClearData();
  Run(2);
  EXPECT_EQ(Top(), "LoginVersion2Scene");
  EXPECT_FALSE(BaseUser::Exists());
  // A request left over from the old player would still be listed here.
  EXPECT_TRUE(GameClient::Instance().Pending().empty());
}

TEST_F(SceneManagerTest, APopupThatIsJustClosingLeavesNoShieldOverTheLogin) {
  Open("QuyTacScene");
  Open("TextPopupScene");
  Screens().Close();
  // No Run comes between the close and this, so the popup is still on its way out.
  WayOut::ClearData();
  Run(2);
  // The tap can reach the button only if nothing invisible lies over the login.
  Tap("registerBtn");
  EXPECT_EQ(Top(), "RegisterScene");
}

TEST_F(SceneManagerTest, AScreenLeftBehindInAnotherStackOpensAgain) {
  Start("Characters");
  Open("MailScene");
  // MailScene stays in the stack of Characters while Home starts another, so opening it again has
  // to remove it from there first.
  Start("Home");
  Open("MailScene");
  EXPECT_EQ(Top(), "MailScene");
}

TEST_F(SceneManagerTest, GoldThatCameWhileTheLineWasDownIsCounted) {
  player->user.Set("team_name", "An");
  Reload();
  practice->DropLines();
  // The gold is given while no push can reach the client, so it has to learn of it by reading the
  // player again.
  Give(GiftItemType::Gold, 100);
  BaseUser::Instance().UpdateTeamForce();  // any request brings the line back
  Run(10);
  EXPECT_EQ(BaseUser::Instance().coin, player->Count(GiftItemType::Gold));
}

TEST_F(SceneManagerTest, ALogoutForgetsTheToken) {
  ProtectedStorage::Set("token", "gone");
  WayOut::ClearData();
  Run(2);
  EXPECT_EQ(ProtectedStorage::Get("token"), "");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

TEST_F(SceneManagerTest, WhatCanNotBeSavedIsKeptAndToldOnce) {
  // A file below this path turns protected.json into a folder, and the storage can no longer write
  // a file of that name.
  Files::Write(Files::Own("protected.json/in the way"), "");
  ProtectedStorage::Set("token", "kept");
  // The value can be read although it is not on the disk yet.
  EXPECT_EQ(ProtectedStorage::Get("token"), "kept");
  // Twelve seconds hold at least two checks, which come five seconds apart. The second wait shows
  // that later failures raise no further alert.
  Run(12);
  EXPECT_EQ(Read("textLb"), Text("app_cannot_save"));
  Tap("CloseBtn");
  Run(12);
  EXPECT_FALSE(Screens().SceneIsPopup("TextPopupScene"));

  // A retry that is still running has to end before the obstacle is removed.
  Background::Finish();
  Files::Delete(Files::Own("protected.json"));
  // Five seconds bring the next check, which starts the retry in the background; the Finish after
  // it waits for the result.
  Run(5);
  Background::Finish();
  EXPECT_FALSE(Saving::IsBehind());
  EXPECT_NE(Files::Read(Files::Own("protected.json")).value_or("").find("kept"), std::string::npos);
}

}  // namespace
