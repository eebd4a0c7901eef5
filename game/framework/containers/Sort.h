#pragma once
#include <algorithm>
#include <bit>
#include <iterator>
#include <type_traits>
#include <utility>

// The steps of Sort, written out because stored deals and the order of hints depend on what happens to equal entries.
template <class T, class Less>
class IntroSort {
 public:
  IntroSort(T* entries, Less less) : m_e(entries), m_less(less) {}

  void Run(int lo, int hi, int depth) {
    while (hi > lo) {
      const int count = hi - lo + 1;
      if (count <= 16) return SortFew(lo, hi, count);
      if (depth-- == 0) return HeapSort(lo, count);
      const int middle = Partition(lo, hi);
      Run(middle + 1, hi, depth);
      hi = middle - 1;
    }
  }

 private:
  void Order(int a, int b) {
    if (m_less(m_e[b], m_e[a])) std::swap(m_e[a], m_e[b]);
  }
  void SortFew(int lo, int hi, int count) {
    if (count == 2) return Order(lo, hi);
    if (count == 3) {
      Order(lo, hi - 1);
      Order(lo, hi);
      return Order(hi - 1, hi);
    }
    for (int i = lo; i < hi; ++i) {
      T entry = std::move(m_e[i + 1]);
      int j = i;
      for (; j >= lo && m_less(entry, m_e[j]); --j) m_e[j + 1] = std::move(m_e[j]);
      m_e[j + 1] = std::move(entry);
    }
  }
  int Partition(int lo, int hi) {
    const int middle = lo + (hi - lo) / 2;
    Order(lo, middle);
    Order(lo, hi);
    Order(middle, hi);
    const T pivot = m_e[middle];
    std::swap(m_e[middle], m_e[hi - 1]);
    int left = lo;
    int right = hi - 1;
    while (left < right) {
      while (m_less(m_e[++left], pivot)) {
      }
      while (m_less(pivot, m_e[--right])) {
      }
      if (left >= right) break;
      std::swap(m_e[left], m_e[right]);
    }
    std::swap(m_e[left], m_e[hi - 1]);
    return left;
  }
  void HeapSort(int lo, int count) {
    T* first = m_e + lo - 1;  // the heap counts from 1
    for (int i = count / 2; i >= 1; --i) SiftDown(first, i, count);
    for (int i = count; i > 1; --i) {
      std::swap(first[1], first[i]);
      SiftDown(first, 1, i - 1);
    }
  }
  void SiftDown(T* first, int i, int count) {
    T entry = std::move(first[i]);
    while (i <= count / 2) {
      int child = 2 * i;
      if (child < count && m_less(first[child], first[child + 1])) ++child;
      if (!m_less(entry, first[child])) break;
      first[i] = std::move(first[child]);
      i = child;
    }
    first[i] = std::move(entry);
  }

  T* m_e;
  Less m_less;
};

// The game's one sort by comparison, for vectors, arrays and spans. Lists of up to 16 keep the order of equal entries;
// for longer ones it is fixed too, but follows no simple rule.
template <class List, class Less>
void Sort(List&& list, Less less) {
  const int count = static_cast<int>(std::size(list));
  // Twice the bits of the room that a list has which grew by doubling from 4.
  const int depth = 2 * std::bit_width(std::bit_ceil(static_cast<unsigned>(std::max(count, 4))));
  IntroSort<std::remove_pointer_t<decltype(std::data(list))>, Less>(std::data(list), less).Run(0, count - 1, depth);
}
