#pragma once
// What the blows of an element (metal, fire, water, earth, plant) look and sound like.

#include "engine/drawing/Geometry.h"

class SlotItem;

struct Nature {
  static const Nature& Of(const SlotItem& fighter);
  Color Tint() const;

  const char* color;  // a name of the theme
  const char* bits;   // the sprite of its sparks
  float weight;       // The pull of gravity on the sparks. Below 0 they rise.
  const char* sounds[2];
};
