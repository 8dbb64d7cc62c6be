#pragma once
// The one rounding of the game: to the nearest, halves to the even neighbour.

#include <cmath>

inline float RoundHalfEven(float value) { return std::nearbyint(value); }
inline double RoundHalfEven(double value) { return std::nearbyint(value); }
