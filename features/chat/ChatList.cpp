#include "features/chat/ChatList.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "features/chat/ItemChat.h"

REGISTER_WIDGET(ChatList);

namespace {
constexpr float kNearNewest = 40;  // units from the end, within which the list follows new lines
}

void ChatList::Read(const Element& element) {
  rowLayout = element.Text("row");
  size = element.Pair("size");
}

void ChatList::OnCreate() {
  ScrollView::OnCreate();
  moved.Add(this, [this] { OnMoved(); });
}

void ChatList::OnResize() {
  const bool follows = followsNewest;
  if (size.x != measuredWidth) Measure(0);
  follows ? ShowNewest() : ScrollView::OnResize();
}

void ChatList::Show(const std::vector<ChatModel>& newLines) {
  const bool follows = followsNewest;
  const auto same = static_cast<size_t>(std::ranges::mismatch(lines, newLines).in1 - lines.begin());
  if (same == lines.size() && same == newLines.size()) return;
  lines.resize(same);
  lines.insert(lines.end(), newLines.begin() + static_cast<ptrdiff_t>(same), newLines.end());
  Measure(same);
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

void ChatList::Measure(size_t from) {
  if (!ruler) ruler = &NewItem();
  measuredWidth = size.x;
  tops.resize(from + 1);
  for (size_t i = from; i < lines.size(); ++i) tops.push_back(tops.back() + ruler->SetData(lines[i], size.x));
  for (Row& row : rows) {
    if (row.index >= from) row.index.reset();
  }
  SetContentLength(tops.back());
}

void ChatList::OnMoved() {
  followsNewest = Offset() >= Range() - kNearNewest;
  if (followsNewest) unseenBelow(false);
  Place();
}

void ChatList::Place() {
  const auto linesAbove = [&](float y) {
    return static_cast<size_t>(std::upper_bound(tops.begin() + 1, tops.end(), y) - (tops.begin() + 1));
  };
  const size_t first = linesAbove(Offset()), end = std::min(linesAbove(Offset() + size.y) + 1, lines.size());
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
