#pragma once
// Small helpers that screens share.

#include <string>
#include <string_view>

class Button;

class DHelper {
 public:
  // "3/5" with the 3 in `color` while it is too small, all of it in `defaultColor` otherwise. Colours are marks of
  // texts.
  static std::string FormatCountString(int count, int max, std::string_view color = "[FF8000]",
                                       std::string_view defaultColor = "[FFFFFF]");
};

// "20", and "250tr" or "2,1 tỷ" for what would be too long below an icon.
std::string CountText(int count);

// "57/100", and all of it in red when no room is left. For dark ground.
std::string RoomText(int held, int room);

class DExtensionMethods {
 public:
  // Dims the labels and pictures on a button along with it, and brings them back.
  static void SetEnable(Button& button, bool enable);
  static constexpr float mask = 0.7f;
};
