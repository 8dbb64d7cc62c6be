#pragma once
// Keeps a stereo mix below a ceiling without cutting its waves: it hears each sample a moment before it is played,
// lowers the volume in time, and raises it again slowly. What is quiet enough passes unchanged.

#include <array>
#include <cstddef>
#include <span>

class Limiter {
 public:
  static constexpr float kCeiling = 0.75f;  // 2.5 dB below full scale: waves rise higher between samples
  static constexpr size_t kBlock = 128;     // samples, left and right by turns; the sound comes two blocks late

  void Process(std::span<float> samples);

 private:
  void BeginBlock();

  std::array<float, 2 * kBlock> waiting{};
  size_t next = 0;
  float peak = 0, earlierPeak = 0;  // of the two blocks that wait
  float gain = 1, goal = 1, step = 0;
};
