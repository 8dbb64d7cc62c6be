#include "entry/home/HMenuBtn.h"

#include "engine/Layout.h"
#include "engine/LayoutBuilder.h"
#include "engine/Object.h"

namespace {

constexpr float kWorldUnit = 480;  // design units

[[maybe_unused]] const bool isRegistered = (RegisterElement("Carousel", [](const Element& element, Object& object) {
  auto& carousel = object.Add<Carousel>();
  carousel.axis = ScrollView::Axis::Horizontal;
  carousel.size = element.Pair("size");
  carousel.cardWidth = element.Number("cardWidth", carousel.cardWidth);
  carousel.Content();
}), RegisterElement("HMenuBtn", [](const Element&, Object& object) { object.Add<HMenuBtn>(); }), true);

}  // namespace

void HMenuBtn::OnFrame(float) {
  const float x = GetObject().WorldPoint().x / kWorldUnit;
  if (x == lastX) return;
  lastX = x;
  float scale = (0.8f - std::abs(x)) / 0.8f;
  if (scale <= 0.65f) scale = 0.65f - 0.1f * (0.65f - scale) / 0.65f;
  for (const auto& child : GetObject().Children()) child->scale = {scale, scale};
}

float Carousel::OffsetOf(int index) const { return std::clamp(static_cast<float>(index) * cardWidth, 0.0f, Range()); }

void Carousel::ScrollToCard(int index, bool atOnce) {
  if (!atOnce) return ScrollTo(OffsetOf(index), 12);
  StopMotion();
  SetOffset(OffsetOf(index));
}

void Carousel::OnDragEnd(Vec2 speed) {
  ScrollView::OnDragEnd(speed);
  StopMotion();
  const float reach = Offset() - std::clamp(speed.x, -1500.0f, 1500.0f) * 0.18f;
  ScrollToCard(static_cast<int>(std::lround(reach / cardWidth)), false);
}
