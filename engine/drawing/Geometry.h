/*
 * Small value types for points, rectangles, colours and affine transforms, compared exactly. A
 * Transform maps an object's points into its parent; chained with Then up to the window it gives
 * the place in pixels, and Bounds turns a transformed rectangle back into an upright one. Rect and
 * Color hold whatever they are given, so a Rect can be inverted and a colour can lie outside 0 to
 * 1.
 */
#pragma once
// Places, sizes and colours. Design units, origin in the middle of the parent, y upwards, angles in degrees,
// anticlockwise.

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string_view>

struct Vec2 {
  float x = 0, y = 0;

  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  Vec2& operator+=(Vec2 other) { return *this = *this + other; }
  Vec2& operator-=(Vec2 other) { return *this = *this - other; }
  bool operator==(const Vec2&) const = default;
  float Length() const { return std::hypot(x, y); }
};

// k isn't clamped: 0 gives a, 1 gives b, and beyond them the line goes on.
inline Vec2 Mix(Vec2 a, Vec2 b, float k) { return a + (b - a) * k; }
inline float Mix(float a, float b, float k) { return a + (b - a) * k; }

struct Rect {
  float left = 0, bottom = 0, right = 0, top = 0;

  static Rect Around(Vec2 centre, Vec2 size) {
    return {centre.x - size.x / 2, centre.y - size.y / 2, centre.x + size.x / 2, centre.y + size.y / 2};
  }
  float Width() const { return right - left; }
  float Height() const { return top - bottom; }
  Vec2 Size() const { return {Width(), Height()}; }
  Vec2 Centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
  // Points on the edge count as inside, whereas Touches below leaves out rectangles that merely
  // share an edge.
  bool Contains(Vec2 p) const { return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top; }
  bool Touches(const Rect& o) const { return left < o.right && o.left < right && bottom < o.top && o.bottom < top; }
  Rect Grown(float by) const { return {left - by, bottom - by, right + by, top + by}; }
  // Without overlap the result is inverted: 0 to 10 and 20 to 30 give left 20 and right 10.
  Rect And(const Rect& o) const {
    return {std::max(left, o.left), std::max(bottom, o.bottom), std::min(right, o.right), std::min(top, o.top)};
  }
  // Start from a real point, as Bounds does: a default Rect would draw the origin into the result.
  void Include(const Rect& o) {
    *this = {std::min(left, o.left), std::min(bottom, o.bottom), std::max(right, o.right), std::max(top, o.top)};
  }
  bool operator==(const Rect&) const = default;
};

struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  // "rrggbb" or "rrggbbaa", with or without "#"; white for anything else.
  static Color FromHex(std::string_view text);
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend Color operator*(Color p, Color q) { return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a}; }
  bool operator==(const Color&) const = default;
};

inline Color Mix(Color a, Color b, float k) {
  return {Mix(a.r, b.r, k), Mix(a.g, b.g, k), Mix(a.b, b.b, k), Mix(a.a, b.a, k)};
}

// Where an object's own points lie in its parent, or in the window.
struct Transform {
  float xx = 1, xy = 0, yx = 0, yy = 1;  // images of (1, 0) and (0, 1)
  Vec2 origin;

  // Scales first, then turns, then moves.
  static Transform Make(Vec2 position, Vec2 scale, float degrees);
  Vec2 Apply(Vec2 p) const { return {p.x * xx + p.y * yx + origin.x, p.x * xy + p.y * yy + origin.y}; }
  Transform Then(const Transform& outer) const;
  Transform Inverse() const;  // of a flat transform: everything lands on the origin
  Rect Bounds(const Rect& rect) const;
};
