/*
 * Checks pictures, window sizes and textures from the outside. The drawing tests open an offscreen
 * window, fill the painter that BeginFrame hands out, then read the shown pixels back through a
 * saved picture. These are held against a picture painted pixel by pixel, against a second
 * rendering, or against the bounds of a clip. Random content comes from fixed seeds, so a failure
 * repeats. The remaining tests use a window opened without drawing and look only at sizes and at
 * which textures end up as placeholders.
 */
#include "engine/drawing/Painter.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

#include "engine/Random.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Window.h"
#include "engine/text/TextStyle.h"

namespace {

constexpr int kWidth = 640, kHeight = 960;

// What the window shows, as 0xrrggbb, from the upper left corner.
std::vector<uint32_t> Look(Window& window) {
  // Goes through a picture file, so the pixels compared are those that SavePicture wrote. The list
  // stays empty if saving fails.
  const std::string path = testing::TempDir() + "/painter_test.png";
  std::vector<uint32_t> pixels;
  if (!window.SavePicture(path)) return pixels;
  SDL_Surface* read = IMG_Load(path.c_str());
  for (int y = 0; y < read->h; ++y) {
    const auto* row = static_cast<const uint8_t*>(read->pixels) + static_cast<size_t>(y) * read->pitch;
    for (int x = 0; x < read->w; ++x) {
      // Steps by the surface's own pixel size and takes the first three bytes, so a fourth one for
      // alpha is passed over.
      const uint8_t* p = row + x * read->format->BytesPerPixel;
      pixels.push_back(static_cast<uint32_t>(p[0] << 16 | p[1] << 8 | p[2]));
    }
  }
  SDL_FreeSurface(read);
  return pixels;
}

std::shared_ptr<Texture> PlainTexture(uint32_t rgb) {
  std::vector<std::byte> rgba;
  for (int i = 0; i < 16; ++i) {
    // The cast keeps the lowest eight bits, so the shifted values need no mask: 0xffff00 >> 8 is
    // 0xffff and becomes 0xff.
    for (const uint32_t part : {rgb >> 16, rgb >> 8, rgb, 0xffu}) rgba.push_back(static_cast<std::byte>(part));
  }
  return Texture::FromPixels(4, 4, rgba);
}

// Rectangles of several textures and fills, cut by clips, against a picture made the plain way, one by one.
TEST(PainterTest, WhatIsDrawnLaterLiesOnTopHoweverItIsBatched) {
  const auto window = Window::Open({.width = kWidth, .height = kHeight, .offscreen = true});
  const std::vector<uint32_t> colors = {0xff0000, 0x00ff00, 0x0000ff, 0xffff00};
  std::vector<std::shared_ptr<Texture>> textures;
  for (const uint32_t color : colors) textures.push_back(PlainTexture(color));

  Random random(7);
  Painter& painter = window->BeginFrame({0, 0, 0, 1});
  std::vector<uint32_t> expected(kWidth * kHeight);
  for (int i = 0; i < 600; ++i) {
    const auto place = [&](int largest) {
      const int x = random.Range(-40, kWidth), y = random.Range(-40, kHeight);
      // Left, top, right and bottom in pixels, with y growing downwards. Boxes may start 40 pixels
      // before the window's edge or reach past its far side, so cutting at the window is tried
      // too.
      return std::array{x, y, x + random.Range(1, largest), y + random.Range(1, largest)};
    };
    const auto units = [](const std::array<int, 4>& p) {
      // The painter's origin is the middle of the window and its y grows upwards, so top and
      // bottom change places: pixels {0, 0, 10, 20} become {-320, 460, -310, 480}. At this window
      // size a unit is one pixel.
      return Rect{p[0] - kWidth / 2.0f, kHeight / 2.0f - p[3], p[2] - kWidth / 2.0f, kHeight / 2.0f - p[1]};
    };
    const auto box = place(120), clip = place(400);
    // 0 to 3 pick a texture and its color; 4 is a plain white fill.
    const int kind = random.Range(0, 5);
    painter.PushClip(units(clip));
    if (kind == 4) {
      painter.Fill(units(box), {1, 1, 1, 1});
    } else {
      painter.Draw(*textures[kind], units(box));
    }
    painter.PopClip();
    // Paints the overlap of box, clip and window, later ones over earlier ones. Where they don't
    // meet, the start isn't below the end and nothing is written.
    for (int y = std::max({box[1], clip[1], 0}); y < std::min({box[3], clip[3], kHeight}); ++y) {
      for (int x = std::max({box[0], clip[0], 0}); x < std::min({box[2], clip[2], kWidth}); ++x) {
        expected[y * kWidth + x] = kind == 4 ? 0xffffff : colors[kind];
      }
    }
  }
  // 600 draws that change texture at random fit into so few batches only if draws that aren't
  // neighbors are joined, which is what puts the order at risk.
  EXPECT_LT(painter.Count().batches, 100);
  window->EndFrame();
  EXPECT_TRUE(Look(*window) == expected);
}

// Blocks that are clear, opaque or in between, at places that fit no tile.
std::shared_ptr<Texture> PatchyTexture(Random& random) {
  constexpr int kSide = 300, kBlock = 61;
  // One alpha for each block. The highest pixel index, 299, divided by 61 gives 4, so five a side
  // are enough and the last block is narrower.
  int alphas[5][5];
  for (auto& row : alphas)
    std::ranges::generate(row, [&] { return std::array{0, 0, 255, 255, 120}[random.Range(0, 5)]; });
  const int blue = random.Range(0, 256);
  std::vector<std::byte> rgba;
  for (int y = 0; y < kSide; ++y) {
    for (int x = 0; x < kSide; ++x) {
      for (const int part : {x * 255 / kSide, y * 255 / kSide, blue, alphas[y / kBlock][x / kBlock]})
        rgba.push_back(static_cast<std::byte>(part));
    }
  }
  return Texture::FromPixels(kSide, kSide, rgba);
}

TEST(PainterTest, LeavingOutWhatIsClearOrCoveredChangesNoPicture) {
  // Not the design size: the scale is the smaller of 650 / 640 and 970 / 960, so units and pixels
  // don't coincide and edges fall between pixels.
  const auto window = Window::Open({.width = 650, .height = 970, .offscreen = true});
  for (const int seed : {1, 2, 3, 4}) {
    std::vector<uint32_t> pictures[2];
    float filled[2];
    for (const bool leavesOut : {false, true}) {
      // Seeded anew for each of the two passes, so both get the same textures, places and colors
      // and differ only in the flag.
      Random random(seed);
      const std::shared_ptr<Texture> textures[] = {PatchyTexture(random), PatchyTexture(random)};
      Texture::UploadAhead();  // this frame has time for them, whatever the last one took
      Painter& painter = window->BeginFrame({0, 0, 0, 1});
      painter.leavesOutUnseen = leavesOut;
      for (int i = 0; i < 24; ++i) {
        const Rect place = Rect::Around({random.Range(-300.0f, 300.0f), random.Range(-450.0f, 450.0f)},
                                        {random.Range(30.0f, 900.0f), random.Range(30.0f, 900.0f)});
        // The differing remainders mix the cases: number 5 is flipped upside down, turned and
        // slightly see-through, number 10 is a glowing fill.
        painter.transform = Transform::Make({}, {i % 3 ? 1.0f : -1, i % 5 ? 1.0f : -1}, i % 11 == 5 ? 20 : 0);
        painter.isGlowing = i % 7 == 3;
        const Color color{1, 0.9f, 0.8f, i % 4 == 1 ? 0.9f : 1};
        if (i % 8 == 2) painter.Fill(place, color);
        else painter.Draw(*textures[i % 2], place, color);
      }
      pictures[leavesOut] = Look(*window);
      filled[leavesOut] = painter.Count().pixels;
    }
    int furthest = 0;  // the driver rounds a little differently in a part than in the whole
    for (size_t i = 0; i < pictures[0].size(); ++i) {
      for (const int shift : {0, 8, 16}) {
        const auto part = [&](int picture) { return static_cast<int>(pictures[picture][i] >> shift & 0xff); };
        furthest = std::max(furthest, std::abs(part(0) - part(1)));
      }
    }
    EXPECT_LE(furthest, 2) << seed;
    // Equal pictures alone would also pass if nothing were left out, so at least 30 percent of the
    // filled pixels must be saved.
    EXPECT_LT(filled[1], filled[0] * 0.7f) << seed;
  }
}

TEST(PainterTest, TurnedShapesAndLettersStayInsideTheirClip) {
  const auto window = Window::Open({.width = kWidth, .height = kHeight, .offscreen = true});
  Painter& painter = window->BeginFrame({0, 0, 0, 1});
  const Rect clip{-100, -100, 100, 100};
  // Pushed before the transform is set, so the clip is in the same plain units that the pixels are
  // checked in below.
  painter.PushClip(clip);
  // Near the clip's upper right corner, mirrored, stretched and turned, so the shape reaches over
  // the edges.
  painter.transform = Transform::Make({90, 90}, {-1, 2}, 33);
  painter.Fill(Rect::Around({}, {80, 80}), {1, 1, 1, 1});
  TextStyle style;
  style.size = 60;
  painter.Draw(LayOutText("Hải Âu Đỏ", style, {}, TextFit::Free, TextAlign::Left, true), {-50, 0});
  painter.transform = {};
  painter.PopClip();
  window->EndFrame();
  const std::vector<uint32_t> seen = Look(*window);
  // Stops here if the picture couldn't be read, before the loop indexes into it.
  ASSERT_EQ(seen.size(), static_cast<size_t>(kWidth * kHeight));
  int inside = 0, outside = 0;
  for (int y = 0; y < kHeight; ++y) {
    for (int x = 0; x < kWidth; ++x) {
      // Tests the middle of each pixel: column 0 is at -319.5, row 0 at 479.5.
      const bool isInside = clip.Contains({x + 0.5f - kWidth / 2.0f, kHeight / 2.0f - y - 0.5f});
      if (seen[y * kWidth + x]) ++(isInside ? inside : outside);
    }
  }
  // Without this, a clip that cut away everything would pass.
  EXPECT_GT(inside, 1000);
  EXPECT_EQ(outside, 0);
}

TEST(WindowTest, TheDesignSpaceGrowsWithTheWindowAndNeverShrinks) {
  // Pixels, then design size. The scale is the smaller of width / 640 and height / 960: 720 by
  // 1600 gives 1.125, and 1600 / 1.125 is 1422.22.
  const std::pair<Vec2, Vec2> cases[] = {{{640, 960}, {640, 960}},
                                         {{768, 1024}, {720, 960}},
                                         {{720, 1600}, {640, 1422.2222f}},
                                         {{1920, 1080}, {1706.6666f, 960}}};
  const auto window = Window::Open({.noDrawing = true});
  for (const auto& [pixels, design] : cases) {
    window->Resize(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    EXPECT_NEAR(window->DesignSize().x, design.x, 0.01f);
    EXPECT_NEAR(window->DesignSize().y, design.y, 0.01f);
  }
}

std::shared_ptr<Texture> FromText(std::string_view bytes) {
  return Texture::FromBytes(std::as_bytes(std::span(bytes)), "test");
}

TEST(TextureTest, DamagedAndHugePicturesArePlaceholders) {
  using namespace std::string_view_literals;
  const auto window = Window::Open({.noDrawing = true});
  // The sv suffix keeps the length, as a plain literal would end at its first zero byte.
  constexpr auto kPng = "\x89PNG\r\n\x1a\n\0\0\0\rIHDR"sv;
  const std::string huge = std::string(kPng) + std::string("\0\0\xff\xff\0\0\xff\xff\x08\x06\0\0\0"sv);
  const std::string cut = std::string(kPng) + std::string("\0\0\0\x10\0\0\0\x10\x08\x06\0\0\0"sv);
  for (const std::string_view bytes : {""sv, "no picture"sv, kPng, std::string_view(huge), std::string_view(cut),
                                       "\xff\xd8\xff\xe0\0\0"sv, "\xff\xd8\xff\xc0\0\x11\x08\xff\xff\xff\xff\x03"sv}) {
    EXPECT_TRUE(FromText(bytes)->isPlaceholder);
  }
  // 4096 by 2048 pixels, and one row more. As long as nothing is drawn, the pixels themselves may be missing.
  const std::string end("\0\0\0\0IEND\xae\x42\x60\x82"sv);
  const std::string largest("\0\0\x10\0\0\0\x08\0\x08\x06\0\0\0\xa6\x92\xf6\xbe"sv);
  const std::string larger("\0\0\x10\0\0\0\x08\x01\x08\x06\0\0\0\x6d\xce\x25\x1b"sv);
  EXPECT_FALSE(FromText(std::string(kPng) + largest + end)->isPlaceholder);
  EXPECT_TRUE(FromText(std::string(kPng) + larger + end)->isPlaceholder);
  EXPECT_TRUE(Texture::Load(testing::TempDir() + "/none.png")->isPlaceholder);
  // 2^32 pixels: a 32-bit product would wrap to 0 and seem to match the empty data.
  EXPECT_TRUE(Texture::FromPixels(1 << 16, 1 << 16, {})->isPlaceholder);
}

}  // namespace
