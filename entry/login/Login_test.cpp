// The road of a stranger: account, server list, first crew; and what can go wrong on it.

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/network/Reachability.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/text/TextTable.h"
#include "entry/login/ServerSelectScene.h"
#include "model/player/BaseUser.h"
#include "practice/LocalPractice.h"
#include "resources/WayOut.h"
#include "tests/ScreenTest.h"

namespace {

using Kind = Mischief::Kind;

// Plays the screens through their widgets by name, while practice answers for the game server and
// the web API and can be told to misbehave.
class LoginTest : public ScreenTest {
 protected:
  // Starts from the login screen. The button that opens the registration and the one that sends it
  // have the same name, hence the two taps.
  void Register(const std::string& email = "an@example.com") {
    Tap("registerBtn");
    Type("accountInput", email);
    Type("passwordInput", "buồm & gió");
    Type("confirmInput", "buồm & gió");
    Tap("registerBtn");
  }
  // Plans a failure for the next requests to the given route, as many as times says; a test then
  // counts the popups that come of it.
  void Trick(Kind kind, const char* on, int times = 1) {
    practice->server.mischief.Plan({.kind = kind, .on = on, .times = times});
  }
  // Waits for a popup and puts it away; returns what it said.
  std::string Dismiss(const std::string& popup) {
    EXPECT_EQ(Top(), popup);
    // Without this return, a missing popup would make Close put away some other screen and blur
    // the failure.
    if (Top() != popup) return {};
    const std::string said = Read(popup == "NoticePopup" ? "messageLabel" : "textLb");
    Screens().Close();
    Run();
    return said;
  }
};

TEST_F(LoginTest, AnAccountIsMadeOnceAndOpensTheServerList) {
  Start();
  ASSERT_EQ(Top(), "LoginVersion2Scene");
  Type("accountInput", "an@example.com");
  Type("passwordInput", "buồm & gió");
  Tap("loginBtn");
  EXPECT_EQ(Dismiss("NoticePopup"), "Email hoặc mật khẩu không đúng.");

  Tap("registerBtn");
  // Two passwords that differ must be caught before anything is sent, so the count of web requests
  // has to stay the same.
  const size_t asked = practice->http.asked.size();
  Type("accountInput", "an@example.com");
  Type("passwordInput", "buồm & gió");
  Type("confirmInput", "buồm");
  Tap("registerBtn");
  EXPECT_EQ(Dismiss("TextPopupScene"), "Xác nhận mật khẩu không đúng");
  EXPECT_EQ(practice->http.asked.size(), asked);
  Type("confirmInput", "buồm & gió");
  Tap("registerBtn");
  EXPECT_EQ(Top(), "ServerListScene");
  EXPECT_EQ(Read("selectedServerLabel"), "S5 Bến Bình Minh");

  Tap("changeAccountBtn");
  EXPECT_EQ(ProtectedStorage::Get("token"), "");
  ASSERT_EQ(Top(), "LoginVersion2Scene");
  // The same address is now refused, because this time the server has really answered. Back on the
  // login screen the old password still works.
  Register();
  EXPECT_EQ(Dismiss("TextPopupScene"), "Email này đã có tài khoản.");
  Tap("CloseBtn");
  Type("accountInput", "an@example.com");
  Type("passwordInput", "buồm & gió");
  Tap("loginBtn");
  EXPECT_EQ(Top(), "ServerListScene");
}

TEST_F(LoginTest, ARegistrationWhoseAnswerWasLostSucceedsAtTheNextTry) {
  Start();
  // Two lost answers match the two popups below: the tap in Register and the first tap in the loop
  // fail, and the second tap in the loop gets through. It succeeds although the account exists by
  // then, unlike the plain second registration in the test above.
  Trick(Kind::DropLine, "/api/a/GET/auth/register", 2);
  Register();
  practice->server.Register("an@example.com", "buồm & gió");  // as the server has done, whose answer was lost
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Dismiss("TextPopupScene"), Text("msg_dang_ky_ko_thanh_cong_thu_lai"));
    Tap("registerBtn");
  }
  EXPECT_EQ(Top(), "ServerListScene");
}

TEST_F(LoginTest, TheAddressGoesAlongFromTheLoginToTheNewAccount) {
  Start("LoginVersion2Scene");
  Type("accountInput", "an@example.com");
  Tap("=Tạo tài khoản");
  EXPECT_EQ(Read("accountInput"), "an@example.com");
}

TEST_F(LoginTest, TabGoesRoundTheFieldsAndWithShiftBack) {
  Open("RegisterScene");
  Tap("accountInput");
  // From the first field, Shift+Tab wraps round to the confirmation (3) and goes on to the
  // password (2); Tab returns to the confirmation (4) and wraps to the first field (1). So the
  // confirmation reads "34".
  for (const auto& [shift, typed] : {std::pair{true, "3"}, {true, "2"}, {false, "4"}, {false, "1"}}) {
    Touch::Handle({.kind = InputEvent::Kind::Key, .text = "Tab", .shift = shift});
    Touch::Handle({.kind = InputEvent::Kind::Text, .text = typed});
  }
  EXPECT_EQ(Read("accountInput"), "1");
  EXPECT_EQ(Read("passwordInput"), "2");
  EXPECT_EQ(Read("confirmInput"), "34");
}

TEST_F(LoginTest, AServerListThatFailsIsAskedForAgain) {
  Start();
  // One lost answer and one unreadable one give two popups; putting a popup away asks again, and
  // the third request brings the list.
  Trick(Kind::DropLine, "/api/1.0/public/serverGame");
  Trick(Kind::Nonsense, "/api/1.0/public/serverGame");
  Register();
  for (int i = 0; i < 2; ++i) EXPECT_EQ(Dismiss("NoticeConfirmPopup"), Text("msg_cap_nhat_server_that_bai"));
  ASSERT_EQ(Top(), "ServerListScene");
  EXPECT_TRUE(IsShown("enterGameBtn"));

  // Server 5 is the one selected beforehand, so the tap on the enter button runs into the repair.
  practice->server.inRepair = {5};
  Tap("enterGameBtn");
  EXPECT_EQ(Dismiss("TextPopupScene"), "Máy chủ đang bảo trì. Mời thuyền trưởng quay lại sau.");
  practice->server.inRepair.clear();
  // One refusal: once its popup is put away, the entry goes on to the new captain's screen without
  // another tap.
  Trick(Kind::Refuse, "area.userHandler.getUserInfo");
  Tap("enterGameBtn");
  EXPECT_EQ(Dismiss("NoticeConfirmPopup"), Text("msg_loi_ket_noi_thu_lai"));
  EXPECT_EQ(Top(), "CreateCharacter");
}

TEST_F(LoginTest, AShakyNetworkIsToldOfOnce) {
  if (!Reachability::HasWay()) GTEST_SKIP() << "without a network the notice comes back";
  Start();
  Register();
  // Three notifications in a row may raise one popup between them. The second round shows that the
  // notice can come again after it was put away.
  for (int away = 0; away < 2; ++away) {
    for (int i = 0; i < 3; ++i) NotificationCenter::PostNotification(nullptr, NT::INTERNET_OFF);
    Run();
    EXPECT_EQ(Dismiss("NoticeConfirmPopup"), Text("msg_xin_kiem_tra_mang"));
    EXPECT_EQ(Top(), "ServerListScene");
  }
}

TEST_F(LoginTest, AnEndedLoginLeadsBackToTheLoginScreen) {
  // A token is stored, so the server list can open, but the practice server doesn't know it.
  // Putting the notice away must lead to the login.
  ProtectedStorage::Set("token", "of last year");
  Start("ServerListScene");
  Dismiss("NoticeConfirmPopup");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

TEST_F(LoginTest, ServersFollowTheTabThatShows) {
  const auto server = [](int id) { return JsonNode{{"id", id}, {"name", "Cảng"}, {"status", id}}; };
  JsonNode all = JsonNode::NewList();
  for (int id = 1; id <= 5; ++id) all.Add(server(id));
  JsonNode played = JsonNode::NewList();
  played.Add(server(7));
  // The lists are handed over as the screen's data. The recent servers show first, and with a
  // single one the second label must be hidden.
  Open("ServerSelectScene", JsonNode{{"recent", played}, {"all", all}});
  const auto* scene = dynamic_cast<ServerSelectScene*>(Screens().GetController("ServerSelectScene"));
  EXPECT_EQ(Read("textLabel1"), "S7 Cảng");
  EXPECT_FALSE(IsShown("textLabel2"));
  Tap("all");
  EXPECT_EQ(Read("textLabel1"), "S1 Cảng");
  EXPECT_EQ(Read("textLabel2"), "S2 Cảng");
  // Changing the tab must not choose a server by itself.
  EXPECT_FALSE(scene->selectedServer);

  std::string chosen;
  // The choice is read while the screen is being left, since the tap closes it and its controller
  // may be gone afterwards.
  Screens().GetController("ServerSelectScene")->OnDeactive = [&](ScreenController&) {
    chosen = scene->selectedServer["id"].Text();
  };
  Tap("button2");
  EXPECT_EQ(chosen, "2");
  EXPECT_NE(Top(), "ServerSelectScene");
}

TEST_F(LoginTest, ANewCaptainGetsANameAndACrew) {
  // Another player on the server holds this name already. The last refused name below differs from
  // it in case alone and must still count as taken.
  practice->server.NewPlayer(5).user.Set("team_name", "Râu_Đen");
  Start();
  Register();
  Tap("enterGameBtn");
  ASSERT_EQ(Top(), "CreateCharacter");
  // In the order of the checks: nothing left after trimming, a space inside the name, 21
  // characters, and at last a name that the server itself refuses.
  const std::pair<const char*, const char*> refused[] = {
      {"  ", "create_character_capname"},
      {"Hải Âu", "rename_team_contains_invalid_word"},
      {"Hải_Âu_Hải_Âu_Hải_Âu_", "only_max_20_characters"},
      {"râu_đen", "rename_teamname_has_exist"},
  };
  for (const auto& [name, reason] : refused) {
    Type("capName", name);
    Tap("goBtn");
    EXPECT_EQ(Dismiss("NoticePopup"), Text(reason)) << name;
  }

  // The name is accepted, the crew doesn't come: the next try asks for the crew alone.
  Type("capName", " Hải_Âu ");
  Trick(Kind::Refuse, "area.userHandler.selectionUserCharacter");
  Tap("goBtn");
  EXPECT_EQ(Dismiss("NoticePopup"), Text("error_code", 500));
  // A refusal now waits for the name's request. The second tap succeeds all the same, which proves
  // that the name wasn't sent again.
  Trick(Kind::Refuse, "area.userHandler.editTeamName");
  Tap("goBtn");
  const BaseUser& user = BaseUser::Instance();
  EXPECT_EQ(user.name, "Hải_Âu");
  EXPECT_EQ(user.captain_pos, 0);
  EXPECT_EQ(user.myteam.GetItemNotNull().size(), 5u);
  EXPECT_EQ(user.characters.Count(), 5);
  EXPECT_GT(user.teamForce, 0);
}

TEST_F(LoginTest, ScreensReadAheadForALoginThatFailsAreNotTheNextPlayers) {
  const auto comeHome = [this](const std::string& email, const std::string& captain) {
    Register(email);
    Tap("enterGameBtn");
    Type("capName", captain);
    Tap("goBtn");
    EXPECT_EQ(Top(), "Home");
    EXPECT_EQ(Read("nameLb"), captain);
  };
  Start();
  comeHome("an@example.com", "An");
  // The first player's data goes, but not the login, so the enter button can be used again.
  WayOut::ClearDataOnly();
  Run(3);

  // The login fails when Home has already been made ready. Home must then exist without being
  // shown.
  Trick(Kind::Refuse, "area.resourceHandler.getFeatureGame");
  Tap("enterGameBtn");
  EXPECT_EQ(Dismiss("NoticePopup"), Text("msg_loi_ket_noi_thu_lai"));
  ASSERT_TRUE(Screens().GetRoot("Home"));
  EXPECT_FALSE(IsShown("StoryBtn") || IsShown("nameLb"));

  // Changing the account has to drop the prepared screens, or the second player would come home to
  // the first one's.
  Tap("changeAccountBtn");
  EXPECT_FALSE(Screens().GetRoot("Home") || Screens().GetRoot("MenuScene"));
  comeHome("binh@example.com", "Bình");
}

TEST_F(LoginTest, OnlyTheOperatorPlaysForAnother) {
  if (!Layout::Has("LoginTokenScene")) GTEST_SKIP() << "not a development build";
  practice->server.Register("gm@example.com", "secret");
  const auto logIn = [this] {
    Start("LoginTokenScene");
    Type("accountInput", "gm@example.com");
    Type("passwordInput", "secret");
    Type("tokenInput", practice->server.Register("an@example.com", "secret").token + "x");
    Tap("loginBtn");
  };
  // The password is right, but no operator is set, so nobody gets through and no token is stored.
  logIn();
  EXPECT_EQ(Dismiss("NoticePopup"), "Khong the dang nhap!");
  EXPECT_EQ(ProtectedStorage::Get("token"), "");
  // With the operator named, the same filled form is accepted at the next tap.
  Settings::Set("operator-account", "gm@example.com");
  Tap("loginBtn");
  EXPECT_NE(ProtectedStorage::Get("token"), "");
  // Emptied again so that the setting doesn't carry over into a later test.
  Settings::Set("operator-account", "");
}

}  // namespace
