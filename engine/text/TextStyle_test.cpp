/*
 * Checks layout by its measurements: widths, line counts, and whether a text was shortened. The
 * window is opened without drawing, so no test looks at glyphs. Most expectations compare two
 * layouts with each other instead of naming numbers, so they don't depend on the exact advances of
 * the font.
 */
#include "engine/text/TextStyle.h"

#include <gtest/gtest.h>

#include "engine/scene/Window.h"

namespace {

class TextTest : public testing::Test {
 protected:
  TextBlock LayOut(std::string_view text, Vec2 place, TextFit fit, bool markup = true) {
    return LayOutText(text, style, place, fit, TextAlign::Left, markup);
  }
  // An empty place sets no limit, so this is the natural width at the style's full size.
  float Width(std::string_view text, bool markup = true) { return LayOut(text, {}, TextFit::Free, markup).size.x; }

  std::unique_ptr<Window> window = Window::Open({.noDrawing = true});
  TextStyle style;
};

TEST_F(TextTest, MarksTakeNoPlaceUnlessTheyAreShownAsTyped) {
  const float plain = Width("Thuyền trưởng");
  EXPECT_GT(plain, 0);
  EXPECT_EQ(Width("[ff0000]Thuyền[-] [s]trưởng"), plain);
  EXPECT_EQ(Width("[-][/b]Thuyền [FF000080]trưởng"), plain);
  // No hexadecimal digits, so the brackets show and take up room.
  EXPECT_GT(Width("[zz0000]Thuyền trưởng"), plain);
  EXPECT_GT(Width("[ff0000]Thuyền trưởng", false), plain);
  EXPECT_EQ(StripMarkup("[b]A[/b] [1] [00ff00]B[-] [c"), "A [1] B [c");
}

TEST_F(TextTest, ComposedAndDecomposedLettersAreTheSame) {
  EXPECT_EQ(Width("Thuyền trưởng Ệ"), Width("Thuye\u0302\u0300n tru\u031bo\u031b\u0309ng E\u0323\u0302"));
}

TEST_F(TextTest, LongTextFitsItsPlace) {
  const std::string text = "Con tàu cũ ra khơi vào lúc bình minh";
  const float natural = Width(text);

  // Nine tenths of the width need about size 18, which is above the smallest size, so nothing is
  // cut.
  const TextBlock smaller = LayOut(text, {natural * 0.9f, 30}, TextFit::Shrink);
  EXPECT_LE(smaller.size.x, natural * 0.9f + 0.1f);
  EXPECT_FALSE(smaller.isShortened);

  // Three tenths would need size 6. Shrink stops at 14 and has to shorten like Cut.
  for (const TextFit fit : {TextFit::Shrink, TextFit::Cut}) {
    const TextBlock shortened = LayOut(text, {natural * 0.3f, 30}, fit);
    EXPECT_LE(shortened.size.x, natural * 0.3f + 0.1f);
    EXPECT_TRUE(shortened.isShortened);
    EXPECT_EQ(shortened.lines, 1);
  }

  const TextBlock column = LayOut(text, {natural * 0.3f, 0}, TextFit::Wrap);
  EXPECT_GE(column.lines, 4);
  EXPECT_LE(column.size.x, natural * 0.3f + 0.1f);
  EXPECT_FALSE(column.isShortened);
  // A height of 30 holds one line even at size 14: (30 / 14 - 1) / 1.2 + 1.01 is 1.96, rounded
  // down.
  EXPECT_TRUE(LayOut(text, {natural * 0.3f, 30}, TextFit::Wrap).isShortened);
  EXPECT_EQ(LayOut("một\nhai\n\nba", {}, TextFit::Free).lines, 4);
}

TEST_F(TextTest, ACentredTextLeavesNoWordAlone) {
  const std::string first = "Hãy nghỉ một lát hoặc dùng thêm lương", text = first + " thực";
  // Just wide enough for all but the last word, which would stand alone without balancing.
  const Vec2 place{Width(first) + 1, 0};
  const TextBlock even = LayOutText(text, style, place, TextFit::Wrap, TextAlign::Centre, true);
  EXPECT_EQ(even.lines, 2);
  EXPECT_LT(even.size.x, Width(text) * 0.65f);
  EXPECT_GT(LayOut(text, place, TextFit::Wrap).size.x, Width(text) * 0.8f);  // a column keeps its width
  // A word that is longer than half of the text stays whole.
  EXPECT_EQ(LayOutText("Một Thuyềntrưởngbiểncả", style, {Width("Thuyềntrưởngbiểncả") + 1, 0}, TextFit::Wrap,
                       TextAlign::Centre, true)
                .size.x,
            Width("Thuyềntrưởngbiểncả"));
}

TEST_F(TextTest, AnythingCanBeTyped) {
  EXPECT_EQ(LayOut("", {100, 20}, TextFit::Shrink).letters, 0);
  EXPECT_GT(Width("漢😀"), 0);
  EXPECT_GT(Width("\xff\xfe\xc3"), 0);
  EXPECT_EQ(Width("a\u200b\u0007\u0301"), Width("á"));
  std::string endless;
  for (int i = 0; i < 100'000; ++i) endless += "gió[b]"[i % 6];
  for (const TextFit fit : {TextFit::Shrink, TextFit::Wrap, TextFit::Cut, TextFit::Free}) {
    EXPECT_GT(LayOut(endless, {200, 60}, fit).letters, 0);
    // Narrower than any letter: breaking and shortening still have to come to an end.
    EXPECT_GT(LayOut(endless, {0.5f, 0.5f}, fit).letters, 0);
  }
}

}  // namespace
