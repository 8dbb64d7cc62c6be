/*
 * Plays a small puppet, built in memory, and compares the signals it sends with a written line of
 * text. Also covers handlers that replace or destroy the puppet while it advances, and data that
 * must be refused or survived.
 */
#include "engine/drawing/Puppet.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

#include "engine/files/Archive.h"
#include "engine/scene/Window.h"

namespace {

// Writes the picture into a buffer of fixed size and cuts that to what was written. The 0 keeps
// the stream open after saving, since its position is the length.
std::string Png(int width, int height) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ABGR8888);
  std::string bytes(10'000, '\0');
  SDL_RWops* out = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
  IMG_SavePNG_RW(surface, out, 0);
  bytes.resize(static_cast<size_t>(SDL_RWtell(out)));
  SDL_RWclose(out);
  SDL_FreeSurface(surface);
  return bytes;
}

// The hips are a joint without a picture. The body's 16 by 8 pixels at scale 2 make 8 by 4 units,
// so its pivot of 4 is the middle of its width.
constexpr std::string_view kPuppet = R"({"parts":[{"name":"hips","parent":"","x":0,"y":10},
    {"name":"body","parent":"hips","x":0,"y":20,"sprite":"body","pivot":[4,0],"order":1}],
  "animations":{"Stand":{"length":1,"tracks":{"body":{"angle":[[0,0],[0.5,10],[1,0]]}}},
    "Attack":{"length":0.5,"tracks":{},"events":[[0,"effect","fx_hit"],[0.3,"Hit",""]]}}})";
constexpr std::string_view kAtlas = R"({"scale":2,"sprites":{"body":{"x":0,"y":0,"w":16,"h":8}}})";

// A test can replace one of the two texts and keep the other; the picture fits the default atlas.
std::shared_ptr<const PuppetModel> Model(std::string_view puppet = kPuppet, std::string_view atlas = kAtlas) {
  const std::pair<std::string, std::string> files[] = {
      {"puppet.json", std::string(puppet)}, {"atlas.json", std::string(atlas)}, {"atlas.png", Png(16, 8)}};
  return PuppetModel::FromBytes(Archive::Pack(files), "test");
}

class PuppetTest : public testing::Test {
 protected:
  void Listen() {
    puppet->started.Add(nullptr, [this](const std::string& name) { seen += "start " + name + "; "; });
    puppet->completed.Add(nullptr, [this](const std::string& name) { seen += "end " + name + "; "; });
    puppet->event.Add(nullptr,
                      [this](const std::string& name, const std::string& text) { seen += name + " " + text + "; "; });
  }

  // Declared before the puppet, so it opens before the texture is made and closes after the puppet
  // is gone.
  std::unique_ptr<Window> window = Window::Open({.noDrawing = true});
  std::unique_ptr<Puppet> puppet = std::make_unique<Puppet>(Model());
  std::string seen;
};

TEST_F(PuppetTest, TellsWhatHappensInOrderAndOnce) {
  Listen();
  EXPECT_TRUE(puppet->Has("Attack"));
  EXPECT_EQ(puppet->Duration("Attack"), 0.5f);
  EXPECT_FALSE(puppet->Play("Fly", true));
  puppet->Play("Attack", false);
  // One second in all, twice the animation's length: the end must still be told only once.
  for (int i = 0; i < 20; ++i) puppet->Advance(0.05f);
  EXPECT_EQ(seen, "start Attack; effect fx_hit; Hit ; end Attack; ");
  EXPECT_TRUE(puppet->IsOver());

  seen.clear();
  puppet->Play("Attack", true);
  // One whole pass and 0.4 s of the next, enough for its events at 0 and 0.3 but not for a second
  // end.
  puppet->Advance(0.9f);  // a slow frame loses nothing
  EXPECT_EQ(seen, "start Attack; effect fx_hit; Hit ; end Attack; effect fx_hit; Hit ; ");
}

TEST_F(PuppetTest, HandlersMayPlayOnOrEndThePuppet) {
  Listen();
  puppet->completed.Add(nullptr, [this](const std::string&) { puppet->Play("Stand", true); });
  puppet->Play("Attack", false);
  // The handler starts "Stand" at 0.5 s; the other 9.5 s are dropped with the animation that
  // ended.
  puppet->Advance(10);
  EXPECT_EQ(puppet->Current(), "Stand");

  // The event at 0 destroys the puppet in the middle of Advance, which must then touch none of its
  // fields.
  puppet->event.Add(nullptr, [this](const std::string&, const std::string&) { puppet.reset(); });
  puppet->Play("Attack", true);
  puppet->Advance(10);
  EXPECT_EQ(puppet, nullptr);
}

TEST_F(PuppetTest, DamagedOnesAreRefused) {
  EXPECT_EQ(PuppetModel::FromBytes("no archive", "test"), nullptr);
  EXPECT_EQ(Model("{\"parts\":[{\"name\":\"a\",\"parent\":\"b\"}]}"), nullptr);
  EXPECT_EQ(Model("[]"), nullptr);
  // Wrong values inside an animation don't refuse the model. The length of -1 becomes 0, so this
  // also checks that a loop of no length returns from Advance.
  const auto odd = Model(R"({"parts":[{"name":"a","parent":"","sprite":"none"}],
      "animations":{"Stand":{"length":-1,"tracks":{"a":{"x":[[1],["b",2],3]},"c":{}},"events":[7]}}})");
  ASSERT_NE(odd, nullptr);
  Puppet still(odd);
  still.Play("Stand", true);
  still.Advance(1);
  still.Draw(window->BeginFrame({}));
}

}  // namespace
