#include "entry/home/HMenuBtn.h"

#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

namespace {

constexpr float kWorldUnit = 480;  // design units
constexpr float kFloat = 2.5f, kFloatSpeed = 2;

[[maybe_unused]] const bool isRegistered =
    (RegisterElement("Carousel",
                     [](const Element& element, Object& object) {
                       auto& carousel = object.Add<Carousel>();
                       carousel.axis = ScrollView::Axis::Horizontal;
                       carousel.size = element.Pair("size");
                       carousel.cardWidth = element.Number("cardWidth", carousel.cardWidth);
                       carousel.Content();
                     }),
     RegisterElement("HMenuBtn", [](const Element&, Object& object) { object.Add<HMenuBtn>(); }), true);

}  // namespace

void HMenuBtn::OnFrame(float) {
  Object& container = *GetObject().Children().front();
  // What lies in the middle floats a little.
  const float nearness = std::max(0.0f, 1 - std::abs(lastX) / 0.1f);
  container.position.y = nearness * kFloat * std::sin(static_cast<float>(std::fmod(Clock::Real(), 3600)) * kFloatSpeed);

  // Cards that all have room stand side by side as equals.
  const auto* carousel = GetObject().GetAbove<Carousel>();
  const float x = carousel && carousel->HasRoomForAll() ? 0.1f : GetObject().WorldPoint().x / kWorldUnit;
  if (x == lastX) return;
  lastX = x;
  float scale = (0.8f - std::abs(x)) / 0.8f;
  if (scale <= 0.65f) scale = 0.65f - 0.1f * (0.65f - scale) / 0.65f;
  container.scale = {scale, scale};
}

void Carousel::OnCreate() {
  ScrollView::OnCreate();
  moved.Add(this, [this] { Arrange(); });
}

bool Carousel::HasRoomForAll() const { return static_cast<float>(Count()) * cardWidth <= size.x; }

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
  ScrollToCard(Nearest(Offset() - std::clamp(speed.x, -1500.0f, 1500.0f) * 0.18f), false);
}

bool Carousel::OnWheel(float way) {
  ScrollToCard(wanted - (way > 0 ? 1 : -1), false);
  return true;
}
