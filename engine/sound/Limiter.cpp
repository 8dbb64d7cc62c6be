#include "engine/sound/Limiter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
constexpr float kRecovery = 0.008f;  // of the way back to full volume, in each block: about a fifth of a second
}

// The volume glides through the block that is played now, to one that suits both this block and the next.
void Limiter::BeginBlock() {
  gain = goal;
  goal = std::min(gain + (1 - gain) * kRecovery, kCeiling / std::max({kCeiling, earlierPeak, peak}));
  step = (goal - gain) / kBlock;
  earlierPeak = std::exchange(peak, 0.0f);
}

void Limiter::Process(std::span<float> samples) {
  for (float& sample : samples) {
    if (next % kBlock == 0) BeginBlock();
    peak = std::max(peak, std::abs(sample));
    gain += step;
    sample = std::exchange(waiting[next], sample) * gain;
    next = (next + 1) % waiting.size();
  }
}
