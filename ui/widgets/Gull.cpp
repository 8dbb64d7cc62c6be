/*
 * Sets the bird hovering with tweens that start together, and shows the letter only with the post
 * flag.
 */
#include "ui/widgets/Gull.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"

REGISTER_LAYOUT(Gull);

void Gull::Read(const Element& element) { letter->SetActive(element.Flag("post")); }

void Gull::OnStart() {
  constexpr float kFlap = 0.45f;  // seconds
  MoveBy(*bird, {0, 9}, kFlap).By(Ease::InOutSine).BackAndForth();
  RotateTo(*nearWing, 48, kFlap).By(Ease::InOutSine).BackAndForth();
  RotateTo(*farWing, 20, kFlap).By(Ease::InOutSine).BackAndForth();
  // Twice the time of a wing beat, so the letter swings more slowly than the wings.
  RotateTo(*letter, 8, 2 * kFlap).By(Ease::InOutSine).BackAndForth();
}
