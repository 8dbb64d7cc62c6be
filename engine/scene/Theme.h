#pragma once
// The looks that layouts name: colours, text styles, buttons. Read once from theme.xml; a layout holds no colour and
// no font of its own.

#include <string>
#include <string_view>

#include "engine/drawing/Geometry.h"
#include "engine/text/TextStyle.h"

struct ButtonStyle {
  // Sprites of the four states; an empty one is the normal sprite.
  std::string normal, hover, pressed, disabled;
  std::string text;  // a text style
  std::string textDisabled;
  std::string textOn;  // of a toggle that is on
  Vec2 textShift;      // of the label from the middle
  float pressedScale = 0.96f;
  std::string sound = "click";
};

class Theme {
 public:
  static bool Load(const std::string& path);
  // What has no such name reads as white, the style "body", or a plain button, and is logged once.
  static Color GetColor(std::string_view name);  // also "#rrggbb"
  static const TextStyle& GetText(std::string_view name);
  static const ButtonStyle& GetButton(std::string_view name);
  static bool HasText(std::string_view name);
  static bool HasButton(std::string_view name);
  static bool HasColor(std::string_view name);
};
