/*
 * Draws the hits of a block without putting any back, so their number is exact and only their
 * places are left to chance. A new rate sets the counter to 0, where the next MakeBlockIfNeed
 * draws afresh.
 */
#include "combat/rules/BlockCounter.h"

#include "engine/Numbers.h"
#include "engine/Random.h"

void BlockCounter::SetRate(float value) {
  if (rate == value) return;
  rate = value;
  counter = 0;
}

bool BlockCounter::ValueByCounter() const {
  if (counter == 0) return false;
  // The block drawn at counter 10 is read at place 9 first, then at places 0 to 8 for counters 11
  // to 19, so all ten are used once.
  const int place = counter % kLength == 0 ? kLength - 1 : counter % kLength - 1;
  return items >> place & 1;
}

void BlockCounter::MakeBlock(Random& random) {
  constexpr uint16_t all = (1 << kLength) - 1;
  const int hits = rate >= 1 ? kLength : rate > 0 ? static_cast<int>(RoundHalfEven(rate * kLength)) : 0;
  items = hits >= kLength ? all : 0;
  if (hits >= kLength) return;

  std::array<uint8_t, kLength> pool;
  for (int i = 0; i < kLength; ++i) pool[i] = static_cast<uint8_t>(i);
  for (int left = kLength; left > kLength - hits; --left) {
    const int drawn = random.Range(0, left);
    items |= static_cast<uint16_t>(1 << pool[drawn]);
    // Closes the gap over the drawn place, so that a later draw can't find it again.
    std::copy(pool.begin() + drawn + 1, pool.begin() + left, pool.begin() + drawn);
  }
}
