#pragma once
// Plays the game as a player would: finds things by the names they have in the layouts, on the top screen first, then
// on the menu, then anywhere; taps, types and reads. For the robot and for tests.
//
// A name may be a path, each step below the one before. A number is a row of a list, from 0, which is scrolled into
// view, or a child of anything else; "=" goes by the text that something shows:
//   wrapper/7      wrapper/7/btnBuy      =Đồng ý      tabs/=Ngọc

#include <optional>
#include <string>
#include <string_view>

class Object;
struct Vec2;

class Hand {
 public:
  // Each returns an empty text, or why it couldn't.
  static std::string Tap(std::string_view name);
  static std::string Type(std::string_view name, std::string_view text);
  static std::string Drag(std::string_view name, float x, float y);  // from its middle, by so many units
  static void Back();
  // A tap by name always reaches its target. A tap by point is ignored like a player's if something has just appeared
  // there (engine/scene/Touch.h).
  static std::string Locate(std::string_view name, Vec2& point);
  static void TapAt(Vec2 point);
  // What the guide asks for now; in a battle, a swipe. For calling again and again.
  static std::string Follow();

  static std::optional<std::string> Read(std::string_view name);  // what a label, button or field shows, without markup
  static Object* Find(std::string_view name);
  static bool IsOnTop(std::string_view sceneName);  // and no transition runs
};
