/*
 * Shows a long list with a small pool of rows: those that leave the view are moved to the indexes
 * that come into it and filled again. Fill and WrapContent both store a filler in `fillRow`,
 * measure the content and refresh. A change of the scroll offset raises `moved`, which runs Place,
 * the step that creates, moves, hides and fills rows. `slots` holds the pool in no order of index,
 * and `isFilled` tells whether a slot's row shows current data.
 */
#include "engine/widgets/RecycleList.h"

#include "engine/Guarded.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Stagger.h"

namespace {

int FloorDivide(int a, int b) { return a >= 0 ? a / b : -((b - 1 - a) / b); }

}  // namespace

void RecycleList::OnCreate() {
  ScrollView::OnCreate();
  moved.Add(
      this, [this] { Place(); }, "rows");
}

void RecycleList::OnResize() {
  constexpr float kSqueeze = 1.03f;  // rows leave a little room at their sides
  if (columnWidth > 0) perLine = std::max(1, static_cast<int>(size.x * kSqueeze / columnWidth));
  if (!fillRow) return ScrollView::OnResize();
  // With 96 a line, going from 2 to 3 cells turns the share of one from 48 to 32, so offset 960
  // becomes 640 and cell 20 is still at the top.
  if (lengthOfOne != LengthOfOne()) SetOffset(Offset() * LengthOfOne() / lengthOfOne);  // what is seen stays in sight
  Measure();  // first, or the old length would bound the place in the new window
  Refresh();
}

void RecycleList::Fill(int newCount, std::function<void(Object&, int)> fill) {
  fillRow = std::move(fill);
  isEndless = false;
  const bool wasEmpty = std::exchange(count, std::max(0, newCount)) == 0;
  Measure();
  Refresh();
  if (wasEmpty) Stagger(Rows());
}

void RecycleList::WrapContent() {
  isEndless = minIndex == maxIndex;
  fillRow = [this](Object& object, int index) {
    if (!onInitializeItem) return;
    const auto at = std::ranges::find_if(slots, [&](const Slot& slot) { return slot.object.Get() == &object; });
    onInitializeItem(object, static_cast<int>(at - slots.begin()), -index);
  };
  count = isEndless ? 0 : maxIndex - minIndex + 1;
  Measure();
  Refresh();
}

void RecycleList::Refresh() {
  // The rows keep their index and stay active, by which Place knows them as shown and fills them
  // again on the spot.
  for (Slot& slot : slots) slot.isFilled = false;
  Place();
  ShowEmpty();
}

float RecycleList::LengthOfOne() const { return itemSize / static_cast<float>(std::max(1, perLine)); }

void RecycleList::Measure() {
  lengthOfOne = LengthOfOne();
  // Rounds up to whole lines: 10 cells at 3 a line need 4.
  SetContentLength(itemSize * static_cast<float>((count + perLine - 1) / std::max(1, perLine)));
}

// A sentence, below a picture where there is room for one.
void RecycleList::ShowEmpty() {
  constexpr Vec2 kPicture{200, 170};
  const bool isEmpty = count == 0 && !isEndless && !emptyText.empty();
  if (isEmpty && !emptyLabel) {
    Object& object = GetObject().NewChild("EmptyText");
    auto& label = object.Add<Label>();
    label.SetStyle(Theme::GetText("empty"));
    label.fit = TextFit::Wrap;
    Object& picture = object.NewChild("EmptyPicture");
    picture.position.y = kPicture.y / 2 + 36;
    picture.Add<Image>().size = kPicture;
    if (Sprites::Find("empty_list")) picture.Get<Image>()->SetSprite("empty_list");
    emptyLabel = &object;
  }
  if (!emptyLabel) return;
  const bool hasRoom = size.y >= 2 * kPicture.y;
  emptyLabel->SetActive(isEmpty);
  emptyLabel->position.y = hasRoom ? -kPicture.y / 3 : 0;
  emptyLabel->Child("EmptyPicture")->SetActive(hasRoom);
  auto* label = emptyLabel->Get<Label>();
  label->size = size * 0.8f;
  label->SetText(Text(emptyText));
}

void RecycleList::PlaceRow(Slot& slot, int index) {
  if (slot.index != index) slot.isFilled = false;
  slot.index = index;
  const int columns = std::max(1, perLine);
  const int line = FloorDivide(index, columns), column = index - line * columns;
  const float along = itemSize * (static_cast<float>(line) + 0.5f);
  const float across = axis == Axis::Vertical ? size.x : size.y;
  const float width = cellWidth > 0 ? cellWidth : across / static_cast<float>(columns);
  const float side = (across - width * static_cast<float>(columns)) / 2 + width * (static_cast<float>(column) + 0.5f);
  slot.object->position = axis == Axis::Vertical ? Vec2{side, -along} : Vec2{along, -side};
}

void RecycleList::Place() {
  // Filling a row runs the caller's code, which may scroll or refresh the list; `isPlacing` keeps
  // that from entering here while `slots` is in use.
  if (isPlacing || !fillRow || itemSize <= 0) return;
  isPlacing = true;
  const float window = axis == Axis::Vertical ? size.y : size.x;
  const int columns = std::max(1, perLine);
  int first = static_cast<int>(std::floor(Offset() / itemSize)) * columns;
  int last = static_cast<int>(std::ceil((Offset() + window) / itemSize)) * columns - 1;
  if (!isEndless) {
    first = std::max(first, 0);
    last = std::min(last, count - 1);
  }

  // Rows that are still in sight stay where they are, even when all are filled anew: a finger may be on one. The others
  // take the indexes that have come into it.
  std::vector<bool> isTaken(static_cast<size_t>(std::max(0, last - first + 1)));
  std::vector<Slot*> free;
  std::vector<size_t> changed;
  for (Slot& slot : slots) {
    // A row that is active but not filled has been marked by Refresh; it still counts as shown.
    const bool isShown = slot.object && (slot.isFilled || slot.object->IsActive());
    const bool isSeen = isShown && slot.index >= first && slot.index <= last;
    if (!isSeen || isTaken[static_cast<size_t>(slot.index - first)]) {
      free.push_back(&slot);
      continue;
    }
    isTaken[static_cast<size_t>(slot.index - first)] = true;
    if (slot.isFilled) continue;
    // Kept as an index, since growing `slots` may move its elements.
    changed.push_back(static_cast<size_t>(&slot - slots.data()));
    PlaceRow(slot, slot.index);
  }
  std::vector<int> missing;
  for (int index = first; index <= last; ++index) {
    if (!isTaken[static_cast<size_t>(index - first)]) missing.push_back(index);
  }
  const size_t reused = std::min(free.size(), missing.size());
  for (size_t i = 0; i < reused; ++i) {
    if (!free[i]->object) free[i]->object = &Layout::Create(row, Content());
    changed.push_back(static_cast<size_t>(free[i] - slots.data()));
    PlaceRow(*free[i], missing[i]);
  }
  for (size_t i = reused; i < free.size(); ++i) {
    free[i]->isFilled = false;
    if (free[i]->object) free[i]->object->SetActive(false);
  }
  // `slots` grows last, because the pointers in `free` may not outlive that.
  for (size_t i = reused; i < missing.size(); ++i) {
    slots.push_back({&Layout::Create(row, Content())});
    PlaceRow(slots.back(), missing[i]);
    changed.push_back(slots.size() - 1);
  }
  for (const size_t i : changed) {
    if (i >= slots.size() || !slots[i].object) continue;
    // Set before the filler runs, so that IndexOf already finds the row from there.
    slots[i].isFilled = true;
    slots[i].object->SetActive(true);
    // A row that fails is reported; otherwise `isPlacing` would stay set, and the list would never move again.
    Guarded(*this, [&] { fillRow(*slots[i].object, slots[i].index); });
  }
  isPlacing = false;
}

void RecycleList::ScrollToIndex(int index, float strength) {
  const float start = itemSize * static_cast<float>(FloorDivide(index, std::max(1, perLine)));
  // Index 7 with 3 a line starts at 2 * `itemSize`; near the end the range holds it back, and the
  // row stands further down.
  const float wanted = isEndless ? start : std::clamp(start, 0.0f, Range());
  if (strength > 0) {
    ScrollTo(wanted, strength);
  } else {
    // A spring left running would pull the list away from the new place in the next frame.
    StopMotion();
    SetOffset(wanted);
  }
}

std::vector<Object*> RecycleList::Rows() const {
  std::vector<const Slot*> shown;
  for (const Slot& slot : slots) {
    if (slot.object && slot.isFilled) shown.push_back(&slot);
  }
  std::ranges::sort(shown, {}, &Slot::index);
  std::vector<Object*> rows;
  for (const Slot* slot : shown) rows.push_back(slot->object);
  return rows;
}

int RecycleList::IndexOf(const Object& object) const {
  for (const Slot& slot : slots) {
    if (slot.object.Get() == &object && slot.isFilled) return slot.index;
  }
  return -1;
}
