/*
 * Draws a label offscreen, saves the window to a file and compares the bytes, to hold letters
 * enlarged by their object's scale against letters laid out large.
 */
#include "engine/widgets/Label.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

namespace {

std::string PictureOf(const std::string& text, float letters, float scale) {
  Object& object = World::Root().NewChild();
  object.scale = {scale, scale};
  auto& label = object.Add<Label>();
  label.size = Vec2{400, 80} * (1 / scale);
  TextStyle style;
  style.size = letters;
  label.SetStyle(style);
  label.SetText(text);
  Window& window = Application::GetWindow();
  // The first frame only notes the new scale; a later one, with the scale at rest, lays the
  // letters out for it.
  for (int frame = 0; frame < 3; ++frame) {
    World::Draw(window.BeginFrame({0, 0, 0, 1}));
    window.EndFrame();
  }
  const std::string path = fmt::format("{}label{}.png", testing::TempDir(), getpid());
  EXPECT_TRUE(window.SavePicture(path));
  object.Destroy();
  World::Frame();
  const std::string picture = Files::Read(path).value_or("");
  Files::Delete(path);
  return picture;
}

TEST(LabelTest, SmallLettersThatAreEnlargedAreAsSharpAsLargeOnes) {
  Application::Open({.width = 640, .height = 960, .offscreen = true});
  const std::string large = PictureOf("Hải Âu Đỏ", 45, 1);
  EXPECT_TRUE(PictureOf("Hải Âu Đỏ", 30, 1.5f) == large);
  // Shows that the pictures hold the text at all; two blank ones would also be equal.
  EXPECT_FALSE(PictureOf("", 45, 1) == large);
  Application::Close();
}

}  // namespace
