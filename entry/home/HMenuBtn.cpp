#include "entry/home/HMenuBtn.h"

#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "entry/home/Carousel.h"

namespace {

constexpr float kWorldUnit = 480;  // design units
constexpr float kFloat = 2.5f, kFloatSpeed = 2;

}  // namespace

REGISTER_WIDGET(HMenuBtn);

void HMenuBtn::OnFrame(float) {
  Object& container = *GetObject().Children().front();
  // The card in the middle floats a little.
  const float nearness = std::max(0.0f, 1 - std::abs(lastX) / 0.1f);
  container.position.y = nearness * kFloat * std::sin(static_cast<float>(std::fmod(Clock::Real(), 3600)) * kFloatSpeed);

  // Where the window has room for all cards, they have one size.
  const auto* carousel = GetObject().GetAbove<Carousel>();
  const float x = carousel && carousel->HasRoomForAll() ? 0.1f : GetObject().WorldPoint().x / kWorldUnit;
  if (x == lastX) return;
  lastX = x;
  float scale = (0.8f - std::abs(x)) / 0.8f;
  if (scale <= 0.65f) scale = 0.65f - 0.1f * (0.65f - scale) / 0.65f;
  container.scale = {scale, scale};
}
