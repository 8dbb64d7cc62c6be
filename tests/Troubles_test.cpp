// Whatever the server does to a request, the player goes on: in a working game, or with a sentence and a way on.

#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Widget.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "resources/HomeEntry.h"
#include "tests/ScreenTest.h"
#include "ui/rewards/Moment.h"

namespace {

using Kind = Mischief::Kind;
// As the number of times in a plan: the trouble goes on until the test calls Stop().
constexpr int kAlways = -1;
// Three seconds more than the client waits for a reply, so that it has time to react before Wait()
// calls the overlay stuck.
constexpr double kLongestWait = GameClient::kReplyLimit + 3;
constexpr Kind kTroubles[] = {Kind::StaySilent, Kind::Nonsense, Kind::Refuse, Kind::CutLine, Kind::DropLine};
constexpr const char* kAssets = "area.userHandler.getUserAsset";

class Troubles : public ScreenTest, public Referable {
 protected:
  // The overlay, or the lock that comes before it, takes a finger in the corner.
  bool IsCovered() {
    // No widget at this point, or one whose object has no layer of its own or a layer below the
    // loading layer, counts as not covered. An ordinary popup beneath that layer therefore doesn't
    // count.
    const Widget* corner = Touch::At({-318, -478});
    return corner && corner->GetObject().layer.value_or(0) >= ScreenManager::kLoadingLayer;
  }

  // Until `isOver`, or until the popup asks the player. Nothing spins for longer than its limit without news.
  void Wait(const std::function<bool()>& isOver) {
    // Goes in steps of 0.2 seconds and gives up after 120 without failing, so callers check for
    // themselves what was reached. The ASSERT leaves this function, not the test that called it.
    // If `isOver` holds at the start, no frame runs at all.
    double covered = 0;
    int asked = practice->server.mischief.Played();
    for (double passed = 0; passed < 120 && !isOver() && !IsShown("retryBtn"); passed += 0.2) {
      Run(0.2);
      const bool isNews = std::exchange(asked, practice->server.mischief.Played()) != asked;
      covered = IsCovered() && !isNews ? covered + 0.2 : 0;
      ASSERT_LT(covered, kLongestWait);
    }
  }
};

class TroublesOnTheRoad : public Troubles, public testing::WithParamInterface<std::tuple<const char*, Kind, int>> {};

// The player presses what is offered; the trouble ends once the game has told of it.
TEST_P(TroublesOnTheRoad, EndAtHome) {
  const auto [route, kind, times] = GetParam();
  // With an account and its token in storage, the game gets to the server list without a login by
  // hand.
  const std::string token = practice->server.Register("an@gullwake.test", "secret").token;
  ProtectedStorage::Set("token", token);
  Start();
  Wait([&] { return Top() == "ServerListScene"; });
  Run();
  // Planned only once the server list stands, so what the game asks for before that goes
  // undisturbed.
  practice->server.mischief.Plan({kind, route, times});

  const auto isIdle = [&] { return !IsCovered() && !Screens().IsBusy() && Top() != "ReconnectScene"; };
  for (int press = 0; press < 12 && Top() != "Home"; ++press) {
    // This case goes first, so that a popup with a retry button gets that button pressed instead
    // of being closed. The trouble stops here, or one with kAlways would meet each new attempt
    // too.
    if (IsShown("retryBtn")) {
      EXPECT_FALSE(Read("reasonLb").empty());
      practice->server.mischief.Stop();
      Tap("retryBtn");
    } else if (Screens().SceneIsPopup(Top())) {
      practice->server.mischief.Stop();
      Screens().Close();
    } else if (Top() == "ServerListScene") {
      Tap("enterGameBtn");
    } else if (Top() == "CreateCharacter") {
      Type("capName", "Sóng_Lớn");
      Tap("goBtn");
    } else {
      HomeEntry::Open();  // past the notices and the first battle
    }
    // Wait() returns at once if the game is idle already, as it may still be right after a press.
    // These 0.6 seconds let the press take effect first.
    Run(0.6);
    Wait(isIdle);
  }
  // Home can stand while requests are still on their way; they too must be answered before the end
  // is judged.
  Wait([&] { return GameClient::Instance().Pending().empty() && isIdle(); });
  // Without this, a route that the game no longer asks for would pass without having met a
  // trouble.
  EXPECT_GT(practice->server.mischief.Played(), 0);
  EXPECT_EQ(Top(), "Home");
  EXPECT_FALSE(IsCovered());
}

// Nine routes, five troubles, once or without end: 90 cases.
INSTANTIATE_TEST_SUITE_P(
    Requests, TroublesOnTheRoad,
    testing::Combine(testing::Values("gate.gateHandler.queryEntry", "connector.entryHandler.entry",
                                     "area.resourceHandler.getFeatureGame", "area.userHandler.getUserInfo",
                                     "area.pageUserGuildManagerHandler.getUserGuildManager",
                                     "area.userHandler.getFirstUserCharacter", "area.userHandler.editTeamName",
                                     "area.userHandler.selectionUserCharacter", "area.newsHandler.getNews"),
                     testing::ValuesIn(kTroubles), testing::Values(1, kAlways)));

// DropThenRefuse isn't among kTroubles, so it has its own two cases here, each played once.
INSTANTIATE_TEST_SUITE_P(Repeats, TroublesOnTheRoad,
                         testing::Combine(testing::Values("area.userHandler.editTeamName",
                                                          "area.userHandler.selectionUserCharacter"),
                                          testing::Values(Kind::DropThenRefuse), testing::Values(1)));

// Ten routes with five troubles, once or without end, make 100 rounds in one running game. Each
// starts from what the last one left, hence the ASSERTs: a round that ends elsewhere than on the
// EmptyScene would spoil those after it.
TEST_F(Troubles, ARequestGetsASecondChanceAndThenThePlayerChooses) {
  Enter();
  Start("EmptyScene");
  for (const char* route :
       {kAssets, "area.userHandler.getTeamForce", "area.settingsHandler.getNotify",
        "area.pageBagHandler.getPageBagInfo", "area.pageTeamHandler.getPageTeamInfo",
        "area.pageGodPetHandler.getGodPet", "area.mapHandler.getAllMap", "area.activitiesHandler.getAllActivity",
        "area.pageUserVipHandler.getCollectionVip", "area.recruitCharacterHandler.getRecruitInfo"}) {
    for (const Kind kind : kTroubles) {
      for (const int times : {1, kAlways}) {
        SCOPED_TRACE(fmt::format("{}, trouble {}, {} times", route, static_cast<int>(kind), times));
        practice->server.mischief.Plan({kind, route, times});
        int answers = 0, refusals = 0;
        Ask(this, route, {}, {.refused = [&](const JsonNode&) { ++refusals; }}, [&](const JsonNode&) { ++answers; });
        Wait([&] { return answers + refusals > 0; });
        Run(0.6);
        practice->server.mischief.Stop();
        // A refusal is an answer: it brings a notice and no retry button, however often it is
        // planned. The other troubles pass unseen if they happen once, as the second attempt
        // succeeds; with kAlways that fails too and the button appears.
        EXPECT_EQ(Top() == "NoticePopup", kind == Kind::Refuse);
        ASSERT_EQ(IsShown("retryBtn"), kind != Kind::Refuse && times == kAlways);
        if (IsShown("retryBtn")) Tap("retryBtn");
        // Time for the answer after the tap, and for the notice of a refusal to go by itself,
        // since nothing here closes it.
        Run(5);
        // A count compared with a bool: it must be exactly 1 or 0, so a callback that runs twice
        // fails as well. StaySilent gives one answer and no refusal, Refuse the reverse.
        EXPECT_EQ(answers, kind != Kind::Refuse);
        EXPECT_EQ(refusals, kind == Kind::Refuse);
        ASSERT_EQ(Top(), "EmptyScene");
        EXPECT_FALSE(IsCovered());
      }
    }
  }
}

// As after a battle: the next screen closes all popups, asks for its data at once, and may open under a celebration.
TEST_F(Troubles, AnotherScreenMayOpenWhileThePopupTries) {
  EnterWithCrew();
  for (const char* next : {"Home", "EmptyScene", "Home"}) {
    // Both steps of coming back are cut, so that the popup is still trying when the celebration
    // and the next screen arrive.
    Console("trick cut connector.entryHandler.entry");
    Console("trick cut gate.gateHandler.queryEntry 2");
    practice->DropLines();
    int answers = 0;
    Ask(this, kAssets, {}, [&](const JsonNode&) { ++answers; });
    Run(1);
    ASSERT_EQ(Top(), "ReconnectScene");
    Celebrate({.title = Text("ui_chien_thang")});
    Run(0.5);
    // The celebration lies above the popup, though it came later and both are open.
    EXPECT_LT(*Screens().GetRoot("ReconnectScene")->layer, *World::Find("MomentView")->layer);
    Screens().Screen(next);
    Run(25);
    // The request was made in the fixture's name, not the old screen's, so it outlives the change
    // of screens and is answered once.
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Top(), next);
    EXPECT_FALSE(IsCovered());
  }
}

// Its popup stands in for the overlay. Nobody else waits here, so the attempts to come back are far apart by then.
TEST_F(Troubles, WhoAsksForABattleDoesNotWaitForTheNextAttemptToo) {
  EnterWithCrew();
  Console("trick cut gate.gateHandler.queryEntry -1");
  Console("trick cut connector.entryHandler.entry -1");
  practice->DropLines();
  Run(60);
  // A minute without a line and still no popup, because no request is waiting for one.
  EXPECT_EQ(Top(), "EmptyScene");
  Open("MakePKCombatScene", "9040");
  EXPECT_EQ(Top(), "ReconnectScene");
  practice->server.mischief.Stop();
  Tap("retryBtn");
  // Three seconds suffice only if the tap starts an attempt at once instead of waiting for the
  // next one in the schedule.
  Run(3);
  EXPECT_TRUE(RecModel::Instance().PKMatch());
}

TEST_F(Troubles, FiveMinutesOnATrain) {
  Enter();
  Start("EmptyScene");
  // A fixed seed, so that each run makes the same journey.
  Random chance(7);
  int asked = 0, answered = 0;
  for (const double end = Clock::Real() + 300; Clock::Real() < end;) {
    if (chance.Range(0, 5) == 0) practice->server.mischief.Plan({Kind::StaySilent, "connector.entryHandler.entry"});
    // Each request keeps its number, and answers must come in the order of asking: the third holds
    // 2 and has to arrive when two were answered before it. One that is lost or answered twice
    // shifts all that follow.
    Ask(this, kAssets, {}, [&answered, number = asked++](const JsonNode&) { EXPECT_EQ(answered++, number); });
    // Now and then the request has a moment to leave; otherwise the line drops in the very moment
    // of asking.
    if (chance.Range(0, 2) == 0) Run(0.1);
    practice->DropLines();
    Run(chance.Range(1.0f, 6.0f));
  }
  practice->server.mischief.Stop();
  // Enough for the line to return and for everything that piled up to be answered.
  Run(45);
  EXPECT_EQ(answered, asked);
  EXPECT_EQ(Top(), "EmptyScene");
  EXPECT_FALSE(IsCovered());
}

TEST_F(Troubles, ARepeatThatIsRefusedMayHaveWorked) {
  Enter();
  Start("EmptyScene");
  Console("trick spent area.userHandler.setStepGuide");
  // Collects whichever callbacks run, so the comparison below also fails if two of them run or one
  // runs twice.
  std::string ends;
  Ask(this, "area.userHandler.setStepGuide", {{"step_guide", 7}},
      {.refused = [&](const JsonNode&) { ends += "refused"; }, .unknown = [&] { ends += "unknown"; }},
      [&](const JsonNode&) { ends += "agreed"; });
  Run(1.5);
  EXPECT_EQ(ends, "unknown");
  EXPECT_EQ(Notice(), Text("net_unknown"));
}

TEST_F(Troubles, AReadingThatNeverComesDoesNotBreakTheLineForEver) {
  EnterWithCrew();
  Console("trick silent area.userHandler.getUserInfo -1");
  practice->DropLines();
  Run(70);
  // After 70 seconds the game must have given up: the count of troubles played may not grow in the
  // next 70, and nothing may be left pending.
  const int played = practice->server.mischief.Played();
  Run(70);
  EXPECT_EQ(practice->server.mischief.Played(), played);
  EXPECT_TRUE(GameClient::Instance().Pending().empty());
  EXPECT_EQ(Top(), "ConfirmPopupScene");  // which offers the login
}

// Each for its own question, though they share the route.
TEST_F(Troubles, AllReadingsThatWereRefusedInTheBackgroundAreAskedAgain) {
  Enter();
  constexpr const char* kNews = "area.newsHandler.getNews";
  // Three refusals, one for each page, so that all three have to be asked again.
  Console(fmt::format("trick refuse {} 3", kNews));
  std::vector<int> read;
  for (const int page : {1, 2, 3})
    AskInBackground(this, kNews, {{"page", page}}, [&, page](auto&) { read.push_back(page); });
  Run(5);
  EXPECT_EQ(read, (std::vector{1, 2, 3}));
}

TEST_F(Troubles, ThePlayerIsReadAnewUntilTheServerAgreesOrTheyHearOfIt) {
  constexpr const char* kPlayer = "area.userHandler.getUserInfo";
  EnterWithCrew();
  for (const int refusals : {2, kAlways}) {
    // Changed on the server behind the game's back, so only a new reading can bring it. After two
    // refusals 1002 silver must arrive; with kAlways, 999 must not.
    player->user.Set("silver", 1000 + refusals);
    practice->server.mischief.Plan({Kind::Refuse, kPlayer, refusals});
    practice->DropLines();
    Run(30);
    EXPECT_EQ(BaseUser::Instance().silver == 1000 + refusals, refusals != kAlways);
  }
  Run(10);
  EXPECT_EQ(Top(), "ConfirmPopupScene");
  practice->server.mischief.Stop();
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

TEST_F(Troubles, ARecordThatComesLateDoesNotTakeBackWhatHasArrivedMeanwhile) {
  EnterWithCrew();
  Console("trick late area.userHandler.getUserInfo 1 3");
  practice->DropLines();
  Run(1);
  Give(GiftItemType::Gold, 500);
  Run(5);
  // Makes sure that the delayed reply was really played, or the comparison of the coins would
  // prove nothing.
  EXPECT_EQ(practice->server.mischief.Played(), 1);
  EXPECT_EQ(BaseUser::Instance().coin, player->user["coin"].Int());
}

TEST_F(Troubles, AResultMayTravelAsText) {
  Enter();
  for (const auto& [result, isAgreed] :
       {std::pair("true", true), {R"("true")", true}, {R"("1")", true}, {R"("false")", false}, {R"("2")", false}}) {
    // The planned refusal carries code 200, so the field `sell` alone decides. The doubled braces
    // are fmt's escape: `"1"` becomes {"code":200,"sell":"1"}.
    practice->server.mischief.Plan(
        {.kind = Kind::Refuse, .refusal = fmt::format(R"({{"code":200,"sell":{}}})", result)});
    bool isAnswered = false;
    Ask(this, kAssets, {}, {.result = "sell", .isQuiet = true}, [&](const JsonNode&) { isAnswered = true; });
    Run(0.3);
    EXPECT_EQ(isAnswered, isAgreed) << result;
  }
}

TEST_F(Troubles, AlertsInARowAreReadOneAfterTheOtherAlsoOnTheWayHome) {
  EnterWithCrew();
  // Closing the first alert goes home and queues a fourth there. The two already waiting must
  // survive the change of screens and still come before it.
  ShowAlertPopup("", "một", [this] { Screens().GoHome([] { ShowAlertPopup("", "bốn"); }); });
  ShowAlertPopup("", "hai");
  ShowAlertPopup("", "ba");
  for (const char* text : {"một", "hai", "ba", "bốn"}) {
    Run();
    EXPECT_EQ(Read("textLb"), text);
    // The second tap must not close the next alert unread: if it took "hai" along, the next Read
    // would find "ba".
    TapTwice("CloseBtn");
  }
  EXPECT_EQ(Top(), "Home");
}

TEST_F(Troubles, AScreenThatClosesTakesItsOverlayAlong) {
  Enter();
  practice->server.mischief.Plan({Kind::StaySilent, "area.pageUserVipHandler.getCollectionVip"});
  Open("RechargeScene");
  EXPECT_TRUE(IsCovered());
  Screens().Close();
  Run();
  EXPECT_FALSE(IsCovered());
}

// What a returning line or the news of others have the game read again, nobody waits for.
TEST_F(Troubles, NoReadingThatThePlayerHasNotAskedForLocksTheOpenScreen) {
  EnterWithCrew();
  Console("guild all 3");
  for (const char* scene : {"RecruitScene", "VipInfoScene", "QuyenGopScene"}) {
    // The screen opens without delay, so that its own readings are over. After that each reply is
    // delayed, and an overlay raised for a reading in the background would stay long enough to be
    // seen.
    practice->server.mischief.delay = {};
    Open(scene);
    practice->server.mischief.delay = [](std::string_view) { return 1; };
    practice->DropLines();
    for (int moment = 0; moment < 80; ++moment) {
      // Halfway through the 80 steps of 0.1 seconds, when the readings after the dropped line have
      // had four seconds.
      if (moment == 40) Push("onguild", {{"action", 100}});
      Run(0.1);
      ASSERT_FALSE(IsCovered()) << scene << " after " << moment;
    }
  }
}

TEST_F(Troubles, ARefusalOnTheWayBackIsToldAndLeadsToTheLogin) {
  Enter();
  Start("EmptyScene");
  practice->server.inRepair.insert(std::stoi(GameClient::Instance().areaId));
  // The lost line forces the game to come back, and there it meets the area in repair.
  practice->server.mischief.Plan({Kind::DropLine, kAssets});
  Ask(this, kAssets, {});
  Run(2);
  EXPECT_TRUE(Read("reasonLb").starts_with("Máy chủ đang bảo trì"));
  Tap("loginBtn");
  Run(2);
  EXPECT_EQ(Top(), "LoginVersion2Scene");
  EXPECT_FALSE(IsCovered());
}

TEST_F(Troubles, ALoginThatIsOverEndsAtTheGate) {
  Enter();
  Start("EmptyScene");
  // The open connection doesn't need the token again, so it is closed as well: the next request
  // has to connect anew with the outworn one.
  GameClient::Instance().token = "outworn";
  GameClient::Instance().slient_disconnect();
  Ask(this, kAssets, {});
  Run(2);
  EXPECT_EQ(Screens().StackScreenBottom(), "StartScene");
  EXPECT_EQ(Top(), "TextPopupScene");
}

TEST_F(Troubles, EachAdmissionSetsTheClock) {
  Enter();
  const int64_t before = ServerTime::NowMs();
  // Puts the clock wrong on purpose. The admission after the dropped line must set it right, so
  // that only the second spent in Run() lies between the two readings, give or take 100 ms.
  ServerTime::SetLogin(0, 7);
  practice->server.mischief.Plan({Kind::DropLine, kAssets});
  Ask(this, kAssets, {});
  Run();
  EXPECT_NEAR(ServerTime::NowMs() - before, 1000, 100);
}

}  // namespace
