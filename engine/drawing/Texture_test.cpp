// Which pixels of a picture reach the graphics side, and when.

#include "engine/drawing/Texture.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/drawing/Graphics.h"
#include "engine/drawing/Painter.h"
#include "engine/files/Files.h"
#include "engine/scene/Window.h"

namespace {

class TextureFormTest : public testing::Test {
 protected:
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
    for (int frame = 0; frame < 3; ++frame) {
      Await([&] { window->BeginFrame({}).Draw(texture, Rect::Around({}, {units, units})); });
      window->EndFrame();
    }
    return texture.OnGraphicsSide()->width;
  }

  static void Await(const std::function<void()>& name) {
    for (const auto areThere = Texture::Follow(name); !areThere();) std::this_thread::yield();
  }

  std::unique_ptr<Window> window = Window::Open({.width = 640, .height = 960, .offscreen = true});
};

TEST_F(TextureFormTest, AnAtlasIsWholeInALargeWindowAndHalfInASmallOne) {
  WriteSquare("both.half.png", 64);
  for (const std::string name : {"both", "skin"}) {
    WriteSquare(name + ".png", 128);
    const std::string table = testing::TempDir() + "/" + name + ".json";
    Files::Write(table, R"({"scale":2,"sprites":{"corner":{"x":96,"y":96,"w":32,"h":32}}})");
    ASSERT_TRUE(Sprites::LoadAtlas(table)) << name;
    const Sprite& corner = Sprites::Get("corner");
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
  const auto shown = Texture::Load(WriteSquare("shown.png", 512));
  const std::weak_ptr ground = Texture::Load(WriteSquare("ground.png", 512));
  const std::weak_ptr face = Texture::Load(WriteSquare("face.png", 128));
  Texture::DropLarge();
  Texture::UploadAhead();  // which had the ground on its list
  EXPECT_TRUE(ground.expired());
  EXPECT_FALSE(face.expired());
  EXPECT_EQ(Texture::Load(testing::TempDir() + "/shown.png"), shown);
}

}  // namespace
