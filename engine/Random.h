#pragma once
// A seeded generator (PCG32) with our own mapping of ranges, so that a seed means the same everywhere.

#include <cstdint>

class Random {
 public:
  explicit Random(uint64_t seed = 0x853c49e6748fea9bULL) : state(0) {
    Next();
    state += seed;
    Next();
  }

  uint32_t Next() {
    const uint64_t old = state;
    state = old * 6364136223846793005ULL + 1442695040888963407ULL;
    const auto mixed = static_cast<uint32_t>(((old >> 18) ^ old) >> 27);
    const auto turn = static_cast<uint32_t>(old >> 59);
    return (mixed >> turn) | (mixed << ((32 - turn) & 31));
  }
  // A whole number from `from` to `to`, `to` excluded; `from` when the range is empty.
  int Range(int from, int to) {
    if (to <= from) return from;
    const auto span = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    return static_cast<int>(from + static_cast<int64_t>((Next() * span) >> 32));
  }
  float Range(float from, float to) { return from + (to - from) * (static_cast<float>(Next() >> 8) * 0x1p-24f); }

  static Random& ForShow();  // for what only decorates; never for rules

 private:
  uint64_t state;
};
