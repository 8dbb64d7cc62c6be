/*
 * Checks which file is chosen for a picture, and what a widget shows when there is none. Each test
 * gets a data folder of its own, with a second folder inside it that plays the files brought along
 * with the game. The tests of paths compare text only, so their files hold no real picture; the
 * later ones load and show textures.
 */
#include "resources/TextureManager.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/widgets/Image.h"
#include "model/items/GiftItem.h"
#include "resources/GUITexture.h"
#include "resources/ImageCipher.h"

namespace {

// The folders in Files are shared by the whole process, so the fixture redirects them and
// afterwards puts the asset folder back. Fields are set before the constructor's body runs, which
// is why assets still holds the real folder.
class TextureManagerTest : public testing::Test {
 protected:
  TextureManagerTest() {
    Files::SetDataFolder(folder);
    Files::SetAssetFolder(folder + "/along");
  }
  ~TextureManagerTest() override {
    Files::SetAssetFolder(assets);
    // The folder for assets lies inside this one, so one deletion removes both.
    Files::Delete(folder);
  }
  // One letter is enough as content, because the choice of a path depends only on whether the file
  // is there.
  static void Put(const char* name, bool isAlong = false) {
    Files::Write(isAlong ? Files::Asset(std::string("data/") + name) : Files::DataPath(name), "x");
  }

  // The process id keeps test runs that go on at the same time out of each other's files.
  const std::string folder = testing::TempDir() + "gullwake-textures-" + std::to_string(getpid());
  const std::string assets = Files::Asset();
  const TextureManager& textures = TextureManager::Instance();
};

}  // namespace

TEST_F(TextureManagerTest, TakesTheBestLookThatThereIs) {
  Put("a/7/3.png", true);
  Put("a/7/1.png", true);
  EXPECT_EQ(textures.HeroControlImgPath(7, 4), Files::Asset("data/a/7/3.png"));
  // A file in the data folder goes before the one brought along, file by file: 3.png now comes
  // from here, while 1.png still comes from the assets.
  Put("a/7/3.png");
  EXPECT_EQ(textures.HeroControlImgPath(7, 4), Files::DataPath("a/7/3.png"));
  EXPECT_EQ(textures.HeroBigImgPath(7, 4), Files::Asset("data/a/7/1.png"));
  // With looks for the base and for star 3, star 4 gets 3 and star 2 gets the base.
  Put("a/7_3/3.png");
  EXPECT_EQ(textures.HeroControlImgPath(7, 4), Files::DataPath("a/7_3/3.png"));
  EXPECT_EQ(textures.HeroControlImgPath(7, 2), Files::DataPath("a/7/3.png"));
  // A look of its own stays whole: what it lacks isn't taken from a lower star.
  EXPECT_EQ(textures.HeroBigImgPath(7, 4), Files::DataPath("a/7_3/1.png"));
  // The largest int must find the same folder as star 4, without an overflow on the way.
  EXPECT_EQ(textures.HeroControlImgPath(7, INT32_MAX), Files::DataPath("a/7_3/3.png"));
}

// No file is written here: a good name gives its place in the data folder even when nothing lies
// there.
TEST_F(TextureManagerTest, NamesFromTheServerStayInTheFolder) {
  EXPECT_EQ(textures.GlobalImg("shop"), Files::DataPath("g/shop.png"));
  EXPECT_EQ(textures.GlobalImg("../../preferences"), "");
  EXPECT_EQ(textures.EventImgPathKey("a/../../../x"), "");
  EXPECT_EQ(textures.ItemImgPath(GiftItem{.type = GiftItemType::Gem, .itemId = 4}), Files::DataPath("i/gem/4.png"));
  EXPECT_EQ(textures.ItemImgPath(GiftItemType::None, 4), "");
  EXPECT_EQ(textures.ItemImgPath(nullptr), "");
}

// The picture's length is given as 70 because its bytes contain zeros, at which a plain C string
// would end.
TEST_F(TextureManagerTest, EncipheredPicturesShowLikeOthers) {
  // The smallest PNG: one pixel.
  const std::string png(
      "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\1\0\0\0\1\x08\6\0\0\0\x1f\x15\xc4\x89\0\0\0\rIDATx\x9c\x63\xf8\xff\xff\xff"
      "\x7f\0\x09"
      "\xfb\3\xfd\x2a\x86\xe3\x8a\0\0\0\0IEND\xae\x42\x60\x82",
      70);
  Files::Write(Files::DataPath("plain"), png);
  Files::Write(Files::DataPath("tagged"), ImageCipher::Tagged(png));
  // Cut off after 50 bytes, and with no file of that name among the assets, so only the
  // placeholder is left.
  Files::Write(Files::DataPath("damaged"), ImageCipher::Tagged(png).substr(0, 50));
  Files::Write(Files::DataPath("short"), "SAM");
  Files::Write(Files::DataPath("another operator's"), ImageCipher::Tagged(png).substr(0, 50));
  // The same cut bytes lie in the data folder, but here the assets have a good picture of that
  // name, and loading must turn to it.
  Files::Write(Files::Asset("data/another operator's"), png);
  EXPECT_EQ(ImageCipher::RFSam(ImageCipher::Tagged(png)), png);
  for (const auto& [name, isPicture] : std::map<std::string, bool>{
           {"plain", true}, {"tagged", true}, {"damaged", false}, {"short", false}, {"another operator's", true}}) {
    EXPECT_EQ(Texture::Load(Files::DataPath(name))->isPlaceholder, !isPicture) << name;
  }
}

TEST_F(TextureManagerTest, WhatIsMissingShowsAPlaceholder) {
  // The placeholders and the coin are among the game's real assets, which the fixture has hidden.
  Files::SetAssetFolder(assets);
  Picture picture;
  const auto shown = [&] { return picture.GetTexture(); };
  textures.ShowGlobalImg(picture, "none");
  const auto placeholder = shown();
  EXPECT_TRUE(placeholder);
  textures.ShowItemImage(picture, GiftItemType::None, 1);
  // Comparing textures works because the same file gives the same texture again.
  EXPECT_EQ(shown(), placeholder);
  textures.ShowItemImage(picture, GiftItemType::Gold, 0);
  EXPECT_NE(shown(), placeholder);
  GUITexture portrait;
  portrait.ShowPetSlotImage(999);
  EXPECT_EQ(portrait.GetTexture(), placeholder);
  portrait.ShowHeroSlotImage(7, 3);
  // Rules out both substitutes: the texture that is marked as a placeholder, and the picture that
  // ShowImage falls back to.
  EXPECT_FALSE(portrait.GetTexture()->isPlaceholder || portrait.GetTexture() == placeholder);
  textures.ShowHeroGridAvatar(picture, 7);  // as the game brings it along
  EXPECT_FALSE(shown()->isPlaceholder);
  TextureManager::FixMemoryTexture(picture);
  EXPECT_FALSE(shown());
}
