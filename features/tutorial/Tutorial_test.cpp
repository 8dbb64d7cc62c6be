// A player who does what the hand says, one who doesn't, and one who keeps losing the game.

#include <map>
#include <set>

#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Widget.h"
#include "features/tutorial/TutoManager.h"
#include "features/tutorial/TutoViewer.h"
#include "features/tutorial/scripts/Scripts.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "net/GameClient.h"
#include "net/Harmless.h"
#include "practice/LocalPractice.h"
#include "resources/HomeEntry.h"
#include "resources/WayOut.h"
#include "tests/ScreenTest.h"

namespace {

// Drives whole scenes through the practice server. A test brings a player to some point with
// Register, BeginGuide, ComeHomeAt or BeginFeature, then lets FollowUntil tap where the hand
// points. On the way `tapped` collects the steps that were tapped and `asked` the requests that
// followed them, so both have to be cleared before a second player starts within one test.
class TutorialTest : public ScreenTest {
 protected:
  // The window and the world's size are shared by the whole program, so a test that resized them
  // would otherwise pass its size on to the next one.
  void TearDown() override {
    Resize(640, 960);
    ScreenTest::TearDown();
  }
  // The world takes its size from the window's design size, so the window has to change first.
  static void Resize(int width, int height) {
    Application::GetWindow().Resize(width, height);
    World::SetSize(Application::GetWindow().DesignSize());
  }

  // By the screens of the login, up to the intro.
  void Register() {
    // Set before Start, so that the account made below is already registered with the guides
    // switched on.
    practice->server.guides = true;
    Start();
    Tap("registerBtn");
    Type("accountInput", "an@example.com");
    for (const char* field : {"passwordInput", "confirmInput"}) Type(field, "buồm & gió");
    Tap("registerBtn");
    Tap("enterGameBtn");
    ASSERT_TRUE(RunUntil("IntroScene"));
    // The account just registered is the last in the server's list. The checks on `player` read
    // this server record and not what the client shows.
    player = practice->server.Accounts().back();
  }
  void NameCaptain() {
    ASSERT_TRUE(RunUntil("CreateCharacter"));
    Type("capName", "An");
    Tap("goBtn");
  }
  // The two skips pass the intro and its battle. The hand then plays the guided battle, and the
  // helper ends at home, before the guide's first tap.
  void BeginGuide() {
    Register();
    Tap("SkipBtn");
    Tap("SkipBtn");
    NameCaptain();
    ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("Home"); })) << Top();
    Run();
  }
  // Leaves the game and logs in again with the same account. Up to 20 rounds are allowed, because
  // a notice may lie over the login and has a button of its own to be tapped away.
  void ComeBack() {
    WayOut::ClearDataOnly();
    for (int i = 0; i < 20 && !Hand::IsOnTop("Home"); ++i) {
      Run();
      Hand::Tap(Top() == "ThongBaoScene" ? "goOnBtn" : "enterGameBtn");
    }
    ASSERT_EQ(Top(), "Home");
    Run();
  }
  // `progress` is the value of step_guide. Left at kDone, it brings home a player whose guide is
  // over. Both values are written before HomeEntry::Open, so home opens with them in place.
  void ComeHomeAt(int level, int progress = NewbieTuto::kDone) {
    EnterWithCrew();
    player->user.Set("step_guide", progress);
    SetLevel(level);
    HomeEntry::Open();
    Run(2);
  }

  // Lets time pass without a tap, for at most 400 rounds of 0.2 seconds, which is 80 seconds of
  // play.
  bool RunUntil(const char* scene) {
    for (int i = 0; i < 400 && !Hand::IsOnTop(scene); ++i) Run(0.2);
    return Hand::IsOnTop(scene);
  }
  // `meddle` comes before each tap that the hand asks for.
  bool FollowUntil(const std::function<bool()>& isReached, const std::function<void()>& meddle = {}) {
    // Each round plays at least 0.1 seconds, so the 9000 rounds allow some 15 minutes of play
    // before a guide that is stuck makes the test fail.
    for (int i = 0; i < 9000 && !isReached(); ++i) {
      if (meddle && IsPointing()) meddle();
      if (Hand::IsOnTop("ConfirmPopupScene")) Tap("acceptBtn");  // tries again to hand a battle in
      // Both are read after `meddle`, which may have left the game or moved the guide, and before
      // Follow, whose tap may move it on. A tap is thus booked on the step that asked for it.
      const bool wasPointing = IsPointing();
      const int step = Step();
      if (Hand::Follow().empty() && wasPointing) tapped.push_back(step);
      NoteRequests();
      // The 0.1 seconds are cut into five frames, with a look at the requests before and after
      // each, so that one answered quickly is still noticed.
      for (int frame = 0; frame < 5; ++frame) {
        Run(0.02);
        NoteRequests();
      }
    }
    Run(0.2);
    // The condition is asked again after another 0.2 seconds. It has to last: one that holds for a
    // single frame ends the loop but makes this return false.
    return isReached();
  }
  // Books the requests in flight on the last tapped step. A request counts if it is awaited or if
  // Harmless has no kind for its route. Before the first tap there is no step to book on, so
  // nothing is noted.
  void NoteRequests() {
    for (const auto& request : GameClient::Instance().Pending()) {
      if ((request->isAwaited || !Harmless::KindOf(request->route)) && !tapped.empty())
        asked[tapped.back()].insert(request->route);
    }
  }
  // The end is reached when no list of steps is running, which is also when Step gives -1.
  bool FollowToTheEnd(const std::function<void()>& meddle = {}) {
    return FollowUntil([] { return !TutoManager::Instance().List(); }, meddle);
  }
  void WinAndRiseTo(int level) {
    // One point short of what the table asks, so that the experience of the next victory is enough
    // for the new level.
    player->user.Set("current_exp", BaseConfig::Instance().ExpOfUserLevel(level)->exp - 1);
    Reload();
    for (const char* button : {"StoryBtn", "MPointBtn0", "GateBtn0"}) Tap(button);
    ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("FeatureScene"); })) << Top();
  }

  static bool IsPointing() {
    return TutoManager::Instance().Viewer() && TutoManager::Instance().Viewer()->IsPointing();
  }
  // The index within the running tutorial, or -1 when none runs. It doesn't tell which tutorial
  // that is.
  static int Step() { return TutoManager::Instance().List() ? TutoManager::Instance().List()->stepIndex : -1; }
  int Saved() const { return player->user["step_guide"].Int(); }
  std::vector<int> Team() const {
    std::vector<int> ids;
    for (const JsonNode& hero : player->user["collection_team"].Items()) ids.push_back(hero["char_id"].Int());
    return ids;
  }
  // Gives the indexes of the steps where a tap is expected. A LockScreen step has no target but
  // still waits for a tap, so it counts as well.
  static std::vector<int> StepsWithATap(int tutoId) {
    const auto list = LoadListStep(tutoId);
    std::vector<int> steps;
    for (int i = 0; const TutoStep& step : list->stepList) {
      if (step.HasTarget() || step.type == TStepType::LockScreen) steps.push_back(i);
      ++i;
    }
    return steps;
  }
  void ExpectWholeGuide() {
    std::vector<int> all = StepsWithATap(NewbieTuto::kId);
    // These steps are passed by a player who comes back after a break, so a guide played in one go
    // must not have tapped them.
    std::erase_if(all, [](int step) { return step == 50 || step == 59 || step == 61; });  // only for who is resumed
    // -1 was booked for taps on a step that was shown while no list was running.
    std::erase(tapped, -1);
    EXPECT_EQ(tapped, all);
    EXPECT_EQ(Saved(), NewbieTuto::kDone);
    ExpectTheGuidesCrew();
  }
  void ExpectTheGuidesCrew() {
    // The order matters. The first two are the heroes of the guided battle, kHaiVan and kPhiHoa,
    // and behind them stand kThietTam and kNguyetCam, who join during the guide.
    EXPECT_EQ(Team(), (std::vector{24, 35, 29, 56}));
    const JsonNode captain = player->user["collection_team"][0];
    EXPECT_EQ(captain["level"].Int(), 5);
    EXPECT_EQ(captain["star"].Int(), 2);
    // Stops here if the number is wrong, since the row looked up next would then say little.
    ASSERT_EQ(player->user["user_bag_used"].Size(), 2u);
    EXPECT_EQ(RowWith(player->user["user_bag_used"], "equip_id", 101)["level"].Int(), 2);
  }

  // Starts one level below the feature, puts on a piece of equipment and wins the battle that
  // lifts the player to `level`. Closing the news leaves the player on the battle's result, where
  // the feature's tutorial begins.
  void BeginFeature(int level) {
    ComeHomeAt(level - 1);
    for (const char* button : {"EquipBtn", "EquipSlot", "BtnWear", "BackBtnTuto"}) Tap(button);
    WinAndRiseTo(level);
    Tap("CloseBtn");
  }
  // Ends one game and starts another inside the same test. The framework still calls TearDown at
  // the end, which then closes the game opened here. The records are emptied so that the next run
  // is judged by its own taps and requests.
  void StartAnew() {
    TearDown();
    SetUp();
    carriedOut.clear();
    tapped.clear();
    asked.clear();
  }
  // Plays to the end twice: first to learn for which answers the player waits after each tap, then with a mishap for
  // each of them. `begin` brings a new player to the first step.
  void PlayWithMishaps(const std::string& mishap, const std::function<void()>& begin) {
    begin();
    ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
    // Takes what the first run learned and leaves `asked` empty.
    auto answers = std::exchange(asked, {});

    StartAnew();
    begin();
    const auto meddle = [&] {
      // The route is put into the pattern: "trick refuse {}" becomes "trick refuse " followed by
      // the route. The pattern is known only at run time, hence fmt::runtime.
      for (const std::string& route : answers[Step()]) Console(fmt::format(fmt::runtime(mishap), route));
      // The hand may point at the same step again after the mishap. With its entry gone, the
      // second try goes through, and each step is disturbed once.
      answers.erase(Step());
    };
    ASSERT_TRUE(FollowToTheEnd(meddle)) << Step() << " on " << Top();
  }

  std::vector<int> tapped;                     // The steps whose targets were tapped,
  std::map<int, std::set<std::string>> asked;  // and the routes whose answers the player then waited for.
};

// GetLastStart moves the index from the saved step to the one where play resumes. Within an
// unfinished block that is the block's beginning, as from 10 back to 7. If the block's work is
// done it goes forward, as from 14 to 15.
TEST_F(TutorialTest, AnInterruptedBlockIsPlayedAgainAndAFinishedOneIsNot) {
  struct Case {
    int tutoId, saved, resumed;
  };
  for (const auto [tutoId, saved, resumed] : {Case{0, 0, 0},
                                              {0, 3, 0},
                                              {0, 10, 7},
                                              {0, 14, 15},
                                              {0, 31, 23},
                                              {0, 57, 49},
                                              {0, 62, 58},
                                              {0, 92, 92},
                                              {0, 93, 93},
                                              {3, 3, 2},
                                              {3, 4, 7},
                                              {3, 6, 6}}) {
    const auto list = LoadListStep(tutoId);
    list->stepIndex = saved;
    list->GetLastStart();
    EXPECT_EQ(list->stepIndex, resumed) << tutoId << ": " << saved;
  }
  EXPECT_EQ(LoadListStep(0)->stepIndexServerFinished(), NewbieTuto::kDone);
  // Between tutorials 1 and 3 there is a gap: number 2 has no steps, and loading it must give
  // nothing.
  EXPECT_FALSE(LoadListStep(2));
}

// Nothing is skipped here, so the intro has to reach its battle and the naming of the captain
// without a tap. From there the lines of the guided battle are collected and compared in order.
TEST_F(TutorialTest, TheIntroPlaysByItselfAndTheFirstBattleTeachesEachMove) {
  Register();
  ASSERT_TRUE(RunUntil("IntroCombatScene"));
  NameCaptain();
  ASSERT_EQ(Top(), "GuideCombatScene");

  std::vector<std::string> said;
  const auto listen = [&] {
    // The guided battle's last step has no line to say. It would be reached if the skill left an
    // enemy alive, and then this check fails.
    EXPECT_TRUE(IsShown("tutoTalk")) << "the last hand is only for who has left somebody standing";
    if (IsShown("tutoTalk") && Top() == "GuideCombatScene") said.push_back(Read("tutoTalk"));
    if (!IsShown("SwipeGuide")) return;
    // A downward or upward drag is no attack, so the guide has to stay. The swipe that counts is
    // then made by the hand.
    Drag("swipeBand", 0, 200);
    EXPECT_TRUE(IsShown("SwipeGuide")) << "a wrong swipe may be tried again";
  };
  ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("Home"); }, listen));
  // Seven lines for eight steps. The one about tapping a hero comes twice, once for each of the
  // two.
  EXPECT_EQ(said, (std::vector{Text("msg_hay_tap_luyen_truoc_khi_ra_khoi"), Text("msg_nhan_vao_tv_de_tan_cong"),
                               Text("msg_nhan_vao_tv_de_tan_cong"), Text("msg_nhan_vao_muc_tieu_de_tan_cong"),
                               Text("msg_miet_ngang_de_cung_tan_cong"), Text("msg_tich_luy_no_khi_de_dung_tuyet_chieu"),
                               Text("msg_du_no_dung_tuyet_chieu")}));
  EXPECT_EQ(Team(), (std::vector{24, 35}));
}

// The progress is first saved when the guided battle ends, so a player who leaves earlier is sent
// through it again.
TEST_F(TutorialTest, WhoLeavesTheFirstBattleComesBackToIt) {
  Register();
  Tap("SkipBtn");
  Tap("SkipBtn");
  NameCaptain();
  ASSERT_EQ(Top(), "GuideCombatScene");
  WayOut::ClearDataOnly();
  Run();
  Tap("enterGameBtn");
  EXPECT_TRUE(RunUntil("GuideCombatScene"));
}

// The lesson of the swipe waits for blows to land, whatever gesture brought them. A single hero's
// attack therefore moves it on too.
TEST_F(TutorialTest, WhoTapsInPlaceOfTheSwipeWinsAllTheSame) {
  Register();
  Tap("SkipBtn");
  Tap("SkipBtn");
  NameCaptain();
  ASSERT_TRUE(FollowUntil([] { return Hand::Find("SwipeGuide") != nullptr; }));
  Tap("hero1/AttackBtn");
  EXPECT_TRUE(FollowUntil([] { return Hand::IsOnTop("Home"); }));
}

// The parameter is a window's width and height. The guide has to find its targets in the usual
// portrait window, in a wide one and in a very tall one.
class GuideTest : public TutorialTest, public testing::WithParamInterface<std::pair<int, int>> {};

TEST_P(GuideTest, TheHandLeadsThroughAllOfIt) {
  // Comes before the first scene opens, so that every scene is laid out for this window.
  Resize(GetParam().first, GetParam().second);
  BeginGuide();
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  ExpectWholeGuide();
  ComeBack();
  // A finished guide must not start again at the next login.
  EXPECT_EQ(Step(), -1);

  // No lesson tells of the fifth place: the deck does.
  EXPECT_FALSE(IsShown("VacancyBtn"));
  // Index 4 is the fifth place, and the level is read from the table so that the test holds if the
  // table changes.
  SetLevel(BaseConfig::Instance().TSlotConfigAtIndex(4)->level);
  for (const char* button : {"StoryBtn", "BackBtn", "VacancyBtn"}) Tap(button);
  EXPECT_EQ(Top(), "RecruitScene") << "nobody waits on the bench";
}

INSTANTIATE_TEST_SUITE_P(Windows, GuideTest,
                         testing::Values(std::pair(640, 960), std::pair(1280, 720), std::pair(720, 1600)));

// Before each tap of the hand, probes the whole screen: whatever a finger could hit has to belong
// to the tutorial's overlay.
TEST_F(TutorialTest, NothingElseCanBePressed) {
  BeginGuide();
  const auto pressAround = [this] {
    const int step = Step();
    const std::string scene = Top();
    std::optional<Vec2> dark;
    // The origin is the middle of the 640 x 960 screen. Steps of 40 from -310 to 290 and from -470
    // to 450 give 16 columns and 24 rows, so 384 points.
    for (float y = -470; y < 480; y += 40) {
      for (float x = -310; x < 320; x += 40) {
        const Object& hit = Touch::At({x, y})->GetObject();
        ASSERT_TRUE(hit.GetAbove<TutoViewer>()) << hit.name << " at step " << step;
        // Remembers the last point that lies on the dark part. A step may have none, and then the
        // tap below is left out.
        if (hit.name == "blocker") dark = {x, y};
      }
    }
    // The back key must not lead out of the step either. The checks of step and scene below cover
    // it together with the tap.
    Back();
    if (!dark) return;
    Run(1);  // a quicker tap could be the second half of the last one
    Touch::Handle({.kind = InputEvent::Kind::TouchDown, .point = *dark});
    Touch::Handle({.kind = InputEvent::Kind::TouchUp, .point = *dark});
    Run(0.5);
    EXPECT_EQ(Notice(), Text("msg_xin_lam_theo_huong_dan"));
    EXPECT_EQ(Step(), step);
    EXPECT_EQ(Top(), scene) << step;
  };
  ASSERT_TRUE(FollowToTheEnd(pressAround)) << Step() << " on " << Top();
  ExpectWholeGuide();
}

// The second and the third tap fall on what the first has opened.
TEST_F(TutorialTest, AHurriedThumbIsLedThroughAllOfIt) {
  BeginGuide();
  int steps = 0;
  const auto drum = [&] {
    if (!IsShown("TutoSpot")) return;
    const Vec2 point = PointOf("TutoSpot");
    // The pace alternates. The first step gets two taps 0.46 seconds apart, the second three taps
    // 0.15 seconds apart, and so on.
    const bool isQuick = ++steps % 2 == 0;
    for (int taps = isQuick ? 3 : 2; taps > 0; --taps) TapAt(point, isQuick ? 0.15 : 0.46);
    EXPECT_FALSE(IsShown("=" + Text("msg_xin_lam_theo_huong_dan"))) << Step();
  };
  ASSERT_TRUE(FollowToTheEnd(drum)) << Step() << " on " << Top();
  // These taps go around Hand::Follow and are missing from `tapped`, so the outcome is compared
  // and not the list of steps.
  EXPECT_EQ(Team(), (std::vector{24, 35, 29, 56}));
  const JsonNode captain = player->user["collection_team"][0];
  EXPECT_EQ(captain["level"].Int(), 5);
  EXPECT_EQ(captain["star"].Int(), 2);
  EXPECT_EQ(player->user["user_bag_used"].Size(), 2u);
}

TEST_F(TutorialTest, ALineThatDropsAtEveryStepChangesNothing) {
  BeginGuide();
  int last = -1;
  const auto drop = [&] {
    // exchange returns the step seen last time and stores the present one. The line is dropped
    // when they differ, so once on arriving at a step and not again while the hand stays there.
    if (std::exchange(last, Step()) != Step()) practice->DropLines();
  };
  ASSERT_TRUE(FollowToTheEnd(drop)) << Step() << " on " << Top();
  // Gives requests that the last drop held up time to be settled before the server's record is
  // read.
  Run(10);
  ExpectWholeGuide();
}

TEST_F(TutorialTest, ARefusedWayToTheSeaIsPointedAtAgain) {
  BeginGuide();
  ASSERT_TRUE(FollowUntil([] { return Step() == 47 && IsPointing(); })) << Step() << " on " << Top();
  ComeBack();
  ASSERT_TRUE(FollowUntil([] { return Step() == 48 && IsPointing(); })) << Step() << " on " << Top();
  // Without a number behind the route the refusal is for one request, so the next try has to
  // succeed.
  Console("trick refuse area.mapHandler.getAllMap");
  ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("CombatScene"); })) << Step() << " on " << Top();
}

// "cut" loses the request on its way, so the server does nothing, whereas "drop" elsewhere loses
// only the answer. The equipment must end up worn and raised in spite of it.
TEST_F(TutorialTest, WhatTheServerNeverHeardOfIsWornAfterAll) {
  BeginGuide();
  // Each trick is set just when the hand points at its step. The first two taps put equipment on,
  // and the last two raise its level.
  for (const int tap : {69, 71, 73, 74}) {
    ASSERT_TRUE(FollowUntil([&] { return Step() == tap && IsPointing(); })) << Step() << " on " << Top();
    Console(fmt::format("trick cut area.pageEquipmentHandler.{}",
                        tap < 73 ? "addEquipmentToChar" : "composingEquipmentOneLevel"));
  }
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  ASSERT_EQ(player->user["user_bag_used"].Size(), 2u);
  EXPECT_EQ(RowWith(player->user["user_bag_used"], "equip_id", 101)["level"].Int(), 2);
}

TEST_F(TutorialTest, WhatIsAlwaysRefusedIsLeftOutWithATrueWord) {
  BeginGuide();
  // -1 makes the refusal permanent, so trying again can't help and the guide has to leave the
  // lesson out.
  Console("trick refuse area.recruitCharacterHandler.recruitNormal -1");
  ASSERT_TRUE(FollowUntil([] { return Step() > 6 && IsPointing(); })) << Step() << " on " << Top();
  EXPECT_EQ(Step(), 16) << "nobody has come who could be given a place";
  EXPECT_EQ(Read("tutoTalk"), Text("tuto_left_out"));
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  // The two heroes of the first battle and one recruited later. The fourth is the one who was
  // refused.
  EXPECT_EQ(Team().size(), 3u);
}

// The server carries out each request here, but its answer is lost. The guide has to find out that
// the work is done and neither stop nor leave a lesson out, so the crew is complete.
TEST_F(TutorialTest, TheGuideGoesOnWhenEveryPaidAnswerIsLost) {
  BeginGuide();
  for (const char* route : {"recruitCharacterHandler.recruitNormal", "recruitCharacterHandler.recruitAdvance",
                            "pageTeamHandler.moveCharToTeam", "pageUpLevelCharacterHandler.pageUpLevelChar",
                            "pageCharacterHandler.upStarCharacter", "pageEquipmentHandler.addEquipmentToChar",
                            "pageEquipmentHandler.composingEquipmentOneLevel"})
    Console(fmt::format("trick drop area.{} -1", route));
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  EXPECT_EQ(Team().size(), 4u);
}

TEST_F(TutorialTest, WhoLeavesAtEveryStepStillReachesTheEnd) {
  BeginGuide();
  std::set<int> left;
  const auto leave = [&] {
    // Leaves once per step. Coming back may lead to the same step, and leaving there again would
    // never end.
    if (!left.insert(Step()).second) return;
    Run(0.2);
    ComeBack();
  };
  ASSERT_TRUE(FollowToTheEnd(leave)) << Step() << " on " << Top();
  EXPECT_EQ(Saved(), NewbieTuto::kDone);
  EXPECT_EQ(Team().size(), 4u);
  EXPECT_EQ(player->user["collection_team"][0]["star"].Int(), 2);
}

// The star is already given on the server when the celebration shows. After coming back, the hand
// has to be at the next lesson, the daily missions.
TEST_F(TutorialTest, WhoLeavesWhileTheStarIsCelebratedIsNotAskedForAnother) {
  BeginGuide();
  ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("UpStarSuccess"); }));
  ComeBack();
  Run(2);
  EXPECT_EQ(Read("tutoTalk"), Text("msg_nhan_de_mo_gd_nv_hang_ngay"));
}

TEST_F(TutorialTest, EachBattleThatRunsOutOfTimeIsFoughtAgain) {
  BeginGuide();
  for (int battle = 0; battle < 3; ++battle) {
    // Each of the three battles is lost twice: once the player stays on the result, and once the
    // game is left from there.
    for (const bool leavesTheGame : {false, true}) {
      ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("CombatScene"); })) << Step() << " on " << Top();
      // Longer than a battle may last, so it ends in defeat without a tap.
      Run(370);
      ASSERT_TRUE(IsShown("loseWidget")) << Top();
      if (leavesTheGame) ComeBack();
    }
    ASSERT_TRUE(FollowUntil([] { return Hand::Find("victory") != nullptr; })) << Step() << " on " << Top();
    // Each gate that is won adds an entry, so after the first victory there is one and after the
    // third there are three. A count that is off means a repeated battle led to the wrong gate.
    EXPECT_EQ(player->Part("story_stars").Size(), static_cast<size_t>(battle) + 1) << "it was another gate";
  }
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  EXPECT_EQ(Team(), (std::vector{24, 35, 29, 56}));
}

TEST_F(TutorialTest, WhoClosesAResultBeforeItsStarsHaveLandedIsLedOn) {
  BeginGuide();
  for (int battle = 0; battle < 3; ++battle) {
    ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("FinishCombatScene"); })) << Step() << " on " << Top();
    Run(0.6);
    // The hand waits for the stars. The player closes the result without it, and the guide must
    // still point somewhere within three seconds.
    ASSERT_FALSE(IsPointing());
    Tap("CloseBtn");
    Run(3);
    EXPECT_TRUE(IsPointing()) << Step() << " on " << Top();
  }
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  EXPECT_EQ(Team().size(), 4u);
}

TEST_F(TutorialTest, EachBattleThatNeverTookPlaceIsFoughtAfterAll) {
  BeginGuide();
  Console("trick refuse area.mapHandler.getAllMap");
  ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("TextPopupScene"); }));
  EXPECT_TRUE(IsShown("=" + Text("msg_ko_tai_duoc_du_lieu_thu_lai")));
  Tap("CloseBtn");
  // The tap that leads back to each battle from home. 50 and 59 belong to the steps that an
  // uninterrupted guide passes over.
  for (const int firstTap : {16, 50, 59}) {
    Console("trick refuse area.mapHandler.createCombatByMap");
    ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("TextPopupScene"); })) << Step() << " on " << Top();
    Tap("CloseBtn");
    Screens().GoHome();
    Run(2);
    EXPECT_EQ(Step(), firstTap);
    ASSERT_TRUE(FollowUntil([] { return Hand::Find("victory") != nullptr; })) << Step() << " on " << Top();
  }
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  EXPECT_EQ(player->Part("story_stars").Size(), 3u);
}

TEST_F(TutorialTest, AStepWithoutItsTargetStepsAsideAndASkipIsForGood) {
  EnterWithCrew();
  // With recruiting closed, the first lesson has no target on the screen. The guide must pass it,
  // and the lesson that builds on it, without a tap.
  BaseConfig::Instance().configFeatureGame.recruitOn = 0;
  player->user.Set("step_guide", 0);
  Reload();
  HomeEntry::Open();
  Run(7);
  EXPECT_EQ(Saved(), 16) << "nobody new has come, so there is no place to choose either";
  EXPECT_EQ(Read("tutoTalk"), Text("tuto_left_out"));

  Open("SettingScene");
  // A scene opened over home hides the hand, and it returns some time after that scene is closed.
  EXPECT_FALSE(IsPointing());
  Screens().Close();
  Run(1.5);
  EXPECT_TRUE(IsPointing());

  Tap("TutoSkipBtn");
  EXPECT_EQ(Saved(), NewbieTuto::kDone);
  // The skip frees the whole screen, so a button that the guide had covered works again.
  Tap("MissionBtn");
  EXPECT_EQ(Top(), "MissionScene");
}

TEST_F(TutorialTest, TheGuideIsNotResumedAboveLevelFour) {
  ComeHomeAt(5, 0);
  EXPECT_EQ(Step(), -1);
}

TEST_F(TutorialTest, AFullCrewEndsTheGuideAtTheFourthPlace) {
  ComeHomeAt(4, 83);
  EXPECT_EQ(Step(), -1);
  EXPECT_EQ(Saved(), NewbieTuto::kDone);
}

// Goes through the news one by one. "Continue" leads to the next, and the button of the last one
// starts its tutorial.
TEST_F(TutorialTest, FeaturesAreAnnouncedByTheirLevelsAndTheLastOneIsTaught) {
  ComeHomeAt(23);
  BaseConfig& rules = BaseConfig::Instance();
  std::ranges::reverse(rules.configLevelFeature);                           // the operator's table may have any order
  rules.configFeatureGame.robItem = 0;                                      // robbery is closed
  for (const char* scene : {"ActivityScene", "SettingScene"}) Open(scene);  // a sweep ends on a popup, too
  // The first level is excluded and the second included. With the arena at 10 and robbery out of
  // the way, two features remain, and just the later one is taught.
  TutoManager::Instance().ShowNewFeature(10, 23);                           // the arena opened at 10
  Run();
  EXPECT_EQ(Read("nameLb"), "Bồi dưỡng Thuyền viên");
  EXPECT_EQ(Read("CloseBtn"), Text("ui_tiep_tuc"));
  Tap("CloseBtn");
  EXPECT_EQ(Read("nameLb"), "Đột phá Thuyền viên");
  EXPECT_EQ(Read("CloseBtn"), Text("tuto_discover"));
  Tap("CloseBtn");
  Run();
  EXPECT_EQ(Saved(), 6003) << "away from a result it starts at home";
  EXPECT_EQ(Read("tutoTalk"), Text("msg_nhan_mo_gd_thuyen_vien"));
}

TEST_F(TutorialTest, WhatOpensDuringTheGuideIsTaughtAfterIt) {
  BeginGuide();
  for (auto& [key, level] : BaseConfig::Instance().configLevelFeature) {
    if (key == "ACTIVITY") level = 1;
  }
  ASSERT_TRUE(FollowUntil([] { return Step() == 16; }));
  // The guide is still running, so the news has to wait. FeatureScene may open only once the guide
  // is saved as done.
  TutoManager::Instance().ShowNewFeature(0, 1);
  ASSERT_TRUE(FollowUntil([] { return Hand::IsOnTop("FeatureScene"); })) << Step() << " on " << Top();
  EXPECT_EQ(Saved(), NewbieTuto::kDone);
  ExpectWholeGuide();
  EXPECT_EQ(Read("nameLb"), "Hoạt động");
  Tap("CloseBtn");
  Run(2);
  EXPECT_EQ(Top(), "Home");
  EXPECT_EQ(Read("tutoTalk"), Text("ui_huong_dan_mo_rong_giao_dien"));
}

TEST_F(TutorialTest, ATutorialThatWasLeftOnItsResultGoesOnAtHome) {
  // The saved value holds the tutorial and its step together: 9000 is tutorial 9 at its beginning.
  ComeHomeAt(40, 9000);
  EXPECT_EQ(Read("tutoTalk"), Text("msg_nhan_mo_trang_bi"));
}

TEST_F(TutorialTest, WhoBacksOutOfTheActivityIsLetGo) {
  ComeHomeAt(5, 1002);
  Console("trick refuse area.activitiesHandler.createCombatByActivity");
  ASSERT_TRUE(FollowUntil([] { return Step() == 6; }));
  Run(3);
  Screens().CloseAllPopUp();
  Run();
  // A refused battle leaves the player before it, on the same step. Going back with the button is
  // what ends the tutorial and saves it as finished.
  EXPECT_EQ(Step(), 6) << "the battle may be tried again";
  Tap("BackBtn");
  EXPECT_EQ(Top(), "ActivityScene");
  EXPECT_EQ(Saved(), LoadListStep(1)->stepIndexServerFinished());
}

TEST_F(TutorialTest, AStepThatShowsNothingHoldsNobody) {
  ComeHomeAt(25, 7006);
  Tap("HMenuBtn");
  Run(0.6);
  ASSERT_FALSE(IsPointing());
  // This step shows no hand, so nothing may cover the menu either, and the player's own tap has to
  // reach it.
  TapAt(PointOf("UpgradeBtn"), 1);
  EXPECT_TRUE(IsPointing()) << "the tap has opened the menu with the step's target";
}

TEST_F(TutorialTest, TheTalkOnAResultLeavesTheRewardsInSight) {
  ComeHomeAt(4);
  WinAndRiseTo(5);
  Tap("CloseBtn");
  EXPECT_FALSE(IsShown("starGrid/2/star")) << "the stars wait for the news to close";
  Run(3);  // the rewards come before the talk
  // Resizes the open scene, from the usual shape to a narrow and a wide one, since the talk has to
  // be laid out again each time.
  for (const auto& [width, height] : {std::pair(640, 960), {640, 1130}, {360, 800}, {1366, 768}}) {
    Resize(width, height);
    Run(1);
    const auto areaOf = [](const Object& object) {
      return object.WorldTransform().Bounds(object.GetBelow<Widget>()->Place());
    };
    const Rect talk = areaOf(*Hand::Find("talkBox")), rewards = areaOf(*Hand::Find("giftGrid"));
    // y grows upwards, so the talk is clear of the rewards if its top is not above their bottom or
    // its bottom not below their top. Touching edges are allowed.
    EXPECT_TRUE(talk.top <= rewards.bottom || talk.bottom >= rewards.top) << width << "x" << height;
  }
}

// One feature's tutorial: the level that opens it, its number, and the scene where the player
// should be when it is over.
struct Lesson {
  int level, tutoId;
  const char* endsOn;
};
constexpr Lesson kLessons[] = {{5, 1, "StoryScene"},
                               {10, 3, "CombatPKResultScene"},
                               {15, 4, "FinishCombatPirateScene"},
                               {22, 5, "UpdateCharacter"},
                               {23, 6, "UpgradeLevelCharacter"},
                               {25, 7, "UpSkillCharacter"},
                               {30, 8, "Equipment"},
                               {40, 9, "Equipment"}};

class FeatureTutoTest : public TutorialTest, public testing::WithParamInterface<Lesson> {};

// The whole way from the battle that opens the feature to its last step. Every step that waits for
// a tap has to be tapped once, in order.
TEST_P(FeatureTutoTest, LeadsFromTheBattleToWhatItOpened) {
  const auto [level, tutoId, endsOn] = GetParam();
  BeginFeature(level);
  // The first step of the tutorial is saved as soon as the news closes, so a player who leaves now
  // will find it again.
  EXPECT_EQ(Saved(), tutoId * TutoListStep::kNumbers);
  ASSERT_TRUE(FollowToTheEnd()) << Step() << " on " << Top();
  EXPECT_EQ(tapped, StepsWithATap(tutoId));
  EXPECT_EQ(Saved(), LoadListStep(tutoId)->stepIndexServerFinished());
  EXPECT_TRUE(RunUntil(endsOn)) << Top();
}

// The level becomes the end of each test's name. Such names have to be unique, which holds since
// no two lessons share a level.
INSTANTIATE_TEST_SUITE_P(Levels, FeatureTutoTest, testing::ValuesIn(kLessons),
                         [](const auto& info) { return std::to_string(info.param.level); });

// Each answer for which a player waits during the guide or a feature's tutorial is a refusal once, lost once and late
// once.
class MishapTest : public TutorialTest, public testing::WithParamInterface<const char*> {};

// Plays the guide and then each feature's tutorial, twice each, and expects the same outcome as
// without mishaps.
TEST_P(MishapTest, CostsNobodyALesson) {
  PlayWithMishaps(GetParam(), [this] { BeginGuide(); });
  ExpectTheGuidesCrew();

  for (const Lesson& lesson : kLessons) {
    SCOPED_TRACE(lesson.level);
    StartAnew();
    PlayWithMishaps(GetParam(), [&] { BeginFeature(lesson.level); });
    // A fight against another player isn't repeated because its result was refused or lost.
    const bool hasFought = std::ranges::any_of(
        carriedOut, [](const std::string& route) { return route.find(".createAuto") != route.npos; });
    EXPECT_TRUE(hasFought || FollowUntil([&] { return Hand::IsOnTop(lesson.endsOn); })) << Top();
  }
}

INSTANTIATE_TEST_SUITE_P(Answers, MishapTest,
                         testing::Values("trick refuse {}", "trick drop {}", "trick late {} 1 3",
                                         "trick late {} 1 31"));

}  // namespace
