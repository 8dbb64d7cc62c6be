// Draws as a player pays for and sees them, and the odds behind them.

#include <map>

#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/scene/World.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/Growth.h"
#include "practice/Luck.h"
#include "resources/WayOut.h"
#include "tests/CrewTest.h"
#include "ui/popups/RecruitSuccessData.h"

namespace {

// Taps the buttons and reads the labels as a player would. `player` is the account the practice
// server works on and BaseUser is the client's model, so tests check one or the other, or compare
// both.
class RecruitTest : public CrewTest {
 protected:
  // Expects the results to open after a single tap, skips the reveal if that is offered and closes
  // the popup. Pass null as closeButton to leave it open. The ASSERT ends only this helper, so the
  // calling test goes on after a failure.
  void Draw(const char* button, const char* closeButton = "CloseCharRecruitBtn") {
    Tap(button);
    ASSERT_EQ(Top(), "RecruitSuccess");
    if (IsShown("SkipReveal")) Tap("SkipReveal");
    if (closeButton) Tap(closeButton);
  }
  static std::string Badge() { return NotificationCenter::GetBadgeData(BadgeType::Recruit); }
  const JsonNode& Kind(const char* type) { return player->tables.OfServer("luck")["recruit"][type]; }
};

TEST_F(RecruitTest, FreeDrawsGoFirstThenTicketsThenGold) {
  const BaseUser& user = BaseUser::Instance();
  Open("RecruitScene");
  // Five tickets of item 1 and one of item 13 make the six.
  EXPECT_EQ(Badge(), "8") << "six tickets, two free draws";
  Draw("RecruitBtn2");
  EXPECT_EQ(user.characters.Count(), 6) << "the first one is somebody new";
  EXPECT_TRUE(Read("card2/cardTime").starts_with("Miễn phí sau 47:59:"));
  EXPECT_EQ(player->Count(Item, 13), 1);
  Draw("RecruitBtn2");
  EXPECT_EQ(player->Count(Item, 13), 0);
  EXPECT_EQ(user.coin, 500);
  Draw("RecruitBtn2");
  // A draw costs 280 gold, so 500 becomes 220, which is too little for the next one.
  EXPECT_EQ(user.coin, 220);
  // The free draw, the ticket and the gold each count towards the ten.
  EXPECT_EQ(Read("card2/receivedLabel"), "3/10 Nhận");
  // Only the free draw and the ticket have left the badge, 8 - 2 = 6. Paying with gold does not
  // touch it.
  EXPECT_EQ(Badge(), "6");

  Tap("RecruitBtn2");
  EXPECT_EQ(Top(), "ConfirmPopupScene") << "gold is offered";
  EXPECT_EQ(player->Count(Gold), 220);
}

TEST_F(RecruitTest, AFreeDrawComesBackWhileTheScreenIsClosed) {
  Open("RecruitScene");
  Draw("RecruitBtn1");
  Tap("BackBtn");
  EXPECT_EQ(Badge(), "7");
  // No recruiting screen is open now, so the badge has to find out by itself that the free draw is
  // back.
  Clock::Step(600);
  Run();
  EXPECT_EQ(Badge(), "8");
  Open("RecruitScene");
  Draw("RecruitBtn1");
  // Both draws were free, so none of the five tickets has gone.
  EXPECT_EQ(player->Count(Item, 1), 5);
}

TEST_F(RecruitTest, TenStayInSightWhenTheWindowGetsNarrow) {
  Give(Gold, 2520);
  World::SetSize({1300, 960});
  Open("RecruitScene");
  Draw("RecruitBtn3", nullptr);
  // The popup stays open between the two widths, so the second round checks that the cells are
  // laid out anew.
  for (const float width : {1300.0f, 640.0f}) {
    World::SetSize({width, 960});
    Run(2);
    // x is measured from the middle. At a width of 640 a cell has to stay within 260 of it, 60
    // short of the edge.
    for (int i = 0; i < 10; ++i) EXPECT_LT(std::abs(PointOf(fmt::format("result{}", i)).x), width / 2 - 60);
    EXPECT_EQ(Untidy(*Screens().GetRoot(Top())), std::vector<std::string>());
  }
}

TEST_F(RecruitTest, TenEndByThemselvesAndDrawingAgainCounts) {
  Give(Gold, 2520);
  Open("RecruitScene");
  Tap("RecruitBtn3");
  // SkipReveal is not tapped here, so the reveal has to reach its end without help. The limit of
  // 40 rounds keeps a stuck one from hanging the test.
  for (int waited = 0; waited < 40 && !IsShown("again1Btn"); ++waited) Run();
  EXPECT_TRUE(IsShown("result9"));
  Tap("again10Btn");
  Tap("cancelBtn");
  EXPECT_EQ(Top(), "RecruitSuccess") << "too poor, and the results are still there";
  Draw("again1Btn");
  // Drawing again takes gold even while a free draw waits: 500 + 2520 - 2520 for the ten - 280 =
  // 220. That is why card 2 still offers its free draw below.
  EXPECT_EQ(BaseUser::Instance().coin, 220);
  EXPECT_EQ(Read("card2/receivedLabel"), "1/10 Nhận");
  EXPECT_EQ(Read("card2/cardTime"), Text("ui_recruit_free_time", 1));
}

TEST_F(RecruitTest, AFailedFetchWaitsForThePlayerAndAFullHoldCostsNothing) {
  Console("trick refuse area.recruitCharacterHandler.getRecruitInfo");
  Open("RecruitScene");
  // The wait shows that the cards do not come back unasked. The trick refuses one request, so the
  // tap on retryBtn gets through.
  Run(10);
  EXPECT_FALSE(IsShown("RecruitBtn1"));
  Tap("retryBtn");
  // The crew starts with five heroes, so a hold of five is full.
  player->user.Set("max_bag_characters", 5);
  Tap("RecruitBtn1");
  EXPECT_EQ(Notice(), Text("ui_recruit_bag_full"));
  EXPECT_EQ(Badge(), "8");
}

TEST_F(RecruitTest, CardsThatComeWithANewLineTakeThePlaceOfTheRetry) {
  Console("trick refuse area.recruitCharacterHandler.getRecruitInfo");
  Open("RecruitScene");
  EXPECT_TRUE(IsShown("retryBtn"));
  // The new line fetches the cards without a tap on retryBtn, which must then disappear.
  practice->DropLines();
  Run(5);
  EXPECT_TRUE(IsShown("RecruitBtn2"));
  EXPECT_FALSE(IsShown("retryBtn"));
}

TEST_F(RecruitTest, AfterALostAnswerCardsAndCrewFollowTheServer) {
  Open("RecruitScene");
  Draw("RecruitBtn2");
  // The server carries out this draw and only its answer is lost, so the count, the badge and the
  // crew all have to catch up with it.
  Console("trick drop area.recruitCharacterHandler.recruitAdvance");
  Tap("RecruitBtn2");
  Run(10);
  Tap("CloseCharRecruitBtn");  // whoever has come is shown all the same
  EXPECT_EQ(Read("card2/receivedLabel"), "2/10 Nhận");
  EXPECT_EQ(Badge(), "6");
  EXPECT_EQ(BaseUser::Instance().characterUnUse.Count(), player->user["collection_character"].Size());
}

TEST_F(RecruitTest, PiecesTellWhetherTheirHeroIsAboard) {
  const int aboard = BaseUser::Instance().myteam.items[0]->ItemIDInt();
  // The first id belongs to a hero of the team. Nobody aboard has id 1, so the text for an unknown
  // hero is expected.
  for (const auto& [id, text] : {std::pair(aboard, "ui_recruit_convert_piece"), {1, "ui_recruit_receive_piece"}}) {
    auto pieces = std::make_shared<CharacterPiece>();
    pieces->charID = id;
    pieces->quantity = 3;
    Open("RecruitSuccess", RecruitSuccessData{{pieces}});
    Run(5);
    EXPECT_EQ(Read("pieceLabel"), Text(text));
    Tap("CloseCharRecruitBtn");
    Open("RecruitResult", RecruitSuccessData{{pieces}});
    EXPECT_TRUE(Read("charName").starts_with("Mảnh "));
    Tap("OkBtn");
  }
}

TEST_F(RecruitTest, SeveralResultsOrNoneShowAsAGrid) {
  const std::vector<ItemPtr> crew = BaseUser::Instance().characters.items;
  // The five heroes of the first crew fill result0 to result4.
  Open("RecruitResult", RecruitSuccessData{crew});
  Run(4);
  EXPECT_EQ(Read("result4/nameLb"), crew[4]->name);
  Tap("OkBtn");
  // There are no heroes here, only one gift, and no draw that could be repeated.
  Open("RecruitSuccess", RecruitSuccessData{{}, {{Silver, 0, 100}}});
  Run(4);
  EXPECT_TRUE(IsShown("giftGrid/item_1"));
  EXPECT_FALSE(IsShown("again1Btn"));
}

TEST_F(RecruitTest, ASlowDrawIsPaidOnceAndDiesWithALogout) {
  Open("RecruitScene");
  Console("trick late area.recruitCharacterHandler.recruitNormal");
  Hand::Tap("RecruitBtn1");
  Run(0.1);
  // This tap falls while the first answer is still on its way. The free draw is used up, so a
  // second request would cost a ticket.
  Hand::Tap("RecruitBtn1");
  Run(0.1);
  // The logout comes before the late answer, which then must not open any popup.
  WayOut::ClearData();
  Run(5);
  EXPECT_EQ(player->Count(Item, 1), 5) << "only the free one";
  EXPECT_FALSE(IsShown("CloseCharRecruitBtn") || IsShown("SkipReveal"));
}

TEST_F(RecruitTest, EveryTenthDrawKeepsThePromise) {
  // Two hundred heroes come aboard below, so the hold has to be large enough that no draw is
  // refused.
  player->user.Set("max_bag_characters", 1000);
  player->Give(Gold, 1'000'000);
  for (const char* route : {"recruitAdvance", "recruitSpecial"}) {
    // `drawn` counts heroes and not requests, because one reply may bring several.
    for (int drawn = 0; drawn < 100;) {
      const JsonNode reply =
          practice->server.Handle(*player, fmt::format("area.recruitCharacterHandler.{}", route), {{"type", 3}});
      ASSERT_EQ(reply["success"].Int(), 1);
      for (const JsonNode& comer : reply["collection_usercharacter"].Items()) {
        // Heroes 1 to 9 need colour 2 or better, and hero 10 needs colour 4, the colour from which
        // IsRare holds.
        const int least = ++drawn % 10 == 0 ? 4 : 2;
        EXPECT_GE(player->tables.Hero(comer["char_id"].Int())->color, least) << route << ' ' << drawn;
      }
    }
  }
}

TEST_F(RecruitTest, AMillionDrawsFollowTheOdds) {
  constexpr int kDraws = 1'000'000;
  // The fixed seed makes each run draw the same heroes.
  Random dice(7);
  for (const char* type : {"1", "2"}) {
    const JsonNode& kind = Kind(type);
    std::map<int, int> counts;
    for (int i = 0; i < kDraws; ++i) ++counts[DrawColour(kind, 0, dice)["color"].Int()];
    for (const JsonNode& colour : kind["kinds"].Items()) {
      const double percent = 100.0 * counts[colour["color"].Int()] / kDraws;
      fmt::print("kind {}  colour {}  odds {:2}%  drawn {:5.2f}%\n", type, colour["color"].Int(),
                 colour["weight"].Int(), percent);
      // Weights are read as percentages, so those of one kind have to add up to 100. Over a
      // million draws the standard deviation is at most 0.05 points, which leaves 0.2 a wide
      // margin.
      EXPECT_NEAR(percent, colour["weight"].Int(), 0.2);
    }
  }
}

}  // namespace
