#include "game/cards/deals/SeededRandom.h"

#include <cstdlib>
#include <limits>

#include "engine/core/Error.h"

namespace CardGame {

static constexpr int kBig = std::numeric_limits<int>::max();

// Numbers of the generator's state: differences that leave the range come back in at the other end.
static int Minus(int a, int b) { return static_cast<int>(static_cast<unsigned>(a) - static_cast<unsigned>(b)); }
static int Lift(int number) { return number < 0 ? number + kBig : number; }

SeededRandom::SeededRandom(int seed) {
  const auto at = [this](int i) -> int& { return m_seedArray[static_cast<std::size_t>(i)]; };
  int last = 161803398 - (seed == std::numeric_limits<int>::min() ? kBig : std::abs(seed));
  int next = 1;
  at(55) = last;
  for (int i = 1; i < 55; ++i) {
    int& place = at(21 * i % 55);
    place = next;
    next = Lift(Minus(last, next));
    last = place;
  }
  for (int round = 0; round < 4; ++round) {
    for (int i = 1; i < 56; ++i) at(i) = Lift(Minus(at(i), at(1 + (i + 30) % 55)));
  }
}

int SeededRandom::InternalSample() {
  if (++m_next == 56) m_next = 1;
  if (++m_nextp == 56) m_nextp = 1;
  int& place = m_seedArray[static_cast<std::size_t>(m_next)];
  const int sample = Minus(place, m_seedArray[static_cast<std::size_t>(m_nextp)]);
  place = sample == kBig ? kBig - 1 : Lift(sample);
  return place;
}

double SeededRandom::Sample() { return InternalSample() * (1.0 / kBig); }

int SeededRandom::Next(int minValue, int maxValue) {
  if (minValue > maxValue)
    throw engine::Error("a random number was asked for between " + std::to_string(minValue) + " and " +
                        std::to_string(maxValue));
  return minValue + static_cast<int>(NextDouble() * (static_cast<double>(maxValue) - minValue));
}

}  // namespace CardGame
