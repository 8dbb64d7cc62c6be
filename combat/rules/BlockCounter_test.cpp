/*
 * Checks that full blocks hold the number of hits the rate asks for, and that only a different
 * rate restarts the counter.
 */
#include "combat/rules/BlockCounter.h"

#include <gtest/gtest.h>

#include "engine/Random.h"

namespace {

int HitsInBlock(BlockCounter& counter, Random& random) {
  int hits = 0;
  for (int i = 0; i < BlockCounter::kLength; ++i) {
    counter.MakeBlockIfNeed(random);
    hits += counter.ValueByCounter();
    counter.Tick();
  }
  return hits;
}

TEST(BlockCounter, EveryBlockHoldsItsShareOfHits) {
  // Halves go to the even neighbour: 0.25 makes 2.5 and gives 2, 0.35 makes 3.5 and gives 4. A
  // rate above 1 fills the block like 1.
  const std::pair<float, int> table[] = {{0, 0},     {0.05f, 0},  {0.15f, 2}, {0.25f, 2}, {0.3f, 3},
                                         {0.35f, 4}, {0.45f, 4},  {0.55f, 6}, {0.65f, 6}, {0.75f, 8},
                                         {0.85f, 8}, {0.95f, 10}, {1, 10},    {7, 10}};
  Random random(3);
  for (const auto& [rate, hits] : table) {
    BlockCounter counter;
    counter.SetRate(rate);
    EXPECT_FALSE(counter.ValueByCounter()) << "the first event";
    // The first block isn't compared, because its first event is a miss whatever was drawn: at
    // rate 1 it has only 9 hits.
    HitsInBlock(counter, random);
    for (int block = 1; block < 20; ++block) EXPECT_EQ(HitsInBlock(counter, random), hits) << rate;
  }
}

TEST(BlockCounter, AnotherRateBeginsAnew) {
  Random random(3);
  BlockCounter counter;
  counter.SetRate(0.3f);
  HitsInBlock(counter, random);
  counter.SetRate(0.3f);
  EXPECT_EQ(counter.Counter(), 10);
  counter.SetRate(0.31f);
  EXPECT_EQ(counter.Counter(), 0);
}

}  // namespace
