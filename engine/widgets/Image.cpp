/*
 * Shows sprites by name, runs of sprites as an animation, and textures fitted into a widget's
 * place. Image remembers the sprite found for its name and strews grain over large ones that have
 * a matching sprite. FrameAnimation draws nothing itself: it changes the sprite of an Image as
 * time passes. Picture shares ownership of its texture, and draws it as a rectangle or, with
 * rounded corners, as a fan of triangles.
 */
#include "engine/widgets/Image.h"

#include <numbers>

#include "engine/Random.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"

namespace {

// Scatters patches of grain over a panel. To cover all of it would cost as much as drawing the panel again.
void Strew(Painter& painter, const Sprite& grain, const Rect& room) {
  constexpr float kApart = 104;
  // The same seed in each call keeps the patches in place from one frame to the next.
  Random random(7);
  // Only places where a whole patch fits are visited, so a room smaller than the grain gets none.
  for (float y = room.top; y - grain.size.y > room.bottom; y -= kApart) {
    for (float x = room.left; x + grain.size.x < room.right; x += kApart) {
      // The shift is at most half a step and stops at the edge: a patch 64 wide in a room that
      // ends at 300 starts at 236 at the latest.
      const float left = std::min(x + random.Range(0.0f, kApart / 2), room.right - grain.size.x);
      const float bottom = std::max(y - grain.size.y - random.Range(0.0f, kApart / 2), room.bottom);
      painter.Draw(grain, {left, bottom, left + grain.size.x, bottom + grain.size.y});
    }
  }
}

}  // namespace

void Image::SetSprite(std::string_view name, bool naturalSize) {
  // An animation sets its sprite in every frame, and the same name again costs no new search.
  if (name != spriteName || !sprite) {
    spriteName = name;
    sprite = name.empty() ? nullptr : &Sprites::Get(name);
  }
  if (naturalSize) SetNaturalSize();
}

void Image::SetNaturalSize() {
  if (sprite) size = sprite->size;
}

void Image::Draw(Painter& painter) {
  if (!sprite) return;
  painter.Draw(*sprite, Place(), color, fill.x, fill.y);
  if (size.x < 240 || size.y < 76 || !painter.IsVisible(Place())) return;
  if (const Sprite* grain = Sprites::Find(spriteName + "_grain"))
    Strew(painter, *grain, sprite->Inside(Place()).Grown(-4));
}

void FrameAnimation::Play(std::string_view prefix, float framesPerSecond, bool loop) {
  names = Sprites::Names(prefix);
  rate = framesPerSecond;
  isLooping = loop;
  time = 0;
  // Without sprites no frames are asked for, and OnFrame can divide by the number of names.
  EveryFrame(!names.empty());
  if (auto* image = Get<Image>(); image && !names.empty()) image->SetSprite(names.front());
}

void FrameAnimation::Stop() { EveryFrame(false); }

void FrameAnimation::OnFrame(float seconds) {
  time += seconds;
  auto frame = static_cast<size_t>(time * rate);
  const bool isOver = !isLooping && frame >= names.size();
  // With three names at 8 per second, 0.4 seconds give frame 3: a loop is back at 0, and a single
  // run stays on 2 and ends.
  frame = isOver ? names.size() - 1 : frame % names.size();
  if (auto* image = Get<Image>()) image->SetSprite(names[frame]);
  if (!isOver) return;
  // Before `ended`, so that a listener can call Play again without being stopped right after.
  Stop();
  ended();
}

void Picture::SetTexture(std::shared_ptr<Texture> newTexture, bool naturalSize) {
  texture = std::move(newTexture);
  if (naturalSize && texture) size = texture->NaturalSize();
}

void Picture::Show(const std::string& path, bool naturalSize) { SetTexture(Texture::Load(path), naturalSize); }

void Picture::Draw(Painter& painter) {
  // An empty place would also mean dividing by zero further down.
  if (!texture || size.x <= 0 || size.y <= 0) return;
  Rect place = Place();
  Rect part = uv;
  const Vec2 natural = texture->NaturalSize();
  if (fit != Fit::Stretch && natural.x > 0 && natural.y > 0) {
    const Vec2 ratio{size.x / natural.x, size.y / natural.y};
    // A texture of 200 by 100 in a place of 100 by 100 has the ratios 0.5 and 1. Inside takes the
    // smaller and shrinks the place to 100 by 50. Cover keeps the place and shows the texture from
    // 0.25 to 0.75 across, in place of `uv`.
    if (fit == Fit::Inside) {
      place = Rect::Around(place.Centre(), natural * std::min(ratio.x, ratio.y));
    } else {
      const float k = std::max(ratio.x, ratio.y);
      const Vec2 cut{(1 - ratio.x / k) / 2, (1 - ratio.y / k) / 2};
      part = {cut.x, 1 - cut.y, 1 - cut.x, cut.y};
    }
  }
  // No more than half the shorter side, or the corners would overlap: 50 asked of 100 by 60
  // becomes 30.
  const float round = std::min({corner, place.Width() / 2, place.Height() / 2});
  if (round <= 0) {
    painter.Draw(*texture, place, color, part);
    return;
  }

  // A fan around the middle, with six steps in each corner.
  constexpr int kSteps = 6;
  Vertex vertices[4 * (kSteps + 1) + 1];
  int indices[3 * 4 * (kSteps + 1)];
  // Takes the texture point from where p lies in the place, so the fan shows the same picture as
  // the rectangle would.
  const auto vertex = [&](Vec2 p) {
    return Vertex{p, color, Mix(part.left, part.right, (p.x - place.left) / place.Width()),
                  Mix(part.bottom, part.top, (p.y - place.bottom) / place.Height())};
  };
  vertices[0] = vertex(place.Centre());
  int count = 1;
  // In the order of the angles, a quarter turn each from the upper right. Another order would make
  // the rim cross itself.
  const Vec2 corners[] = {{place.right - round, place.top - round},
                          {place.left + round, place.top - round},
                          {place.left + round, place.bottom + round},
                          {place.right - round, place.bottom + round}};
  for (int c = 0; c < 4; ++c) {
    for (int i = 0; i <= kSteps; ++i) {
      const float angle = (static_cast<float>(c) + static_cast<float>(i) / kSteps) * std::numbers::pi_v<float> / 2;
      vertices[count++] = vertex(corners[c] + Vec2{std::cos(angle), std::sin(angle)} * round);
    }
  }
  const int rim = count - 1;
  for (int i = 0; i < rim; ++i) {
    indices[3 * i] = 0;
    indices[3 * i + 1] = 1 + i;
    // The remainder closes the fan: the last of the 28 triangles joins point 28 to point 1.
    indices[3 * i + 2] = 1 + (i + 1) % rim;
  }
  painter.Triangles(texture.get(), {vertices, static_cast<size_t>(count)}, {indices, static_cast<size_t>(3 * rim)});
}
