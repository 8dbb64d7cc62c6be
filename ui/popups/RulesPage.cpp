/*
 * Builds a page of rows from plain text, one row for each line that isn't empty. Show clears the
 * page and hands the lines to AddLine, which chooses a row by how the line begins and passes it to
 * AddText or AddRank. Both finish in Place, which puts the row below the previous one and moves
 * `length` on. The final `length` gives the scroll range and the height of the panel.
 */
#include "ui/popups/RulesPage.h"

#include <charconv>

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/Split.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/rivals/GiftLeagueItem.h"
#include "ui/offers/RewardTiers.h"
#include "ui/popups/Sheet.h"
#include "ui/rivals/Ranking.h"

REGISTER_WIDGET(RulesPage);

namespace {

constexpr float kGap = 8, kBarRoom = 20;

// Takes the number at the beginning of the text away, and returns it; 0 if there is none.
int TakeNumber(std::string_view& text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Text without a number, or with one too large for an int, stays whole and gives 0.
  if (error != std::errc()) return 0;
  text.remove_prefix(static_cast<size_t>(end - text.data()));
  return number;
}

// Changes the text only on a match, so a failed test can be followed by another on the same text.
bool TakeWord(std::string_view& text, std::string_view word) {
  if (!text.starts_with(word)) return false;
  text.remove_prefix(word.size());
  return true;
}

// Reads groups that follow each other directly: "[gift 7 0 60]" gives type 7, itemId 0 and number
// 60. Anything between two groups, or a group without exactly three parts, ends the reading and
// keeps the gifts found so far.
std::vector<GiftItem> GiftsIn(std::string_view text) {
  std::vector<GiftItem> gifts;
  while (TakeWord(text, "[gift ")) {
    const std::vector<std::string_view> parts = Split(text.substr(0, text.find(']')), ' ');
    if (parts.size() != 3) break;
    int numbers[3];
    for (size_t i = 0; i < 3; ++i) {
      std::string_view part = parts[i];
      numbers[i] = TakeNumber(part);
    }
    gifts.push_back({.type = static_cast<GiftItemType>(numbers[0]), .itemId = numbers[1], .number = numbers[2]});
    // Without a closing bracket find gives npos, and npos + 1 wraps to 0, so nothing more is
    // removed.
    text.remove_prefix(std::min(text.size(), text.find(']') + 1));
  }
  return gifts;
}

}  // namespace

void RulesPage::Read(const Element& element) { size = element.Pair("size"); }

void RulesPage::Show(std::string_view text) {
  constexpr float kLowest = 60, kHighest = 700;  // units
  Content().DestroyChildren();
  length = 0;
  points = 0;
  for (const std::string_view line : Split(text, '\n')) {
    if (!line.empty()) AddLine(line);
  }
  SetContentLength(length - kGap);
  // Place leaves a gap after the last row too, which is taken off here: two rows of 40 make a
  // length of 96 and a page of 88.
  FitSheet(*this, std::clamp(length - kGap, kLowest, kHighest));
  Reset();
}

void RulesPage::AddLine(std::string_view line) {
  if (line.starts_with("[b]") && line.ends_with("[/b]")) {
    points = 0;
    // Takes off 3 characters in front and 4 behind: "[b]Leo[/b]" has 10, which leaves the 3 of
    // "Leo".
    return AddText("RulesHeading", line.substr(3, line.size() - 7));
  }
  std::string_view rest = line;
  if (TakeWord(rest, "- ")) return AddText("RulesPoint", rest, ++points);
  // A number of the line's own doesn't move `points`, so the next "- " goes on from the last one
  // counted here.
  if (const int number = TakeNumber(rest); number > 0 && TakeWord(rest, ". "))
    return AddText("RulesPoint", rest, number);
  // TakeNumber may have eaten digits of a line that is no point, so the rank test starts from the
  // whole line again.
  rest = line;
  if (const size_t colon = line.find(": "); TakeWord(rest, Text("ui_hang") + " ") && colon != line.npos)
    return AddRank(line.substr(0, colon), line.substr(colon + 2));
  AddText(length == 0 ? "RulesLead" : "RulesParagraph", line);
}

void RulesPage::AddRank(std::string_view ranks, std::string_view prizes) {
  std::string_view numbers = ranks.substr(ranks.find(' ') + 1);
  // For "4-10" this takes 4, then the dash, then 10. The dash has to go first, or the second
  // number would be read as -10.
  const int best = TakeNumber(numbers), worst = TakeWord(numbers, "-") ? TakeNumber(numbers) : best;
  const std::vector<GiftItem> gifts = GiftsIn(prizes);
  if (gifts.empty()) {
    Object& row = Layout::Create("RulesRank", Content());
    row.GetBelow<Medal>()->Show(best, best == worst && numbers.empty());
    row.Child("ranks")->Get<Label>()->SetText(ranks);
    row.Child("prize")->Get<Label>()->SetText(prizes);
    return Place(row, row.Get<Widget>()->size.y);
  }
  Object& row = Layout::Create("RankGiftsItem", Content());
  row.Get<RankGiftsItem>()->SetData({best, worst, gifts});
  const Vec2 drawn = row.Get<Widget>()->size;
  // The row is scaled to the width beside the scroll bar, and its height shrinks or grows alike:
  // on a page 520 wide, a row of 1000 by 200 gets 0.5 and takes up 100.
  const float scale = (size.x - kBarRoom) / drawn.x;
  row.scale = {scale, scale};
  Place(row, drawn.y * scale);
}

// The row is as much higher than in the layout as its text is higher than one line.
void RulesPage::AddText(const char* layout, std::string_view text, int number) {
  Object& row = Layout::Create(layout, Content());
  auto& label = *row.Child("text")->Get<Label>();
  label.SetText(text);
  const float drawn = std::exchange(label.size.y, 0);  // without a height it takes what it needs
  label.size.y = std::max(drawn, label.PrintedSize().y);
  // In a row of 50 with a label of 30, a text of 70 makes the row 90 high.
  const float height = row.Get<Widget>()->size.y + label.size.y - drawn;
  if (const Object* ground = row.Child("ground")) ground->Get<Widget>()->size.y = height;
  if (number > 0) row.Child("disc")->GetBelow<Label>()->SetText(std::to_string(number));
  Place(row, height);
}

void RulesPage::Place(Object& row, float height) {
  // Rows are placed by their centre, downwards from 0: a first row of 40 stands at -20 and moves
  // `length` to 48, so a second of 60 stands at -78.
  row.position = {(size.x - kBarRoom) / 2, -length - height / 2};
  length += height + kGap;
}
