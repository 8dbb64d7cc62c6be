/*
 * Puts children in equal cells, line by line, or one below the other at their own heights. Grid
 * compares a mark of its size and children with the one from the last placing and moves them only
 * when they differ. TableView measures and places in every frame, and reports a changed height to
 * the scroll view it fills. Heights grow upwards, so later lines have a smaller y.
 */
#include "engine/widgets/Grid.h"

#include "engine/scene/Object.h"
#include "engine/widgets/ScrollView.h"

namespace {
// At least 1, because the callers divide by it even when there are no children.
int Columns(int perLine, int count) { return perLine > 0 ? perLine : std::max(1, count); }
}  // namespace

void Grid::Reposition() {
  std::vector<Object*> shown;
  for (const auto& child : GetObject().Children()) {
    if (countsHidden || child->IsActive()) shown.push_back(child.get());
  }
  const auto count = static_cast<int>(shown.size());
  const int columns = Columns(perLine, count);
  const Rect place = Place();
  for (int i = 0; i < count; ++i) {
    const int line = i / columns, column = i % columns;
    // A child's position is the middle of its cell: with cells of 90, the second one is at 135,
    // -45.
    Vec2 at{cell.x * (static_cast<float>(column) + 0.5f), -cell.y * (static_cast<float>(line) + 0.5f)};
    if (isCentred) {
      // The last line may be shorter and is centred by itself. Five cells at three per line leave
      // two, which begin 90 left of the centre instead of 135.
      const int inLine = std::min(columns, count - line * columns);
      at.x += place.Centre().x - cell.x * static_cast<float>(inLine) / 2;
      at.y += place.Centre().y + cell.y * static_cast<float>((count + columns - 1) / columns) / 2;
    } else {
      at += {place.left, place.top};
    }
    shown[static_cast<size_t>(i)]->position = at;
  }
  placed = Signature();
}

int Grid::Count() const {
  int count = 0;
  for (const auto& child : GetObject().Children()) count += countsHidden || child->IsActive();
  return count;
}

float Grid::Height() const {
  const int count = Count(), columns = Columns(perLine, count);
  return cell.y * static_cast<float>((count + columns - 1) / columns);
}

float Grid::Width() const { return cell.x * static_cast<float>(perLine > 0 ? std::min(perLine, Count()) : Count()); }

// Covers the size and the order and visibility of the children. After a change to `cell` or
// `perLine`, Reposition has to be called.
size_t Grid::Signature() const {
  size_t mark = static_cast<size_t>(size.x * 31 + size.y);
  for (const auto& child : GetObject().Children()) {
    mark = mark * 1'000'003 + (child->IsActive() ? reinterpret_cast<size_t>(child.get()) : 1);
  }
  // Never 0, the value `placed` starts with, so the first frame places the children.
  return mark | 1;
}

void Grid::OnFrame(float) {
  if (Signature() != placed) Reposition();
}

void TableView::Reposition() {
  const Rect place = Place();
  float y = place.top;
  for (const auto& child : GetObject().Children()) {
    const Widget* widget = child->IsActive() ? child->Get<Widget>() : nullptr;
    if (!widget) continue;
    const Rect own = child->LocalTransform().Bounds(widget->Place());
    // Moves the child by what its top edge is off, wherever its origin lies: with y at 100 and the
    // top at 80 it goes up by 20.
    child->position.y += y - own.top;
    y -= own.Height() + gap;
  }
  // The loop adds a gap after the last child too, which is taken off here: two of 40 with a gap of
  // 8 make 88. Without children this would be negative, hence the 0.
  const float before = std::exchange(height, std::max(0.0f, place.top - y - gap));
  // One that is all the content of a scroll view tells it how far there is to scroll.
  auto* view = GetObject().GetAbove<ScrollView>();
  if (height != before && view && &view->Content() == GetObject().Parent()) view->SetContentLength(height);
}
