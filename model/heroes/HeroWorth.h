#pragma once
// What heroes are worth to a player who parts with them.

#include <algorithm>
#include <iterator>

// Heroes of this quality can be owned many times over, and are fed to the others.
constexpr int kPlainColor = 1;
// The furnace takes heroes and treasures from this quality on.
constexpr int kLowestMeltingColor = 2;
// The experience card has a row in the table of heroes, but can only be fed to them.
constexpr int kExpCardId = 102;

constexpr int RiceForHero(int color, int star) {
  constexpr int kByColor[] = {50, 500, 1000, 1000, 2000};
  return color < 1 || color > std::ssize(kByColor) ? 0 : kByColor[color - 1] * std::max(star, 1);
}
