#pragma once
// What heroes are worth to a player who parts with them.

#include <algorithm>
#include <iterator>

constexpr int kPlainColor = 1;          // such heroes can be had many times over, and are food for the others
constexpr int kLowestMeltingColor = 2;  // of heroes and treasures
constexpr int kExpCardId = 102;         // among the heroes, but only ever fed to them

constexpr int RiceForHero(int color, int star) {
  constexpr int kByColor[] = {50, 500, 1000, 1000, 2000};
  return color < 1 || color > std::ssize(kByColor) ? 0 : kByColor[color - 1] * std::max(star, 1);
}
