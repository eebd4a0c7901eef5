#include <gtest/gtest.h>

#include <cstring>

#include "engine/storage/Bundle.h"
#include "game/ui/sounds/Sounds.h"

namespace {

std::vector<int> GetSamples(const std::string& file) {
  constexpr std::size_t kHead = 44;
  std::vector<std::int16_t> samples((file.size() - kHead) / 2);
  std::memcpy(samples.data(), file.data() + kHead, samples.size() * 2);
  return {samples.begin(), samples.end()};
}

// One that is missing is silence, and nobody would be told.
TEST(GameSounds, AreThereAndNeitherClickNorStartle) {
  const auto check = [](const auto& names) {
    for (const auto& [sound, name] : names) {
      const auto file = engine::Bundle::Load(engine::AssetKind::Sound, "sounds/" + std::string(name));
      ASSERT_EQ(file.has_value(), name != "None") << name;
      if (!file) continue;
      const std::vector<int> samples = GetSamples(*file);
      EXPECT_LT(std::abs(samples.front()), 100) << name;
      EXPECT_LT(std::abs(samples.back()), 100) << name;
      const auto [lowest, highest] = std::ranges::minmax(samples);
      EXPECT_LT(std::max(-lowest, highest), 20000) << name;
    }
  };
  check(EnumNames(BasicSound{}));
  check(EnumNames(GameSound{}));
  check(EnumNames(EffectSound{}));
}

}  // namespace
