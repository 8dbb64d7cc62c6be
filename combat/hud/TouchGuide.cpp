/*
 * Shows the swiping hand three seconds after the guide is switched on, and hides it at once when
 * it is switched off.
 */
#include "combat/hud/TouchGuide.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"

REGISTER_LAYOUT(TouchGuide);

void TouchGuide::SetActiveGuide(bool value) {
  // The stage calls this on every frame; without this check the wait would start over each time
  // and never end.
  if (std::exchange(isOn, value) == value) return;
  CancelAll();
  StopTweens(*touchObj);
  GetObject().SetActive(false);
  if (isOn) After(3, [this] { ShowGuide(); });
}

void TouchGuide::ShowGuide() {
  GetObject().SetActive(true);
  GetObject().alpha = 0;
  FadeTo(GetObject(), 1, 0.3f);
  Animate(*touchObj, 0, 1, 1.5f,
          [this](float part) {
            touchObj->position.x = Mix(190.0f, -190.0f, Eased(Ease::InOutCubic, part));
            // The hand fades at both ends of its way: at a part of 0.1 alpha is 0.6, and from 1/6
            // to 5/6 it is 1.
            touchObj->alpha = std::min(1.0f, 6 * std::min(part, 1 - part));
          })
      .By(Ease::Linear)
      .Repeat();
}
