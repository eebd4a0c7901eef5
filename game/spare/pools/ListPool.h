#pragma once
#include <utility>
#include <vector>

namespace Nubra {

// Keeps lists that are no longer needed, with the room that they have, for the next one who asks.
template <class T>
class ListPool {
 public:
  static std::vector<T> Allocate() {
    if (s_cache.empty()) return {};
    std::vector<T> list = std::move(s_cache.back());
    s_cache.pop_back();
    return list;
  }
  static void Recycle(std::vector<T> list) {
    list.clear();
    s_cache.push_back(std::move(list));
  }

 private:
  static inline std::vector<std::vector<T>> s_cache;
};

}  // namespace Nubra
