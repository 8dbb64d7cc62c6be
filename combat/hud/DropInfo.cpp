/*
 * Compares the finished text with the one on show, so setting the same count again causes neither
 * sound nor pulse.
 */
#include "combat/hud/DropInfo.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(DropInfo);

void DropInfo::SetValue(int value) {
  const std::string text = fmt::format("x{}", Grouped(value));
  if (text == numLb->GetText()) return;
  numLb->SetText(text);
  Audio::Play("coin");
  Pulse(GetObject(), 1.15f, 0.4f);
}
