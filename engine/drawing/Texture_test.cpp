// Which pixels of a picture reach the graphics side, and when.

#include "engine/drawing/Texture.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

#include <set>
#include <thread>

#include "engine/drawing/Graphics.h"
#include "engine/drawing/Painter.h"
#include "engine/files/Files.h"
#include "engine/scene/Window.h"

namespace {

class TextureFormTest : public testing::Test {
 protected:
  // This runs before the member `window` is destroyed, and after the pictures that a test held in
  // its own variables are gone, so the cache doesn't carry them into the next test.
  ~TextureFormTest() override { Texture::DropUnused(); }

  static std::string WriteSquare(const std::string& name, int side) {
    const std::string path = testing::TempDir() + "/" + name;
    SDL_Surface* square = SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_ABGR8888);
    IMG_SavePNG(square, path.c_str());
    SDL_FreeSurface(square);
    return path;
  }

  // Draws it so many units wide, until nothing better is on its way. Gives the width of what is drawn from.
  int PixelsFor(const Texture& texture, float units) {
    // Drawing is itself what can ask for a larger form of the picture, so one round may still show
    // the smaller one.
    for (int frame = 0; frame < 3; ++frame) {
      Await([&] { window->BeginFrame({}).Draw(texture, Rect::Around({}, {units, units})); });
      window->EndFrame();
    }
    return texture.OnGraphicsSide()->width;
  }

  static void Await(const std::function<void()>& name) {
    // Follow runs `name` once, in the loop's first part; the loop then only polls the function
    // that it got back.
    for (const auto areThere = Texture::Follow(name); !areThere();) std::this_thread::yield();
  }

  std::unique_ptr<Window> window = Window::Open({.width = 640, .height = 960, .offscreen = true});
};

// "both" has a file of half size beside it and "skin" has none, yet the same widths are expected
// of them. Unlike a figure, an atlas goes back to its half when the window shrinks again.
TEST_F(TextureFormTest, AnAtlasIsWholeInALargeWindowAndHalfInASmallOne) {
  WriteSquare("both.half.png", 64);
  for (const std::string name : {"both", "skin"}) {
    WriteSquare(name + ".png", 128);
    const std::string table = testing::TempDir() + "/" + name + ".json";
    Files::Write(table, R"({"scale":2,"sprites":{"corner":{"x":96,"y":96,"w":32,"h":32}}})");
    ASSERT_TRUE(Sprites::LoadAtlas(table)) << name;
    const Sprite& corner = Sprites::Get("corner");
    // 96 of 128 pixels. The table counts in pixels of the whole picture, so this must hold even
    // when the half file of 64 is what was read.
    EXPECT_EQ(corner.u0, 0.75f) << name;
    EXPECT_EQ(PixelsFor(*corner.texture, 64), 64) << name;
    window->Resize(1280, 1920);
    EXPECT_EQ(PixelsFor(*corner.texture, 64), 128) << name;
    window->Resize(640, 960);
    EXPECT_EQ(PixelsFor(*corner.texture, 64), 64) << name;
  }
}

TEST_F(TextureFormTest, AFigureGetsAllItsPixelsOnceItIsDrawnLarge) {
  const std::string png = *Files::Read(WriteSquare("figure.png", 128));
  const auto figure = Texture::FromBytes(std::as_bytes(std::span(png)), "figure", Texture::Use::Figure);
  EXPECT_EQ(PixelsFor(*figure, 64), 64);
  EXPECT_EQ(PixelsFor(*figure, 90), 128);
  EXPECT_EQ(PixelsFor(*figure, 64), 128);  // one that breathes must not be unpacked with each breath
}

TEST_F(TextureFormTest, OnlyLargePicturesThatNobodyShowsAreDroppedWithAScreen) {
  // This one is held by the test, while the next two are held by the cache alone, since a weak
  // pointer doesn't count. Of those two only the one with 512 pixels a side is large enough to go.
  const auto shown = Texture::Load(WriteSquare("shown.png", 512));
  const std::weak_ptr ground = Texture::Load(WriteSquare("ground.png", 512));
  const std::weak_ptr face = Texture::Load(WriteSquare("face.png", 128));
  Texture::DropLarge();
  Texture::UploadAhead();  // which had the ground on its list
  EXPECT_TRUE(ground.expired());
  EXPECT_FALSE(face.expired());
  // The same object for the same path shows that the cache still knows it.
  EXPECT_EQ(Texture::Load(testing::TempDir() + "/shown.png"), shown);
}

TEST_F(TextureFormTest, PixelsLeaveWithTheirScreenAndComeBackBeforeIt) {
  constexpr size_t kWall = 1500 * 1500 * 4;  // one of them is spared, and no more
  const size_t before = Texture::BytesHeld();
  std::map<std::string, std::shared_ptr<Texture>> walls;
  std::set<std::string> open;
  // Gives the number of walls whose pixels are held, after enough frames for uploads and releases
  // to settle.
  const auto rest = [&] {
    for (int frame = 0; frame < 100; ++frame) {
      Texture::UploadAhead();
      Texture::ReleaseUnused([&](const std::string& screen) { return open.contains(screen); });
    }
    // The min keeps the unsigned difference from wrapping when less is held than at the start.
    // Half a wall is added to round to the nearest: 17.9 million bytes more give 2 walls of 9
    // million.
    return (Texture::BytesHeld() - std::min(before, Texture::BytesHeld()) + kWall / 2) / kWall;
  };
  for (const std::string screen : {"hold", "forge", "armoury"}) {
    // Ties the wall to its screen, by which Await, Wake and ReleaseUnused find it later.
    const Texture::Scope scope(screen);
    walls[screen] = Texture::Load(WriteSquare(screen + ".png", 1500));
    open.insert(screen);
    Texture::Await(screen);
    rest();
  }
  EXPECT_EQ(rest(), 3u);  // covered, but open
  open.clear();
  EXPECT_EQ(rest(), 1u);
  EXPECT_TRUE(walls["armoury"]->IsReady());  // the latest

  const auto areThere = Texture::Follow([] { Texture::Wake("hold"); });
  // The oldest wall was freed above, so its pixels can't be there at once. Waking only begins to
  // unpack them, and the loop below uploads them.
  EXPECT_FALSE(areThere());
  while (!areThere()) Texture::UploadAhead();
  EXPECT_TRUE(walls["hold"]->IsReady());

  // What a screen has shown once and no longer holds, as the ground of an earlier battle, isn't kept for it.
  open = {"hold", "forge", "armoury"};
  // From here only the cache holds the walls. That their screens are open again must neither keep
  // their pixels nor let Wake bring them back, so the count stays at the one that is spared.
  walls.clear();
  Texture::Wake("forge");
  EXPECT_EQ(rest(), 1u);
}

TEST_F(TextureFormTest, AFrameTakesOnlyAsManyNewPicturesAsItHasTimeFor) {
  constexpr int kFaces = 40;
  std::vector<std::shared_ptr<Texture>> faces;
  // Each face takes 400 * 400 * 4 = 640,000 bytes, so all 40 come to 25.6 MB, more than a single
  // call is expected to upload.
  for (int i = 0; i < kFaces; ++i) faces.push_back(Texture::Load(WriteSquare(fmt::format("face{}.png", i), 400)));
  const auto countReady = [&] { return std::ranges::count_if(faces, &Texture::IsReady); };
  Texture::UploadAhead();
  EXPECT_LT(countReady(), kFaces);
  EXPECT_TRUE(Texture::IsAnyAwaited());
  do Texture::UploadAhead();
  while (countReady() < kFaces);
  EXPECT_FALSE(Texture::IsAnyAwaited());
}

}  // namespace
