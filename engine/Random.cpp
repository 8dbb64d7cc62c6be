/*
 * Keeps one generator with a fixed seed, made on first use.
 */
#include "engine/Random.h"

Random& Random::ForShow() {
  static Random random(20261226);
  return random;
}
