// The operator's notices, on the way home and from the settings.

#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

namespace {

using NoticesTest = ScreenTest;

// A list given as data means that the player is on the way into the game, so the button leads to
// the home screen.
TEST_F(NoticesTest, AtTheEntryTheyLeadHome) {
  Enter();
  JsonNode notices;
  for (int i = 0; i < 9; ++i) notices.Add({{"title", i}, {"content", fmt::format("Tin {}", i)}});
  Screens().Screen("ThongBaoScene", notices);
  Run();
  // Rows count from 0, as the loop does, so row 7 shows "Tin 7".
  Tap("wrapContent/7/viewBtn");
  EXPECT_TRUE(IsShown("=Tin 7"));
  Tap("CloseBtn");
  Tap("goOnBtn");
  Run();
  EXPECT_EQ(Top(), "Home");
}

// Opened without data, the board asks the server, whose list is empty here. Closing the message
// must close the board below it too.
TEST_F(NoticesTest, WithoutAnyTheScreenSaysSoAndCloses) {
  Enter();
  practice->server.Part("notices").Set("list", JsonNode::NewList());
  Open("ThongBaoScene");
  EXPECT_TRUE(IsShown("=" + Text("msg_ko_co_thong_bao")));
  Tap("closeBtn");
  EXPECT_EQ(Top(), "EmptyScene");
}

}  // namespace
