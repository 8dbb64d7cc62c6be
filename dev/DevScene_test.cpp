/*
 * Starts development screens by name, works their widgets as a player would, and compares the
 * labels, the top screen and the stored data. Logins are answered by the practice server, so a
 * test first registers an account there and then puts its token either into the protected storage
 * or into the dev-token setting. The tests that set dev-token empty it again at their end.
 */
#include "core/ScreenManager.h"
#include "dev/QuickEntry.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"
#include "entry/sdk/AndroidSDKManager.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "resources/WayOut.h"
#include "tests/ScreenTest.h"

namespace {

class DevSceneTest : public ScreenTest {
 protected:
  // Registers an account on the practice server and returns its token without storing it, so that
  // the test decides where the token goes.
  std::string NewToken() { return practice->server.Register("an@example.com", "secret").token; }
};

TEST_F(DevSceneTest, TheStoredTokenLetsTheListEnterByItself) {
  ProtectedStorage::Set("token", NewToken());
  Start("DevScene");
  EXPECT_EQ(Read("statusLb"), "Welcome!");
}

TEST_F(DevSceneTest, ThePlayerIsEnteredWhereItWasLast) {
  const std::string token = NewToken();
  ProtectedStorage::Set("token", token);
  // The player has entered 2 before the screen starts. If the screen chose another place, the list
  // below would hold more than this one.
  practice->server.Enter(token, 2);
  Start("DevScene");
  Run();
  EXPECT_EQ(Read("statusLb"), "Welcome!");
  EXPECT_EQ(practice->server.PlayedOn(token), std::vector{2});
}

TEST_F(DevSceneTest, TheConnectionsLogNeverShowsTheToken) {
  const std::string token = NewToken();
  Settings::Set("dev-token=" + token);
  Start("ClientTest");
  Tap("getInfo");
  EXPECT_EQ(Read("log"), "") << "nothing is asked before the connection stands";
  Tap("connect");
  // Plants two things to hide. "another secret" can be known only by its field name, while the
  // token inside the team name can be found only by its value, so the log has to look for both.
  practice->server.Accounts().at(0)->user.Set("token", "another secret").Set("team_name", "by " + token);
  Tap("getInfo");
  const std::string log = Read("log");
  Settings::Set("dev-token=");
  EXPECT_TRUE(log.starts_with("Connected\ngetUserInfo: {")) << log;
  EXPECT_EQ(log.find(token), log.npos);
  EXPECT_EQ(log.find("another secret"), log.npos);
}

TEST_F(DevSceneTest, ATokenThatIsRefusedIsLoggedAndEndsNoLogin) {
  // A good token, unlike the two tried below, so the last check in the loop shows that a refusal
  // doesn't wipe the stored login.
  ProtectedStorage::Set("token", NewToken());
  Start("ClientTest");
  for (const char* token : {"", "wrong"}) {
    Settings::Set(fmt::format("dev-token={}", token));
    Tap("connect");
    EXPECT_NE(Read("log").find("401"), std::string::npos) << token;
    EXPECT_EQ(Top(), "ClientTest");
    EXPECT_NE(ProtectedStorage::Get("token"), "");
  }
  Settings::Set("dev-token=");
}

TEST_F(DevSceneTest, ThePlayerWhoWasInIsBackAfterARefusal) {
  Enter();
  Start("ClientTest");
  Tap("connect");
  // Time for the player's own connection to be made again, while the tool's screen stays on top.
  Run(10);
  EXPECT_EQ(Top(), "ClientTest");
  EXPECT_TRUE(GameClient::Instance().connected());
}

TEST_F(DevSceneTest, WhoLogsOutWhileItConnectsCanLaterBeLoggedOutByTheServer) {
  Enter();
  Start("ClientTest");
  // The delay leaves the connection still under way when ClearData runs.
  practice->latency = 1;
  Tap("connect");
  WayOut::ClearData();
  EXPECT_TRUE(GameClient::Instance().logOut);
}

TEST_F(DevSceneTest, WhoseNameIsRefusedChoosesAnotherAndComesHome) {
  setenv("XDG_DATA_HOME", Files::Own("").c_str(), 1);  // for the password
  // The callback fails the test if this name gets in.
  EnterAs("a name with blanks", [] { ADD_FAILURE(); });
  Run(5);
  unsetenv("XDG_DATA_HOME");
  // Asserted, because the typing below needs this screen.
  ASSERT_EQ(Top(), "CreateCharacter");
  Type("capName", "Ann");
  Tap("goBtn");
  EXPECT_EQ(Top(), "Home");
}

TEST_F(DevSceneTest, OnlyAWholeNumberOpensTheResultAndWhatItsLevelBrings) {
  EnterWithCrew();
  Start("DevScene");
  // "1x" is there for a parser that would stop after the 1 and take it as a number.
  for (const char* typed : {"", "abc", "1x"}) {
    Type("levelLb", typed);
    Tap("testLevel");
    EXPECT_EQ(Top(), "DevScene") << typed;
  }
  Type("levelLb", "10");
  Tap("testLevel");
  // The result need not be on top: after the wait the feature screen covers it.
  EXPECT_TRUE(Screens().IsSceneInAnyStack("FinishCombatScene"));
  Run(5);
  EXPECT_EQ(Top(), "FeatureScene");
}

TEST_F(DevSceneTest, SchedulingRestsUntilTheNotificationIsDueOrStopped) {
  Start("NotificationTest");
  Tap("five");
  EXPECT_TRUE(Read("toldLb").starts_with("SetNotification | 1 | 5000 | Title | Long message text"));
  EXPECT_FALSE(IsEnabled("exact"));
  Run(5);
  // The first notification is due by now, so its wait is over. The repeating one is still active
  // after 60 seconds and keeps the buttons disabled until "stop".
  Tap("repeat");
  Run(60);
  EXPECT_FALSE(IsEnabled("five"));
  Tap("stop");
  EXPECT_EQ(Read("toldLb"), "CancelNotification | 1");
  EXPECT_TRUE(IsEnabled("five"));
}

TEST_F(DevSceneTest, TheMapToolKeepsEachPointsPlaceAndSize) {
  Start("TestMapScene");
  Tap("update");
  const Object& list = *Screens().GetRoot("TestMapScene")->Find("map1")->Child("List");
  // Asserted before the point is looked up, since the next line dereferences what it finds.
  ASSERT_EQ(list.Children().size(), 3u);
  Object& point = *list.Child("MPoint2");
  EXPECT_EQ(point.position, (Vec2{0, 40}));
  EXPECT_EQ(point.Find("bigBtn")->Get<Widget>()->size, (Vec2{110, 90}));
}

TEST_F(DevSceneTest, AnSdkLoginCountsOnlyWithCodeUserAndToken) {
  Start("Example");
  // After the one good answer come a missing user, a code that merely begins with 1, and JSON that
  // breaks off. They run on the same screen, so the bare "User ID:" also shows that the 7 of the
  // first answer is gone.
  const std::pair<const char*, const char*> cases[] = {{R"({"code":1,"uid":"7","token":"t"})", "User ID:7"},
                                                       {R"({"code":1,"token":"t"})", "User ID:"},
                                                       {R"({"code":12,"uid":"7","token":"t"})", "User ID:"},
                                                       {R"({"code":1,"uid":"7)", "User ID:"}};
  for (const auto& [answer, shown] : cases) {
    AndroidSDKManager::Instance()->sdk.onLoginCallback(answer);
    EXPECT_EQ(Read("userLb"), shown) << answer;
  }
  Tap("next");
  Back();
  EXPECT_EQ(Top(), "Example");
}

}  // namespace
