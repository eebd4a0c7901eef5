#include "game/framework/containers/Sort.h"

#include <gtest/gtest.h>

#include <numeric>
#include <random>

namespace {

struct Entry {
  int key;
  int place;
};

std::vector<Entry> RandomEntries(std::mt19937& random, int count, int keys) {
  std::vector<Entry> entries;
  for (int i = 0; i < count; ++i) entries.push_back({static_cast<int>(random() % static_cast<unsigned>(keys)), i});
  return entries;
}

bool Less(const Entry& a, const Entry& b) { return a.key < b.key; }

TEST(Sort, OrdersListsOfAnyLengthAndLosesNothing) {
  std::mt19937 random(1);
  for (int count = 0; count < 400; ++count) {
    auto entries = RandomEntries(random, count, count % 3 ? 20 : 100000);
    Sort(entries, Less);
    EXPECT_TRUE(std::is_sorted(entries.begin(), entries.end(), Less)) << count;
    std::vector<int> places;
    for (const auto& entry : entries) places.push_back(entry.place);
    std::sort(places.begin(), places.end());
    std::vector<int> all(static_cast<std::size_t>(count));
    std::iota(all.begin(), all.end(), 0);
    EXPECT_EQ(places, all);
  }
}

// Three are compared as (first, second), (first, third), (second, third); four to sixteen are inserted one by one.
TEST(Sort, KeepsTheOrderOfEqualEntriesInShortLists) {
  std::mt19937 random(2);
  for (int count = 4; count <= 16; ++count) {
    auto entries = RandomEntries(random, count, 3);
    auto stable = entries;
    Sort(entries, Less);
    std::stable_sort(stable.begin(), stable.end(), Less);
    for (std::size_t i = 0; i < entries.size(); ++i) EXPECT_EQ(entries[i].place, stable[i].place);
  }
  std::vector<Entry> three{{2, 0}, {2, 1}, {1, 2}};
  Sort(three, Less);
  EXPECT_EQ(three[1].place, 1);
  EXPECT_EQ(three[2].place, 0);
}

// Where partitions stay uneven it ends in a heap sort.
TEST(Sort, IsRightWithoutPartitionsToo) {
  std::mt19937 random(3);
  for (int count = 17; count < 200; ++count) {
    auto entries = RandomEntries(random, count, 50);
    IntroSort<Entry, bool (*)(const Entry&, const Entry&)>(entries.data(), Less).Run(0, count - 1, 0);
    EXPECT_TRUE(std::is_sorted(entries.begin(), entries.end(), Less)) << count;
  }
}

}  // namespace
