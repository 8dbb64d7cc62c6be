#pragma once
// What fuzz targets share. A target is Name_fuzz.cpp with LLVMFuzzerTestOneInput; tests/fuzz runs them all.

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/Log.h"

// A sound file with some bytes changed: gets further into a parser than bytes from nowhere.
inline std::string Damage(std::string sound, std::string_view changes) {
  for (size_t i = 0; i + 2 < changes.size() && !sound.empty(); i += 3) {
    const size_t at = (static_cast<uint8_t>(changes[i]) << 8 | static_cast<uint8_t>(changes[i + 1])) % sound.size();
    sound[at] = changes[i + 2];
  }
  return sound;
}

// Says which promise was broken; the fuzzer keeps the input.
inline void Require(bool holds, const char* promise) {
  if (holds) return;
  LogError("broken: {}", promise);
  __builtin_trap();
}

#define FUZZ_TARGET(input)                                               \
  static void RunTarget(std::string_view input);                         \
  extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size) { \
    RunTarget({data, size});                                             \
    return 0;                                                            \
  }                                                                      \
  static void RunTarget(std::string_view input)
