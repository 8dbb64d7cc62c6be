#include "entry/StartScene.h"

#include "engine/Application.h"
#include "engine/TextTable.h"
#include "practice/LocalPractice.h"
#include "resources/ResourceRecord.h"
#include "tests/ScreenTest.h"

namespace {

class StartSceneTest : public ScreenTest {
 protected:
  JsonNode& Reply() { return practice->server.startupReply; }
};

TEST_F(StartSceneTest, GoesOnToTheLoginWhenAllIsThere) {
  Start();
  EXPECT_EQ(Top(), "LoginVersion2Scene");
  EXPECT_EQ(ResourceRecord::Offered(), practice->server.resourceVersion);
}

TEST_F(StartSceneTest, ANewerGameEndsThisOne) {
  Reply() = {{"gv", "99.0"}, {"msg", "Có bản mới"}, {"ul", ""}};
  Start();
  EXPECT_EQ(Top(), "NoticeConfirmPopup");
  EXPECT_EQ(Read("textLb"), "Có bản mới");
  EXPECT_FALSE(Application::IsQuitting());
  Tap("closeBtn");
  EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(StartSceneTest, AFailedCheckIsTriedAgain) {
  Reply() = {{"v", 0}, {"gv", "no version"}};
  Start();
  EXPECT_EQ(Read("textLb"), Text("msg_cap_nhat_game_that_bai"));
  Reply() = {};
  Tap("closeBtn");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

}  // namespace
