#include "combat/stage/Ground.h"

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/World.h"

REGISTER_WIDGET(Ground);
REGISTER_WIDGET(Drift);

namespace {
constexpr Vec2 kPictureSize{1280, 1440};
constexpr float kMargin = 20;  // that a shake may bring into sight
constexpr Color kDusk{0.34f, 0.36f, 0.52f, 1};
}  // namespace

void Ground::Show(std::shared_ptr<Texture> texture, std::string_view name) {
  picture = std::move(texture);
  GetObject().DestroyChildren();
  if (const std::string life = fmt::format("Ground_{}", name); Layout::Has(life)) Layout::Create(life, GetObject());
}

void Ground::OnFrame(float seconds) {
  const Vec2 needed = World::Size() + Vec2{kMargin, kMargin + std::abs(GetObject().position.y)} * 2;
  const float scale = std::max({1.0f, needed.x / kPictureSize.x, needed.y / kPictureSize.y});
  GetObject().scale = {scale, scale};
  shade = Mix(shade, isDimmed ? 1.0f : 0, std::min(1.0f, seconds * 7));
  for (const auto& life : GetObject().Children()) life->alpha = 1 - 0.75f * shade;
}

void Ground::Draw(Painter& painter) {
  const Rect place = Rect::Around({}, kPictureSize);
  if (picture && picture->IsReady()) painter.Draw(*picture, place, color * Mix(Color(), kDusk, shade));
  else painter.Fill(place, Theme::GetColor("card_blue"), Theme::GetColor("wood"));
}

void Drift::Read(const Element& element) {
  sprite = &Sprites::Get(element.Text("sprite"));
  color = Theme::GetColor(element.Text("color", "white"));
  way = element.Pair("way");
  grain = element.Pair("grain", {10, 20});
  sway = element.Pair("sway");
  tilt = element.Number("tilt");
  spin = element.Number("spin");
  twinkle = element.Number("twinkle");
  flap = element.Number("flap");
  isGlowing = element.Flag("glow");
  Random& random = Random::ForShow();
  const float count = element.Number("count", 1);
  for (float i = 0; i < count; ++i) {
    const Vec2 start{(i + random.Range(0.0f, 1.0f)) / count, random.Range(0.0f, 1.0f)};
    things.push_back({start, random.Range(0.0f, 1.0f), random.Range(0.0f, 6.28f)});
  }
  std::ranges::sort(things, {}, &Thing::near);
}

void Drift::Draw(Painter& painter) {
  const auto time = static_cast<float>(std::fmod(Clock::Real(), 3600));
  const auto around = [](float share) { return share - std::floor(share) - 0.5f; };
  const Transform outer = painter.transform;
  painter.isGlowing = isGlowing;
  for (const Thing& thing : things) {
    const float own = time * (0.6f + 0.8f * thing.near), width = Mix(grain.x, grain.y, thing.near);
    const auto beat = [&](float rate) {
      return rate > 0 ? 0.5f + 0.5f * std::sin(own * rate * 6.28f + thing.phase) : 1;
    };
    const Vec2 share{around(thing.start.x + way.x * own / size.x), around(thing.start.y + way.y * own / size.y)};
    const Vec2 place = share * size + sway * Vec2{std::sin(own + thing.phase), std::cos(own * 1.3f + thing.phase)};
    const float angle = tilt + spin * (own + thing.phase);
    painter.transform = Transform::Make(place, {1, 0.3f + 0.7f * beat(flap)}, angle).Then(outer);
    const float atEdge = way.y != 0 ? std::min(1.0f, (0.5f - std::abs(share.y)) * 12) : 1;
    painter.Draw(*sprite, Rect::Around({}, sprite->size * (width / sprite->size.x)),
                 color.WithAlpha(beat(twinkle) * atEdge));
  }
  painter.isGlowing = false;
  painter.transform = outer;
}
