#pragma once
// Turns a rate into outcomes, ten at a time: each block of ten holds the same number of hits at random places, so luck
// never runs far from the rate. For each event call MakeBlockIfNeed, ValueByCounter, Tick. The very first event of a
// sequence is always a miss.

#include <cstdint>

class Random;

class BlockCounter {
 public:
  static constexpr int kLength = 10;

  void SetRate(float value);  // From 0 to 1. A different rate starts the sequence again.
  float Rate() const { return rate; }
  int Counter() const { return counter; }
  bool IsBlockStart() const { return counter % kLength == 0; }

  void MakeBlockIfNeed(Random& random) {
    if (IsBlockStart()) MakeBlock(random);
  }
  bool ValueByCounter() const;
  void Tick() { ++counter; }

 private:
  void MakeBlock(Random& random);

  float rate = 0;
  int counter = 0;
  uint16_t items = 0;  // one bit for each event of the block
};
