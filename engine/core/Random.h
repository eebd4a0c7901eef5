#pragma once
#include <cstdint>

namespace engine {

// The program's random numbers, for everything but the deals, which have a generator of their own.
class Random {
 public:
  // A whole number from low up to, but not including, high. An empty range gives low.
  static int Range(int low, int high);
  // A real number from low up to and including high.
  static float Range(float low, float high);
  static float Unit() { return Range(0.0f, 1.0f); }

  static void Seed(std::uint64_t seed);
  static std::uint64_t GetState() { return s_state; }
  static void SetState(std::uint64_t state) { s_state = state; }

 private:
  static std::uint32_t Next();
  static inline std::uint64_t s_state = 0x853c49e6748fea9bu;
};

}  // namespace engine
