/*
 * Plays the event screens against a practice server, tapping and reading widgets by their paths.
 * Events come in two ways: OpenEvent takes a running event's record from the server, while
 * OpenForeign plants made-up details in the store under key 900, so that the screen needs no
 * request for them. Console commands move the clock to an event or make a route refuse, and Run
 * lets the game catch up before anything is read. The table at the end hands the claims and
 * exchanges to the shared paying tests, each with its route, its button and its preparation.
 */
#include "core/NotificationCenter.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/Image.h"
#include "features/events/hub/SuKienButton.h"
#include "features/events/store/DailyGiftManager.h"
#include "features/events/store/SuKienDataManager.h"
#include "features/tutorial/TutoManager.h"
#include "model/items/EquipItem.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Ladder.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"
#include "tests/PayingTest.h"

namespace {

constexpr const char* kDetails = "area.pageEventHandler.getEventByKeyEvent";
constexpr const char* kClaim = "area.pageEventHandler.receiveGiftsEvent";
// The equipment and the item that the legend of event 22 costs. The legend test and the
// ExchangeLegend row both hand them out.
constexpr int kTrident = 291, kDragonScale = 21;

SuKienDataManager& Store() { return SuKienDataManager::Instance(); }

// The record of a running event, as the lists have it now.
JsonNode RecordOf(PracticeServer& server, Account& player, int key) {
  const JsonNode lists = server.Handle(player, "area.pageEventHandler.getSimpleEvent");
  // The record may stand in any of the lists, so each is searched. An empty node means that the
  // event isn't running, which WaitFor relies on.
  for (const auto& [name, list] : lists.Members()) {
    if (const JsonNode record = RowWith(list, "key_event", key)) return record;
  }
  return {};
}

SuKienObject EventOf(const JsonNode& record) {
  SuKienObject event;
  event.ParseData(record);
  return event;
}

class EventsTest : public CrewTest {
 protected:
  void GoHome() {
    HomeEntry::Open();
    Run(2);
    Screens().CloseAllPopUp();
    Run();
  }
  void OpenEvent(int key) {
    const SuKienObject event = EventOf(RecordOf(practice->server, *player, key));
    Open(event.sceneName, event);
  }
  // An event of another operator, whose details the store has already.
  void OpenForeign(JsonNode record, const JsonNode& details) {
    // Planted before the screen opens, because GetGiftList asks the store first and sends a
    // request only when it finds nothing there.
    Store().cachedEvents["900"].ParseData(details);
    const SuKienObject event = EventOf(record.Set("key_event", 900));
    Open(event.sceneName, event);
  }
  void WaitFor(int key) {
    // Jumps only when the event isn't listed, so one that already runs leaves the clock, and with
    // it the other events, where they are.
    if (!RecordOf(practice->server, *player, key)) Console(fmt::format("jump event_{} 60", key));
  }
  void TopUp(int gold) {
    Purchase(*player, gold);
    Run();
    // Closes whatever the purchase popped up, which would otherwise lie over the event's screen.
    Screens().CloseAllPopUp();
    Run();
  }
  void ReloadLists() {
    // The flag has to be set first: lists that are still fresh are not requested again.
    Store().needReload = true;
    Store().GetEvents();
    Run();
  }
  std::string Alert() {  // what it says; it is put away
    const std::string text = Read("TextPopupScene/textLb");
    Tap("TextPopupScene/CloseBtn");
    return text;
  }
  static int Badge(BadgeType type) { return JsonNode(NotificationCenter::GetBadgeData(type)).Int(); }
};

TEST(EventKinds, EachOpensItsScreen) {
  const auto sceneOf = [](int scene, int condition) {
    return SuKienDataManager::GetSceneType({{"scene_type", scene}, {"type_condition", condition}});
  };
  const std::map<int, std::string> byScene = {{1, "QuaOnlineScene"}, {2, "DoiThuongScene"}, {3, "DuaCapScene"},
                                              {4, "DauCoScene"},     {7, "DuaCapScene"},    {-1, "DuaCapScene"},
                                              {5, "NapTichLuyScene"}};
  // Condition 24 alone would lead to DauCoScene, as the second half shows. Passing it here proves
  // that a scene type other than 0 decides without the condition.
  for (const auto& [scene, name] : byScene) EXPECT_EQ(sceneOf(scene, 24), name) << scene;
  std::map<std::string, std::vector<int>> byCondition;
  for (int condition = -1; condition <= 34; ++condition) byCondition[sceneOf(0, condition)].push_back(condition);
  EXPECT_EQ(byCondition["QuaOnlineScene"], (std::vector{1, 4, 6, 7, 8, 11, 12, 13, 16, 31}));
  EXPECT_EQ(byCondition["DauCoScene"], std::vector{24});
  // From -1 to 34 there are 36 conditions. Ten open QuaOnlineScene and one opens DauCoScene, which
  // leaves 25 for the default.
  EXPECT_EQ(byCondition["DuaCapScene"].size(), 25u);
}

TEST_F(EventsTest, ANewPlayerClaimsFromHomeAndComesBackToTheSameList) {
  GoHome();
  // Both are noted before the claim, since the test checks differences: 3000 more silver and one
  // gift fewer on the badge.
  const int waiting = Badge(BadgeType::TanThu), silver = Owned(Silver);
  ASSERT_GT(waiting, 0);
  Tap("newUserBtn");
  Tap("grid/0/button");
  EXPECT_EQ(Top(), "QuaOnlineScene");
  EXPECT_EQ(Read("wrapper/0/titleLb"), "Thuyền trưởng đạt cấp 1");
  EXPECT_FALSE(IsEnabled("wrapper/1/claimBtn"));
  Tap("wrapper/0/claimBtn");
  EXPECT_EQ(Top(), "GiftPopup");
  Tap("btnOk");
  EXPECT_EQ(Read("wrapper/0/stampLb"), Text("ui_da_nhan"));
  EXPECT_EQ(Owned(Silver), silver + 3000);

  Tap("BackBtn");
  Run();
  EXPECT_EQ(Read("SuKienScene/titleLb"), Text("ui_qua_tan_thu"));
  EXPECT_EQ(Badge(BadgeType::TanThu), waiting - 1);
  // Counted after the return from the event, so that a request caused by the claim isn't blamed on
  // opening the list a second time.
  const int asked = TimesCarriedOut("area.pageEventHandler.getSimpleEvent");
  Tap("CloseBtn");
  EXPECT_EQ(Top(), "Home");
  OpenFeature("SuKienTanThuScene");
  Run();
  EXPECT_EQ(Read("grid/0/nameLabel"), "Lên cấp nhận quà");
  EXPECT_EQ(TimesCarriedOut("area.pageEventHandler.getSimpleEvent"), asked) << "fresh lists cost no request";
}

TEST_F(EventsTest, TheRedDotsWaitUntilTheGuideHasFinished) {
  // Set before the home screen opens, so that the guide starts there. The assertion below makes
  // sure that it did, else the empty badges would prove nothing.
  BaseUser::Instance().stepIndexServer = 0;
  GoHome();
  ASSERT_TRUE(TutoManager::Instance().List());
  EXPECT_EQ(Badge(BadgeType::SuKien) + Badge(BadgeType::TanThu) + Badge(BadgeType::SevenDay), 0);
  TutoManager::Instance().ForceFinishTutoList();
  // Another screen is opened and left once the guide is over, and back at home the dot of the
  // seven days has appeared.
  Open("MissionScene");
  Tap("BackBtn");
  EXPECT_EQ(Badge(BadgeType::SevenDay), 1);
}

TEST_F(EventsTest, EachCounterFollowsPlayAndItsClaimLowersTheBadge) {
  // One counter: the event's key, the badge it belongs to, and the play that makes its first gift
  // claimable. An empty `play` means that the gift is ready without doing anything.
  struct Case {
    int key;
    BadgeType badge;
    std::function<void()> play;
  };
  const auto recruit = [this] {
    player->Give(Item, 2, 1);
    for (int i = 0; i < 2; ++i) {
      practice->server.Handle(*player, "area.recruitCharacterHandler.recruitNormal", {{"type", 2}});
    }
  };
  // The cases share one player and one clock and run in this order, so each starts with the gold,
  // level and date that the earlier ones left behind.
  const Case cases[] = {
      {201, BadgeType::SevenDay, [] {}},
      {202, BadgeType::SevenDay, [this] { Console("jump day 60"); }},
      {101, BadgeType::TanThu, [] {}},
      {102, BadgeType::TanThu, [this] { CountMission(*player, MissionType::RAKHOI, 3); }},
      {103, BadgeType::TanThu, [this] { player->user.Set("team_force", 12000); }},
      {12, BadgeType::SuKien, recruit},
      {13, BadgeType::SuKien, [this] { player->Take(Gold, 100); }},
      {1, BadgeType::SuKien, [this] { TopUp(100); }},
      {14, BadgeType::SuKien, [this] { TopUp(100); }},
      {15, BadgeType::SuKien, [this] { TopUp(100); }},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.key);
    WaitFor(c.key);
    c.play();
    // Reloaded after the play and before the count, so `before` includes the gift just earned. The
    // claim must then lower it by exactly one.
    ReloadLists();
    const int before = Badge(c.badge);
    OpenEvent(c.key);
    // Event 1 has a single chest where the others have rows with claim buttons.
    Tap(c.key == 1 ? "chest" : "wrapper/0/claimBtn");
    EXPECT_EQ(Top(), "GiftPopup");
    Tap("btnOk");
    Tap("BackBtn");
    ReloadLists();
    EXPECT_EQ(Badge(c.badge), before - 1);
  }
  EXPECT_FALSE(Store().napLanDauEvent) << "the first top-up is offered once";
}

TEST_F(EventsTest, AMissedDayExpiresOnTheOpenScreenAndTheWeekEndsInASentence) {
  // The screen stays open over the change of day. The first day's gift must turn to expired and
  // the second become claimable without opening it again.
  OpenEvent(201);
  Console("jump day 60");
  Run(2);
  EXPECT_EQ(Read("wrapper/0/stampLb"), Text("ui_qua_han"));
  EXPECT_TRUE(IsEnabled("wrapper/1/claimBtn"));

  // One day has passed already, so six more complete the week. The list of the seven days is then
  // empty, though the screen still stands there.
  Clock::Step(6 * kDay);
  Run(2);
  EXPECT_EQ(Read("timeLabel"), Text("sukien_over_time"));
  EXPECT_TRUE(Store().sevenDayEvents.empty());
  // The old button can still be pressed after the end, and the answer has to be a sentence.
  Tap("wrapper/1/claimBtn");
  EXPECT_EQ(Alert(), Text("sukien_over_time"));
}

TEST_F(EventsTest, ARefusalIsToldAndNeverShownAsClaimed) {
  OpenEvent(101);
  const std::map<int, const char*> refusals = {{3, "sukien_gift_not_found"},
                                               {5, "sukien_requirement_not_met"},
                                               {6, "sukien_not_found"},
                                               {9, "mail_receive_fail"},
                                               {7, "sukien_gift_already_received"}};
  // The map is walked by key, so 7 comes before 9. Even after "already received" the button stays
  // enabled, and the next refusal can be tried on the same row.
  for (const auto& [result, text] : refusals) {
    Console(fmt::format("trick refuse {} 1 exchange={}", kClaim, result));
    Tap("wrapper/0/claimBtn");
    EXPECT_EQ(Alert(), Text(text));
    EXPECT_TRUE(IsEnabled("wrapper/0/claimBtn"));
  }
}

TEST_F(EventsTest, FailedLoadsSaySoAndAreTriedAgain) {
  // Only the route of the mini games is refused. One failed part is enough for the list to report
  // a failure.
  Console("trick refuse area.pageMiniGameHandler.getSimpleMiniGame");
  Open("SuKienScene", "event");
  EXPECT_EQ(Read("statusLb"), Text("events_load_failed"));
  // Nothing is tapped in between: the list has to recover by itself within this time.
  Run(10);
  EXPECT_TRUE(IsShown("grid/0/button"));
  Tap("CloseBtn");

  Console(fmt::format("trick refuse {}", kDetails));
  OpenEvent(101);
  Run();
  // These details were never loaded, so GetGiftList's failure handler closes the screen with an
  // alert. After a first success a failure would leave it open.
  EXPECT_EQ(Alert(), Text("events_cannot_open"));
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(EventsTest, DetailsAreKeptUntilTheServerDropsThem) {
  OpenEvent(102);
  Tap("BackBtn");
  OpenEvent(102);
  // The second opening is served from the store, so the count stays at one.
  EXPECT_EQ(TimesCarriedOut(kDetails), 1);
  CountForEvents(*player, "gates", 2);
  // The push names the route and the key whose details are outdated. The open screen then reads
  // them anew, and the 2 counted above shows up as 2/3.
  Push("onchangecache", {{"route", kDetails}, {"input_params", {{"key_event", ListWith("102")}}}});
  Run();
  EXPECT_EQ(Read("wrapper/0/progressLb"), "2/3");
}

TEST_F(EventsTest, TheServerDropsTheDetailsOfEventsThatBeginOrEnd) {
  // Stops just short of the end of event 11, so that the next jump crosses only this border, where
  // 12 follows 11.
  Console("jump event_11 end -5");
  Run(1);
  JsonNode named;
  const auto listen = [&](const JsonNode& push) { named = push["body"]["input_params"]["key_event"]; };
  // The player's connection is swapped for a listener that keeps the keys named in the push. It is
  // put back right after the jump.
  const auto client = std::exchange(player->online, listen);
  Console("jump event_11 end");
  player->online = client;
  // Exactly one mention is asked for, so a key that is named twice fails as well.
  const auto isNamed = [&](const char* key) { return std::ranges::count(named.Items(), key, &JsonNode::View) == 1; };
  EXPECT_TRUE(isNamed("11")) << "it has ended";
  EXPECT_TRUE(isNamed("12")) << "it has begun";
  EXPECT_FALSE(isNamed("102")) << "it goes on";
}

TEST_F(EventsTest, TheOperatorsTemplatesAreFilled) {
  // 30 comes from the line and 12 from the player's condition. The count is 1 although the details
  // name none, and the unknown word keeps its brackets.
  OpenForeign({{"scene_type", 1}, {"title", "Quà"}}, JsonNode::Parse(R"({"user_condition":{"number":12},
      "line_desc":"<value_1> <number> <count> <other>", "lists":[{"value_1":30}]})"));
  EXPECT_EQ(Read("wrapper/0/titleLb"), "30 12 1 <other>");
  Tap("BackBtn");

  // The team is called "<score>" on purpose: a value that looks like a word must not be filled in
  // turn. Nobody holds the second line's rank, so its words become empty, and its 3 is spelled out
  // in the title.
  OpenForeign({{"type_condition", 34}}, JsonNode::Parse(R"({"line_title":"Giải <value_1>",
      "line_desc":"<value_1>: <team_name> <score>", "top":[{"team_name":"<score>","score":7}],
      "lists":[{"value_1":1},{"value_1":3}]})"));
  EXPECT_EQ(Read("wrapper/0/noteLb"), "1: <score> 7");
  EXPECT_EQ(Read("wrapper/1/titleLb"), "Giải ba");
  EXPECT_EQ(Read("wrapper/1/noteLb"), "3: ");
  EXPECT_FALSE(IsShown("rankingButton"));
  Tap("BackBtn");

  // What an operator may leave out, and a thing that the game doesn't know.
  OpenForeign({{"scene_type", 2}}, JsonNode::Parse(R"({"lists":[{"gifts":[{"type":4,"id":98765}]}]})"));
  EXPECT_EQ(Read("wrapper/0/titleLb"), Text("gift_unknown"));
  Tap("BackBtn");
  for (const int scene : {1, 2, 3, 5}) {
    // Nearly empty details, with a start long past and one line without any field. Each kind of
    // screen has to open and close again with them.
    OpenForeign({{"scene_type", scene}}, JsonNode::Parse(R"({"start_date":1,"num_day":1,"lists":[{}]})"));
    Tap("BackBtn");
  }

  // The end date is a text with a fraction. If it were not read as a number, the time label would
  // say that the event is over.
  OpenForeign({{"scene_type", 1}}, {{"start_date", 1}, {"end_date", fmt::format("{}.5", UtcSeconds() + kDay)}});
  EXPECT_NE(Read("timeLabel"), Text("sukien_over_time"));
  Tap("BackBtn");

  // A scene type that the game doesn't know still opens a screen, which says that there are no
  // lines.
  OpenForeign({{"scene_type", 99}}, JsonNode::NewObject());
  EXPECT_TRUE(IsShown("=" + Text("events_no_lines")));
}

// A long text, sixty lines, thirty days, twelve gifts and nine costs.
TEST_F(EventsTest, ALavishOperatorsEventsCanBeReadAndOpened) {
  std::string desc = "Điều kiện:";
  for (int i = 0; i < 40; ++i) desc += " thuyền trưởng từ cấp 10;";
  std::vector<JsonNode> gifts, lines;
  for (int i = 0; i < 12; ++i) gifts.push_back(GiftRecord(Item, 2, 13 + i));
  for (int i = 1; i <= 60; ++i) {
    lines.push_back({{"id_gift", i}, {"value_1", i}, {"gifts", JsonNode::ListOf(gifts)}});
    // Nine of the twelve gifts serve as costs, which makes the row of costs long as well in the
    // scene that exchanges things.
    lines.back().Set("conditions", JsonNode::ListOf(std::span(gifts).first(9)));
  }
  const JsonNode details = {
      {"desc", desc},  {"start_date", UtcSeconds()},          {"end_date", UtcSeconds() + 30 * kDay},
      {"num_day", 30}, {"cumulate", JsonNode::ListOf(gifts)}, {"lists", JsonNode::ListOf(lines)}};
  for (const int scene : {1, 2, 3, 5}) {
    OpenForeign({{"scene_type", scene}, {"title", "Quà"}}, details);
    const std::string name = Top();
    // First a wide window, then a narrow one, with the same screen left open, so the layout has to
    // follow the change. Untidy must find nothing to list in either.
    for (const Vec2 window : {Vec2{1700, 960}, Vec2{640, 960}}) {  // it changes while the event is open
      World::SetSize(window);
      Run();
      EXPECT_EQ(Untidy(*Screens().GetRoot(name)), std::vector<std::string>()) << name;
    }
    EXPECT_EQ(Read("descriptionLabel"), desc);
    if (scene != 5) {
      Tap("heapBtn");
      EXPECT_EQ(Top(), scene == 2 ? "AllCostsPopup" : "AllGiftsPopup");
      Tap("btnOk");
    } else {
      // Thirty days of 73 each make a bar of 2190 in a window of 512, so 1678 can be scrolled. A
      // drag of 3000 is sure to reach the end, where child 29 is day 30.
      Drag("road", -3000, 0);
      Run(2);
      Tap("lineDayGrid/29/dayBtn");
      EXPECT_EQ(Read("NapTichLuyPopup/titleLb"), "Quà ngày 30");
      Tap("CloseBtn");
    }
    Tap("BackBtn");
  }
}

TEST_F(EventsTest, WhoStandsBelowTheRanksThatAreSentIsNotCalledUnranked) {
  ReloadLists();
  const SuKienObject race = Store().topEvents.at(0);
  // Planted with the present time, so that the screen takes it as fresh. It has one row and not
  // the player's, hence "outside of the first 1" instead of no rank at all.
  Store().cachedRankings[race.key_event] = {ListWith({{"team_name", "Bob"}, {"score", "35 (80%)"}}), Clock::Real()};
  Open("XepHangScene", race);
  EXPECT_EQ(Read("rows/0/scoreLabel"), "35 (80%)");
  EXPECT_EQ(Read("ownRow/detailLabel"), "Ngoài 1 hạng đầu");
}

TEST_F(EventsTest, OnlyThePracticeServersEventsWearThePicturesOfTheirKeys) {
  const SuKienObject event = {.key_event = "12", .type_condition = 6};
  Picture& picture = World::Root().NewChild("Picture").Add<Picture>();
  const auto shown = [&] {
    // The same event is drawn each time, and only the setting differs. With it on, key 12 picks
    // the picture; with it off, condition 6 does.
    ShowEventPicture(picture, event);
    return picture.GetTexture();
  };
  EXPECT_EQ(shown(), Texture::Load(Files::Asset("data/e/k/12.png")));
  Settings::Set("practice-events", "off");
  EXPECT_EQ(shown(), Texture::Load(Files::Asset("data/e/t/6.png")));
  // Switched on again, so that the setting doesn't stay changed after this test.
  Settings::Set("practice-events", "on");
}

TEST_F(EventsTest, ARankingThatFailedIsAskedAgainAndShowsNoOtherRace) {
  constexpr const char* kTop = "area.pageEventHandler.getTopEventByKeyEvent";
  ReloadLists();
  const SuKienObject first = Store().topEvents.at(0), second = Store().topEvents.at(1);
  Open("XepHangScene", first);
  // The caption tells the two races apart. The second must not show it after its failure, and the
  // first must show it again.
  const std::string caption = Read("rows/0/captionLabel");
  Tap("BackBtn");

  Console(fmt::format("trick refuse {}", kTop));
  Open("XepHangScene", second);
  Run();
  EXPECT_EQ(Alert(), Text("msg_da_xay_ra_loi_thu_lai"));
  EXPECT_EQ(Top(), "EmptyScene");
  Open("XepHangScene", second);
  EXPECT_NE(Read("rows/0/captionLabel"), caption);
  Tap("BackBtn");
  Open("XepHangScene", first);
  EXPECT_EQ(Read("rows/0/captionLabel"), caption);
  // One request for the first race and one for the second try of the second. The refused one isn't
  // counted, and reopening the first sent none.
  EXPECT_EQ(TimesCarriedOut(kTop), 2) << "the first is still kept";
}

TEST_F(EventsTest, TheArenasRacePaysThePlaceOnItsLadder) {
  SetLevel(10);
  WaitFor(44);
  ArenaLadder(practice->server).Join(JsonNode(player->Uid()).Int());
  // Joining puts the player on the ladder, and beating whoever holds place 1 gives him that place,
  // which the race's first line then shows.
  ArenaLadder(practice->server).Win(JsonNode(player->Uid()).Int(), ArenaLadder(practice->server).At(1));
  OpenEvent(44);
  EXPECT_EQ(Read("wrapper/0/noteLb"), "Đang giữ: Tester");
  Console("jump event_44 end 60");
  // The whole mailbox is written out as text, so the search finds the letter wherever in it the
  // name stands.
  const std::string mail = practice->server.Handle(*player, "area.pageUserMailHandler.getUserMail").Write();
  EXPECT_NE(mail.find("Vua đấu trường"), mail.npos);
}

TEST_F(EventsTest, TheWinnerOfARaceGetsOneLetterHoweverLongAway) {
  WaitFor(41);
  SetLevel(80);
  OpenEvent(41);
  EXPECT_EQ(Read("wrapper/0/noteLb"), "Đang giữ: Tester");
  Clock::Step(40 * kDay);
  const std::string mail = practice->server.Handle(*player, "area.pageUserMailHandler.getUserMail").Write();
  EXPECT_NE(mail.find("về hạng 1."), mail.npos);
  // Equal first and last positions mean that the name occurs at most once, so 40 days away brought
  // no second letter.
  EXPECT_EQ(mail.find("Đua cấp"), mail.rfind("Đua cấp"));
}

TEST_F(EventsTest, ALegendIsChosenAndTheOtherCopyStays) {
  Give(Equip, 2, kTrident);
  Give(Item, 5, kDragonScale);
  // The first copy in the bag is remembered, because the test picks the second one below. The
  // exchange has to take the chosen copy and not simply the first with this id.
  const int kept = BaseUser::Instance().bag.GetItemsWithId<EquipItem>(kTrident).at(0)->uequipID();
  OpenEvent(22);
  EXPECT_FALSE(IsEnabled("wrapper/0/claimBtn"));
  Tap("wrapper/1/claimBtn");
  Tap("changeBtn");
  // Confirming without a choice only brings an alert. The popup stays open, so the choice can
  // still be made.
  EXPECT_EQ(Alert(), Text("msg_ban_chua_chon_trang_bi"));
  Tap("listRowWrap/1");
  Tap("changeBtn");
  EXPECT_EQ(Top(), "GiftPopup");
  Tap("btnOk");
  EXPECT_EQ(Owned(Equip, 391), 1);
  EXPECT_EQ(Owned(Equip, kTrident), 1);
  EXPECT_EQ(Owned(Item, kDragonScale), 0);
  EXPECT_TRUE(player->Find(Equip, kept));
  EXPECT_EQ(Read("wrapper/1/stampLb"), Text("ui_da_het"));
}

TEST_F(EventsTest, FiveDaysOfTopUpsInThePracticeShopEarnTheGrandReward) {
  Console("jump event_31 60");
  OpenEvent(31);
  EXPECT_EQ(Read("timeLabel"), "5h00 28/12 - 5h00 4/1 GMT+7");
  // Each turn is one day: pay through the popup, claim that day's chest, move on. The grand reward
  // is locked at the start of all five turns and can be pressed only after the fifth.
  for (int day = 1; day <= 5; ++day) {
    SCOPED_TRACE(day);
    EXPECT_FALSE(IsEnabled("btnOk"));
    Tap("chestBtn");
    Tap("btnNap");
    Tap("packs/0/buyBtn");
    Screens().CloseAllPopUp();
    Run();
    EXPECT_EQ(Read("currentLabel"), fmt::format("{}/7", day));
    Tap("chestBtn");
    Tap("btnNhan");
    EXPECT_EQ(Alert(), Text("mail_receive_all"));
    Tap("CloseBtn");
    Console("jump day 60");
    Run(2);
  }
  Tap("btnOk");
  EXPECT_EQ(Notice(), Text("mail_receive_all"));
  EXPECT_EQ(Owned(Item, 76), 1);
  Tap("BackBtn");
  OpenEvent(31);
  EXPECT_EQ(Read("btnOk"), Text("ui_da_nhan"));
}

TEST_F(EventsTest, AfterMissedDaysTheChestStandsOnTheGiftThatComesNext) {
  Console("jump event_31 60");
  // Three days go by without a payment, so the first top-up comes on the fourth date of the event.
  Clock::Step(3 * kDay);
  TopUp(100);
  OpenEvent(31);
  for (const char* button : {"chestBtn", "btnNhan", "TextPopupScene/CloseBtn", "CloseBtn"}) Tap(button);
  Console("jump day 60");
  Run(2);
  // Taken on the next day, before paying. The top-up then arrives while the screen is open, and
  // the chest must not move under the player.
  const float before = PointOf("chestBtn").x;
  TopUp(100);
  EXPECT_EQ(Read("currentLabel"), "2/7");
  EXPECT_EQ(PointOf("chestBtn").x, before) << "the gift that was offered is the one that was earned";
}

TEST_F(EventsTest, ATopUpIsOfferedOnlyForTheChestThatItOpens) {
  Console("jump event_31 60");
  TopUp(100);
  Clock::Step(20 * 3600);  // an hour after midnight, while most of the game still has yesterday
  OpenEvent(31);
  // Child 4 is day 5, well ahead of the chest. Its popup explains why it can't be opened yet
  // instead of offering a payment.
  Tap("lineDayGrid/4/dayBtn");
  EXPECT_FALSE(IsShown("btnNap"));
  EXPECT_EQ(Read("messageLabel"), Text("events_day_too_early"));
  Tap("CloseBtn");
  for (const char* button : {"lineDayGrid/0/dayBtn", "btnNhan", "TextPopupScene/CloseBtn", "CloseBtn"}) Tap(button);
  // With the first chest emptied, the hint asks 100 for day 2. After the top-up the same hint says
  // that day 2 is ready.
  EXPECT_EQ(Read("hintLb"), Text("events_day_waits", 100, 2));
  TopUp(100);
  EXPECT_EQ(Read("hintLb"), Text("events_day_ready", 2));
}

TEST_F(EventsTest, NobodyPaysForAChestThatIsLost) {
  const JsonNode days =
      JsonNode::ListOf(std::vector{JsonNode{{"id_gift", 1}, {"value_1", 100}}, JsonNode{{"id_gift", 2}}});
  // The same unpaid day twice, and only `event_drop` differs. It alone has to swap the payment
  // button for the message.
  for (const bool isLost : {false, true}) {
    OpenForeign({{"scene_type", 5}},
                {{"start_date", UtcSeconds()}, {"num_day", 2}, {"lists", days}, {"event_drop", isLost}});
    Tap("lineDayGrid/0/dayBtn");
    EXPECT_EQ(IsShown("btnNap"), !isLost);
    EXPECT_EQ(IsShown("=" + Text("events_day_dropped")), isLost);
    Tap("CloseBtn");
    Tap("BackBtn");
  }
}

TEST_F(EventsTest, TopUpsWithoutDaysHaveNoChestToOpen) {
  OpenForeign({{"scene_type", 5}}, {{"end_date", UtcSeconds() + kDay}});
  // Without a start date the chest stands on day 0, which doesn't exist, so the press must open
  // nothing.
  Tap("chestBtn");
  EXPECT_EQ(Top(), "NapTichLuyScene");
  EXPECT_EQ(Read("numberDayLabel"), Text("events_no_days"));
}

TEST_F(EventsTest, TheDailyGiftsClaimThemselvesOnceInEachWindow) {
  const auto claims = [this] { return TimesCarriedOut("area.pageMiniGameHandler.receiveGiftsEveryDay"); };
  ReloadLists();
  Console("jump day 60");
  // The call itself matters: it creates the manager, which does the claiming from then on.
  DailyGiftManager::Instance();
  Run();
  const int hearts = Owned(Heart);
  Console("jump duration_first");
  Run(5);
  // The gift isn't claimed the moment the window opens. After five there is no claim yet, and the
  // following seven bring it.
  EXPECT_EQ(claims(), 0);
  Run(7);
  EXPECT_EQ(Owned(Heart), hearts + 20);

  Console("trick refuse area.pageMiniGameHandler.receiveGiftsEveryDay -1");
  Console("jump duration_second 60");
  Run(2);
  Console("calm");
  // Stands for the game coming back to the front, which makes the manager try the refused claim
  // again.
  Application::paused(false);
  Run();
  EXPECT_EQ(Owned(Heart), hearts + 40);
  Application::paused(false);
  Run();
  // One claim in each window. The refused tries aren't counted, and the second return to the game
  // adds none.
  EXPECT_EQ(claims(), 2);

  Console("jump duration_first 60");
  Run(2);
  EXPECT_EQ(Owned(Heart), hearts + 60) << "the next day, without a pause";
}

// The preparations below are plain functions that get the running test as an argument, so the
// fixture's own OpenEvent is out of their reach.
void OpenEvent(PayingTest& t, int key) {
  const SuKienObject event = EventOf(RecordOf(t.practice->server, *t.player, key));
  t.Open(event.sceneName, event);
}

// Each row gives a name, the route, the button that sends it and the preparation that leads up to
// that button. The first two add a check of what the screen shows afterwards.
const PayingAction kActions[] = {
    {"Claim", kClaim, "wrapper/0/claimBtn", [](PayingTest& t) { OpenEvent(t, 101); },
     [](PayingTest& t) { EXPECT_EQ(t.Read("QuaOnlineScene/wrapper/0/stampLb"), Text("ui_da_nhan")); }},
    {"Exchange", kClaim, "wrapper/0/claimBtn", [](PayingTest& t) { OpenEvent(t, 21); },
     [](PayingTest& t) { EXPECT_TRUE(t.Read("DoiThuongScene/wrapper/0/titleLb").ends_with("2 lượt)")); }},
    {"ExchangeLegend", "area.pageEventHandler.exchangeSpecialEvent", "changeBtn",
     [](PayingTest& t) {
       // Twice the scales that one exchange uses up: the legend test starts with 5 and ends with
       // none. A second exchange would thus not fail for want of them.
       t.Give(GiftItemType::Equip, 2, kTrident);
       t.Give(GiftItemType::Item, 10, kDragonScale);
       OpenEvent(t, 22);
       t.Tap("wrapper/1/claimBtn");
       t.Tap("listRowWrap/0");
     }},
    {"GrandReward", "area.pageEventHandler.receiveExtEvent", "btnOk",
     [](PayingTest& t) {
       for (int day = 0; day < 5; ++day) {
         // The first turn moves to the start of the event and the other four to the next day each.
         // The top-up is only counted, not bought, and five such days unlock the grand reward.
         t.Console(day == 0 ? "jump event_31 60" : "jump day 60");
         CountForEvents(*t.player, "topped_up", 100);
       }
       OpenEvent(t, 31);
     }},
};
PAYING_ACTIONS(Events, kActions);

}  // namespace
