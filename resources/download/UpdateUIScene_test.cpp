#include "resources/download/UpdateUIScene.h"

#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

namespace {

class UpdateUISceneTest : public ScreenTest {
 protected:
  void TearDown() override {
    UpdateUIScene::SaveLocalUIName("");
    UpdateUIScene::NeedLoadUI("origin");  // other tests see the game's own look
    ScreenTest::TearDown();
  }
  // A skin whose golden button is `size` pixels large.
  static void Put(const std::string& skin, int size) {
    const JsonNode sprite = {{"x", 0}, {"y", 0}, {"w", size}, {"h", size}};
    const std::string atlas = Files::DataPath("u/" + skin + "/ui.");
    Files::Write(atlas + "json", JsonNode({{"scale", 1}, {"sprites", {{"btn_gold", sprite}}}}).Write());
    Files::Write(atlas + "png", size ? Files::Read(Files::Asset("theme/ui.png")).value() : "no picture");
  }
  // The look of a button after a start for which the operator offers a skin.
  float Begin(const char* skin, int force = 0) {
    practice->server.startupReply = {{"sk", skin}, {"fsk", force}};
    Start("StartScene");
    for (int i = 0; i < 100 && Top() != "LoginVersion2Scene"; ++i) Run(0.1);
    EXPECT_EQ(Top(), "LoginVersion2Scene");
    return Sprites::Get("btn_gold").size.x;
  }
};

TEST_F(UpdateUISceneTest, TheOperatorDressesTheGame) {
  const float own = Sprites::Get("btn_gold").size.x;
  Put("winter", 10);
  Put("spring", 20);
  Put("torn", 0);
  EXPECT_EQ(Begin("winter"), 10);
  EXPECT_EQ(UpdateUIScene::LocalUIName(), "winter");
  EXPECT_FALSE(UpdateUIScene::NeedLoadUI("winter"));
  EXPECT_EQ(Begin("missing"), 10);
  EXPECT_EQ(Begin("../../u/spring"), 10);
  EXPECT_EQ(Begin("spring"), 20);

  // One that can't be read shows the game's own look, and isn't taken for the one that is worn.
  EXPECT_EQ(Begin("torn"), own);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(UpdateUIScene::LocalUIName(), "spring");

  EXPECT_EQ(Begin("winter"), 10);
  EXPECT_EQ(Begin("origin"), own);
  EXPECT_EQ(UpdateUIScene::LocalUIName(), "origin");

  // As at the next start of the game: the stored skin isn't on yet.
  UpdateUIScene::SaveLocalUIName("winter");
  EXPECT_EQ(Begin("winter"), 10);
}

TEST_F(UpdateUISceneTest, AForcedSkinWithoutFilesChangesNothing) {
  const float own = Sprites::Get("btn_gold").size.x;
  EXPECT_EQ(Begin("nothing", 1), own);
  EXPECT_EQ(Begin("", 1), own);
  EXPECT_EQ(UpdateUIScene::LocalUIName(), "");
}

}  // namespace
