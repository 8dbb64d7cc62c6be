/*
 * Shows the lines of a channel with a small pool of rows. Show keeps the unchanged beginning of
 * its lines and measures the rest with a hidden row; the heights add up to the edges in tops. A
 * move of the list runs OnMoved, which measures older lines near the top or has Place put rows
 * where lines are in sight.
 */
#include "features/chat/ChatList.h"

#include <numeric>

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "features/chat/ItemChat.h"

REGISTER_WIDGET(ChatList);

namespace {
constexpr float kNearNewest = 40;       // units from the end, within which the list follows new lines
constexpr size_t kMeasuredAtOnce = 50;  // lines; higher together than any window
}  // namespace

void ChatList::Read(const Element& element) {
  rowLayout = element.Text("row");
  size = element.Pair("size");
}

void ChatList::OnCreate() {
  ScrollView::OnCreate();
  moved.Add(this, [this] { OnMoved(); });
}

void ChatList::OnResize() {
  // The flag is read before anything changes, as OnMoved rewrites it when the list moves. A new
  // height alone needs no measuring, for rows are measured by width.
  const bool follows = followsNewest;
  if (size.x != measuredWidth) {
    follows ? MeasureNewest() : Measure(firstMeasured, lines.size());
    SetContentLength(tops.back());
  }
  follows ? ShowNewest() : ScrollView::OnResize();
}

void ChatList::Show(const std::vector<ChatModel>& newLines) {
  const bool follows = followsNewest;
  // Counts the equal lines at the start. One line added to 120 gives 120, so only that line is
  // measured; if the first line differs, it is 0 and the whole list is replaced.
  const auto same = static_cast<size_t>(std::ranges::mismatch(lines, newLines).in1 - lines.begin());
  if (same == lines.size() && same == newLines.size()) return;
  lines.resize(same);
  lines.insert(lines.end(), newLines.begin() + static_cast<ptrdiff_t>(same), newLines.end());
  same > firstMeasured ? Measure(same, lines.size()) : MeasureNewest();
  SetContentLength(tops.back());
  follows ? ShowNewest() : unseenBelow(!followsNewest);
}

void ChatList::ShowNewest() {
  StopMotion();
  SetOffset(Range());
}

ItemChat& ChatList::NewItem() {
  auto& item = *Layout::Create(rowLayout, Content(), false).Get<ItemChat>();
  item.onClickItem = [this](const ChatModel& line, Object& bubble) {
    if (onClickItem) onClickItem(line, bubble);
  };
  return item;
}

void ChatList::MeasureNewest() {
  // With 120 lines, the first 70 stay without a height and the last 50 are measured.
  firstMeasured = lines.size() - std::min(lines.size(), kMeasuredAtOnce);
  heights.assign(firstMeasured, 0);
  Measure(firstMeasured, lines.size());
}

void ChatList::MeasureAbove() {
  const size_t end = std::exchange(firstMeasured, firstMeasured - std::min(firstMeasured, kMeasuredAtOnce));
  const float lengthBefore = tops.back();
  Measure(firstMeasured, end);
  LengthenAbove(tops.back() - lengthBefore);
}

void ChatList::Measure(size_t from, size_t end) {
  if (!ruler) ruler = &NewItem();
  measuredWidth = size.x;
  heights.resize(lines.size());
  for (size_t i = from; i < end; ++i) heights[i] = ruler->SetData(lines[i], size.x);
  tops.resize(lines.size() + 1);
  // Heights of 30, 50 and 20 give the edges 0, 30, 80 and 100.
  std::partial_sum(heights.begin(), heights.end(), tops.begin() + 1);
  // These rows may show old data or stand at old places, so Place must fill them again.
  for (Row& row : rows) {
    if (row.index >= from) row.index.reset();
  }
}

void ChatList::OnMoved() {
  if (firstMeasured > 0 && Offset() < size.y) return MeasureAbove();  // which moves the list
  followsNewest = Offset() >= Range() - kNearNewest;
  if (followsNewest) unseenBelow(false);
  Place();
}

void ChatList::Place() {
  const auto linesAbove = [&](float y) {
    // Counts the lines whose lower edge is at or above y: with the edges 0, 30 and 80, y = 30
    // gives 1.
    return static_cast<size_t>(std::upper_bound(tops.begin() + 1, tops.end(), y) - (tops.begin() + 1));
  };
  const size_t first = std::max(linesAbove(Offset()), firstMeasured),
               end = std::min(linesAbove(Offset() + size.y) + 1, lines.size());
  // Rows out of sight are freed first, so that the loop below reuses them before it creates more.
  for (Row& row : rows) {
    if (row.index < first || row.index >= end) row.index.reset();
  }
  for (size_t index = first; index < end; ++index) {
    if (std::ranges::find(rows, std::optional(index), &Row::index) != rows.end()) continue;
    const auto free = std::ranges::find(rows, std::optional<size_t>(), &Row::index);
    Row& row = free != rows.end() ? *free : rows.emplace_back(Row{&NewItem()});
    row.index = index;
    row.item->SetData(lines[index], size.x);
    row.item->GetObject().position = {size.x / 2, -tops[index]};
  }
  // Counted from the newest, for whoever looks for a line by name.
  for (const Row& row : rows) {
    row.item->GetObject().SetActive(row.index.has_value());
    if (row.index) row.item->GetObject().name = fmt::format("item_{}", lines.size() - *row.index);
  }
}
