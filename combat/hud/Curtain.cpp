/*
 * Slides a striped cloth in from the right, holds it over the stage with a caption, and slides it
 * out to the left. The object is active only from Close until the end of Open's movement.
 */
#include "combat/hud/Curtain.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(Curtain);

namespace {

constexpr float kCloth = 110;

// Half the window plus half the cloth is the least distance that hides it. At a width of 960 that
// is 480 + 605 = 1085, and this gives 1180.
float OutOfSight() { return World::Size().x + 2 * kCloth; }

}  // namespace

void Curtain::Close(std::string_view caption, float seconds) {
  captionLb->SetText(caption);
  GetObject().SetActive(true);
  GetObject().position.x = OutOfSight();
  Audio::Play("swipe");
  MoveXTo(GetObject(), 0, seconds);
}

void Curtain::Open(float seconds) {
  MoveXTo(GetObject(), -OutOfSight(), seconds).By(Ease::InQuad).Then([this] { GetObject().SetActive(false); });
}

void Curtain::Draw(Painter& painter) {
  const Vec2 window = World::Size();
  // At a width of 960, 4.36 + 1.5 is cut to 5, so 11 strips cover 1210.
  const int cloths = static_cast<int>(window.x / 2 / kCloth + 1.5f);  // to each side
  for (int i = -cloths; i <= cloths; ++i) {
    // An odd negative i gives -1, which is true as well, so the stripes alternate on both sides.
    painter.Draw(Sprites::Get(i % 2 ? "stage_cloth_light" : "stage_cloth_red"),
                 Rect::Around({static_cast<float>(i) * kCloth, 0}, {kCloth + 1, window.y}));
  }
  const Color ink = Theme::GetColor("ink");
  painter.Fill(Rect::Around({}, {static_cast<float>(2 * cloths + 1) * kCloth, window.y}), ink.WithAlpha(0),
               ink.WithAlpha(0.5f));
}
