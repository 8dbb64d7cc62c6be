/*
 * Keeps a fractional place, `at`, apart from the target page, `index`, and lays out all the pages
 * from `at`. Drags write `at` directly, while SetIndex changes `index` at once and lets a tween
 * bring `at` after it. The tween ends in SetPosWithoutAnim, which snaps to the exact page and
 * reports it as being at rest. So OnChangeContentIndex is sent while the pages still move, and
 * OnShowItemOnScreen after they have arrived.
 */
#include "ui/scroll/ScrollViewControl.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/sound/Audio.h"

REGISTER_WIDGET(ScrollViewControl);

namespace {
constexpr float kMove = 0.3f;    // seconds, however far
constexpr float kEnough = 0.1f;  // the part of a page that a drag must cover to turn it
}  // namespace

int ScrollViewControl::LandingPage(int from, float at, int count) {
  const float way = at - static_cast<float>(from);
  // However far the drag went, it turns one page at most: from page 2, a release at 2.05 stays,
  // and one at 2.1 or at 2.9 goes to 3.
  const int page = std::abs(way) < kEnough ? from : from + (way > 0 ? 1 : -1);
  return std::clamp(page, 0, std::max(0, count - 1));
}

int ScrollViewControl::Count() const { return static_cast<int>(GetObject().Children().size()); }

Object& ScrollViewControl::Page(int page) const { return *GetObject().Children()[static_cast<size_t>(page)]; }

void ScrollViewControl::SetIndex(int page) {
  if (page < 0 || page >= Count()) return;
  index = page;
  StopTweens(*this);
  move = Animate(*this, at, static_cast<float>(page), kMove, [this](float place) { Show(place); });
  move.By(Ease::OutSine).InRealTime().Then([this] { SetPosWithoutAnim(index); });
}

void ScrollViewControl::SetPosWithoutAnim(int page) {
  if (page < 0 || page >= Count()) return;
  index = page;
  StopTweens(*this);
  Show(static_cast<float>(page));
  OnShowItemOnScreen(page);
}

void ScrollViewControl::Turn(int way) {
  if (isDragged || move.IsRunning()) return;
  SetIndex(index + way);
  OnChangeContentIndex(index);
}

void ScrollViewControl::OnDragStart(Vec2) {
  isDragged = true;
  draggedFrom = at;
  StopTweens(*this);
}

void ScrollViewControl::OnDrag(Vec2, Vec2 way) {
  Show(std::clamp(at - way.x / size.x, 0.0f, static_cast<float>(Count() - 1)));
}

void ScrollViewControl::OnDragEnd(Vec2) {
  // If the pages were at 1.4 on their way to 2 and the finger brings them to 1.6, this passes 2.2
  // and lands on page 3.
  isDragged = false;
  // A swipe that begins while the pages still move counts from the page that they were going to.
  const int page = LandingPage(index, static_cast<float>(index) + at - draggedFrom, Count());
  if (page != index) Audio::Play("swipe");
  SetIndex(page);
  OnChangeContentIndex(index);
}

void ScrollViewControl::Show(float place) {
  at = place;
  for (int page = 0; page < Count(); ++page) {
    const float away = static_cast<float>(page) - at;
    Page(page).position.x = away * size.x;
    // At 1.25, pages 1 and 2 are alive, at -0.25 and 0.75 of a width; at rest just one is.
    Page(page).SetActive(std::abs(away) < 1);
  }
}
