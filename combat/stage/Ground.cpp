/*
 * Paints the picture of a battle's place, scaled to cover the window, with living details as child
 * objects above it. Show replaces both together, and OnFrame darkens them together while isDimmed
 * is set.
 */
#include "combat/stage/Ground.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/World.h"

REGISTER_WIDGET(Ground);

namespace {
constexpr Vec2 kPictureSize{1280, 1440};
constexpr float kMargin = 20;  // that a shake may bring into sight
constexpr Color kDusk{0.34f, 0.36f, 0.52f, 1};
}  // namespace

void Ground::Show(std::shared_ptr<Texture> texture, std::string_view name) {
  picture = std::move(texture);
  GetObject().DestroyChildren();
  // The template is optional: a place without one is only a picture.
  if (const std::string life = fmt::format("Ground_{}", name); Layout::Has(life)) Layout::Create(life, GetObject());
}

void Ground::OnFrame(float seconds) {
  // The picture is centred on the object, so a shift up or down is needed twice: 100 units add 240
  // to the height, margin included.
  const Vec2 needed = World::Size() + Vec2{kMargin, kMargin + std::abs(GetObject().position.y)} * 2;
  const float scale = std::max({1.0f, needed.x / kPictureSize.x, needed.y / kPictureSize.y});
  GetObject().scale = {scale, scale};
  shade = Mix(shade, isDimmed ? 1.0f : 0, std::min(1.0f, seconds * 7));
  // In full shade the details keep a quarter of their alpha.
  for (const auto& life : GetObject().Children()) life->alpha = 1 - 0.75f * shade;
}

void Ground::Draw(Painter& painter) {
  const Rect place = Rect::Around({}, kPictureSize);
  if (picture) painter.Draw(*picture, place, color * Mix(Color(), kDusk, shade));
  else painter.Fill(place, Theme::GetColor("card_blue"), Theme::GetColor("wood"));
}
