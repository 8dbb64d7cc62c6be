/*
 * Keeps a label with the version on the front layer and fits it anew whenever the window's size
 * changes.
 */
#include "dev/tools/FPSDisplay.h"

#include "core/ScreenManager.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"

void FPSDisplay::OnCreate() {
  GetObject().layer = ScreenManager::kFrontLayer;
  label = &GetObject().Add<Label>();
  label->align = TextAlign::Right;
  label->SetText(fmt::format("Beta version {}", Application::kVersion));
  EveryFrame();
}

// Strip and letters are a fiftieth of the window's height, in whole pixels.
void FPSDisplay::OnFrame(float) {
  const Vec2 window = World::Size();
  const float pixels = Application::GetWindow().pixels.y;
  // With 1080 pixels for a height of 720, 21.6 is cut to 21 pixels, which are 14 units.
  const Vec2 strip = {window.x, std::floor(pixels / 50) * window.y / pixels};
  if (label->size == strip) return;
  label->size = strip;
  label->SetStyle({.size = strip.y, .color = Theme::GetColor("badge"), .lineHeight = 1});
  // Positions count from the window's middle, so this puts the strip's upper edge at the top.
  GetObject().position = {0, (window.y - strip.y) / 2};
}
