/*
 * Plays one banner for both outcomes; they differ only in ribbon and text.
 */
#include "ui/effects/AlertEffect.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(AlertEffect);

void AlertEffect::Show(bool isSuccess) {
  banner->SetSprite(isSuccess ? "ribbon_green" : "ribbon_red");
  alertLb->SetText(Text(isSuccess ? "ui_try_done" : "ui_try_failed"));
  Object& shown = banner->GetObject();
  // Stops a zoom or fade under way, which would work against the new start values.
  StopTweens(shown);
  shown.SetActive(true);
  shown.alpha = 0;
  shown.scale = {4, 4};
  FadeTo(shown, 1, 0.2f);
  ScaleTo(shown, 1, 0.25f).Wait(0.05f);
  // Drops the timer of an earlier call, so that the banner gets its full two seconds.
  Cancel("fade");
  const auto fade = [&shown] {
    ScaleTo(shown, 0.5f, 0.2f);
    FadeTo(shown, 0, 0.2f).Then([&shown] { shown.SetActive(false); });
  };
  After(2, fade, "fade");
}

void AlertEffect::OnDisable() { banner->GetObject().SetActive(false); }
