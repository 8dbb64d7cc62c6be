/*
 * Places the cards around the scroll offset and decides where the row comes to rest. Whenever
 * `moved` fires, Arrange lays the cards out anew. Drags, wheel notches and resizes end in
 * ScrollToCard, which keeps the goal in `wanted` and turns it into an offset. OnResize settles
 * isEndless, on which the clamping and the wrapping depend.
 */
#include "entry/home/Carousel.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

REGISTER_WIDGET(Carousel);

void Carousel::Read(const Element& element) {
  axis = Axis::Horizontal;
  size = element.Pair("size");
  cardWidth = element.Number("cardWidth", cardWidth);
  Content();  // makes the object that the layout then puts the cards into
}

void Carousel::OnCreate() {
  ScrollView::OnCreate();
  moved.Add(this, [this] { Arrange(); });
}

bool Carousel::HasRoomForAll() const { return static_cast<float>(Count()) * cardWidth <= size.x; }

// At least 1, so that an empty row still gives std::clamp bounds in the right order.
int Carousel::Count() const { return std::max(1, static_cast<int>(Content().Children().size())); }

int Carousel::Nearest(float offset) const {
  const int card = static_cast<int>(std::lround(offset / cardWidth));
  return isEndless ? card : std::clamp(card, 0, Count() - 1);
}

// The cards follow each other round and round, as long as there are enough to fill the window.
void Carousel::Arrange() {
  const float round = cardWidth * static_cast<float>(Count());
  float place = HasRoomForAll() ? (cardWidth - round) / 2 : 0;
  for (const auto& card : Content().Children()) {
    // Shifts the card by whole rounds to the copy nearest the offset. With 6 cards of 170 a round
    // is 1020, so at offset 900 the first card moves to 1020.
    const float rounds = isEndless ? std::round((Offset() - place) / round) : 0;
    card->position = {size.x / 2 + place + rounds * round, -size.y / 2};
    place += cardWidth;
  }
}

void Carousel::ScrollToCard(int index, bool atOnce) {
  wanted = isEndless ? index : std::clamp(index, 0, Count() - 1);
  const float offset = HasRoomForAll() ? 0 : static_cast<float>(wanted) * cardWidth;
  if (!atOnce) return ScrollTo(offset, 12);
  StopMotion();
  SetOffset(offset);
}

void Carousel::OnResize() {
  isEndless = static_cast<float>(Count()) * cardWidth >= size.x + 0.65f * cardWidth;
  SetContentLength(size.x + (HasRoomForAll() ? 0 : static_cast<float>(Count() - 1) * cardWidth));
  ScrollToCard(wanted, true);
  Arrange();
}

void Carousel::OnDragEnd(Vec2 speed) {
  ScrollView::OnDragEnd(speed);
  // The speed adds at most 1500 * 0.18 = 270 units to the goal.
  ScrollToCard(Nearest(Offset() - std::clamp(speed.x, -1500.0f, 1500.0f) * 0.18f), false);
}

bool Carousel::OnWheel(float way) {
  if (const int notches = WholeNotches(way); notches != 0) ScrollToCard(wanted - notches, false);
  return true;
}
