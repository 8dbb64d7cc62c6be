/*
 * Lays out stats as rows of name and value, with an arrow, the new value and the difference where
 * something changes. Show stores the stats and builds the rows through OnResize, so a new size
 * builds them afresh as well. RowPlace serves both AddRow and Draw, which keeps texts and bands
 * together. CountUp animates the labels AddRow has made, and so belongs after Show.
 */
#include "ui/growth/StatList.h"

#include "core/DisplayTables.h"
#include "core/NumberText.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

REGISTER_WIDGET(StatList);

namespace {

constexpr float kRoomForGain = 440;  // narrower rows leave the difference out

// Compares the texts as shown, so a difference too small to be seen counts as no change.
bool Changes(const StatChange& stat) { return stat.after && NumberText(*stat.after) != NumberText(stat.before); }

}  // namespace

StatChange StatLine(std::string_view key, double before, std::optional<double> after) {
  return {GetNamePromoteType(key), before, after, std::string(GetAttributeUnitByName(key))};
}

void StatList::Read(const Element& element) {
  // At least 1, because RowPlace divides by it.
  perLine = std::max(1, static_cast<int>(element.Number("perLine", 1)));
  rowHeight = element.Number("rowHeight", rowHeight);
  isDark = element.Flag("dark");
}

void StatList::Show(std::vector<StatChange> newStats) {
  stats = std::move(newStats);
  OnResize();
}

void StatList::OnResize() {
  GetObject().DestroyChildren();
  // Row i must stay child i of this object, as CountUp finds the rows by the index of their stat.
  for (size_t i = 0; i < stats.size(); ++i) AddRow(stats[i], RowPlace(i));
}

Rect StatList::RowPlace(size_t index) const {
  // The number of lines is rounded up: 5 stats at 2 per line take 3 lines, and index 3 falls on
  // the second line, second column. If 3 lines have a height of 90, rows of 40 shrink to 30. An
  // empty list would give 0 lines, but the callers loop over the stats and never ask then.
  const auto across = static_cast<size_t>(perLine), line = index / across, lines = (stats.size() + across - 1) / across;
  const Vec2 cell{size.x / static_cast<float>(across), std::min(rowHeight, size.y / static_cast<float>(lines))};
  const Vec2 at{Place().left + cell.x * (static_cast<float>(index % across) + 0.5f),
                Place().top - cell.y * (static_cast<float>(line) + 0.5f)};
  return Rect::Around(at, cell - Vec2{perLine > 1 ? 6.0f : 0, 3});
}

void StatList::AddRow(const StatChange& stat, const Rect& place) {
  Object& row = GetObject().NewChild(stat.name);
  row.position = place.Centre();
  const float width = place.Width() - 20;
  // `from` and `to` are parts of the row's width.
  const auto add = [&](const char* name, std::string_view text, float from, float to, TextAlign align,
                       std::string_view color) {
    Object& object = row.NewChild(name);
    // Positions count from the row's centre. In a width of 400, the part from 0 to 0.42 is 168
    // wide and centred at -116.
    object.position.x = ((from + to) / 2 - 0.5f) * width;
    auto& label = object.Add<Label>();
    TextStyle style = Theme::GetText(isDark ? "body" : "green");
    style.color = Theme::GetColor(color);
    label.SetStyle(style);
    label.size = {(to - from) * width, place.Height()};
    label.align = align;
    label.SetText(text);
  };
  const std::string before = NumberText(stat.before) + stat.unit;
  const char* plain = isDark ? "white" : "brown";
  // Looks at the whole list, not at this row: once one stat changes, all rows use the narrower
  // columns, so that their values stay in line.
  const bool isAlone = std::ranges::none_of(stats, Changes);
  const float end = width >= kRoomForGain ? 0.82f : 1, arrow = end * 0.71f;
  add("name", stat.name, 0, isAlone ? 0.62f : end * 0.42f, TextAlign::Left, isDark ? "pale_gold" : "brown_soft");
  if (isAlone) return add("before", before, 0.62f, 1, TextAlign::Right, plain);
  // 14 units as a part of the width: the arrow takes 10 to each side of its middle, which leaves a
  // gap of 4.
  add("before", before, end * 0.42f, arrow - 14 / width, TextAlign::Right, plain);
  // Rows that end here have no "after" child, by which CountUp knows to pass over them.
  if (!Changes(stat)) return;

  const double gain = *stat.after - stat.before;
  const char* color = gain > 0 ? (isDark ? "green_light" : "green") : (isDark ? "red_light" : "red");
  Object& mark = row.NewChild("arrow");
  mark.position.x = (arrow - 0.5f) * width;
  mark.Add<Image>().SetSprite("arrow_right");
  mark.Get<Image>()->size = {20, 20};
  add("after", NumberText(*stat.after) + stat.unit, arrow + 14 / width, end, TextAlign::Left, color);
  if (end < 1) add("gain", (gain > 0 ? "+" : "") + NumberText(gain) + stat.unit, end, 1, TextAlign::Right, color);
}

void StatList::CountUp() {
  for (size_t i = 0; i < stats.size(); ++i) {
    Object* after = GetObject().Children()[i]->Child("after");
    if (!after) continue;
    const auto show = [stat = stats[i], label = after->Get<Label>()](float part) {
      const double value = std::lerp(stat.before, *stat.after, part);
      // Stats without a unit count in whole numbers, and the last step shows the exact value: from
      // 10 to 15.5, halfway reads 13 and the end 15.5.
      label->SetText(NumberText(part < 1 && stat.unit.empty() ? std::round(value) : value) + stat.unit);
    };
    // Sets the old value at once, since later rows wait for their turn (the fifth for 0.24
    // seconds) and would show the new one until then.
    show(0);
    Animate(*after, 0, 1, 0.4f, show).Wait(0.06f * static_cast<float>(i)).Then([after] { Pulse(*after, 1.15f, 0.2f); });
  }
}

void StatList::Draw(Painter& painter) {
  const Color band = isDark ? Color{0, 0, 0, 0.3f} : Theme::GetColor("wood").WithAlpha(0.11f);
  for (size_t i = 0; i < stats.size(); ++i) painter.Draw(Sprites::Get("shape_round"), RowPlace(i), band);
}
