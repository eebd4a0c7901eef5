#include "engine/core/Random.h"

#include <bit>

namespace engine {

// PCG-XSH-RR with a fixed stream.
std::uint32_t Random::Next() {
  const std::uint64_t old = s_state;
  s_state = old * 6364136223846793005u + 1442695040888963407u;
  const auto mixed = static_cast<std::uint32_t>(((old >> 18) ^ old) >> 27);
  return std::rotr(mixed, static_cast<int>(old >> 59));
}

void Random::Seed(std::uint64_t seed) {
  s_state = seed + 1442695040888963407u;
  Next();
}

int Random::Range(int low, int high) {
  if (high <= low) return low;
  const auto span = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low);
  return static_cast<int>(low + static_cast<std::int64_t>((Next() * span) >> 32));
}

float Random::Range(float low, float high) {
  if (high <= low) return low;
  const double unit = Next() / 4294967295.0;
  return static_cast<float>(low + (static_cast<double>(high) - low) * unit);
}

}  // namespace engine
