#pragma once
// The one rounding of the game: to the nearest, halves to the even neighbour. Also conversions, sums and products of
// numbers from outside, which stop at the limits of int and never overflow.

#include <cmath>
#include <concepts>
#include <limits>

inline float RoundHalfEven(float value) { return std::nearbyint(value); }
inline double RoundHalfEven(double value) { return std::nearbyint(value); }

// Drops the fraction.
inline int ToInt(std::floating_point auto value) {
  if (value >= 2147483648.0) return std::numeric_limits<int>::max();
  if (value <= -2147483648.0) return std::numeric_limits<int>::min();
  return value == value ? static_cast<int>(value) : 0;
}

inline int AddClamped(int a, int b) {
  int sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return a < 0 ? std::numeric_limits<int>::min() : std::numeric_limits<int>::max();
}

inline int TimesClamped(int a, int b) {
  int product;
  if (!__builtin_mul_overflow(a, b, &product)) return product;
  return (a < 0) != (b < 0) ? std::numeric_limits<int>::min() : std::numeric_limits<int>::max();
}
