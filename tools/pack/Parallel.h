#pragma once
#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

namespace pack {

// Calls work(item) for each, on all cores at once.
template <class Item, class Work>
void ForEachAtOnce(std::vector<Item>& items, Work work) {
  std::atomic<std::size_t> next = 0;
  std::vector<std::jthread> threads;
  const auto count = std::min<std::size_t>(items.size(), std::max(1u, std::thread::hardware_concurrency()));
  for (std::size_t i = 0; i < count; ++i) {
    threads.emplace_back([&] {
      for (std::size_t at = next++; at < items.size(); at = next++) work(items[at]);
    });
  }
}

}  // namespace pack
