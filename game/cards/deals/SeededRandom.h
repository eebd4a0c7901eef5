#pragma once
#include <array>

namespace CardGame {

// The generator by which a number names a deal: the same seed has given the same numbers in every version, and must go
// on doing so.
class SeededRandom {
 public:
  explicit SeededRandom(int seed);

  int InternalSample();  // 0 to 2147483646
  double Sample();       // from 0 up to, but not including, 1
  double NextDouble() { return Sample(); }
  // From minValue up to, but not including, maxValue. Throws engine::Error for an upside-down range.
  int Next(int minValue, int maxValue);

 private:
  std::array<int, 56> m_seedArray{};  // the first is never used
  int m_next = 0;
  int m_nextp = 21;
};

}  // namespace CardGame
