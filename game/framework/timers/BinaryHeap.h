#pragma once
#include <utility>
#include <vector>

#include "engine/core/Error.h"

namespace Nubra {

enum class eBinaryHeapSortMode { kMin, kMax };

// Hands out the element with the smallest (or largest) score first. T points at something with a sortScore and a
// heapIndex, which the heap keeps up to date. Equal scores come out in an order of the heap's own, which the timers'
// users have come to rely on.
template <class T>
class BinaryHeap {
 public:
  explicit BinaryHeap(eBinaryHeapSortMode mode = eBinaryHeapSortMode::kMin) : m_mode(mode) {}

  bool HasValue() const { return GetCount() > 0; }
  int GetCount() const { return static_cast<int>(m_slots.size()) - 1; }
  void Clear() { m_slots.resize(1); }

  void Insert(T element) {
    if (!element) throw engine::Error("BinaryHeap Not Support Insert Null Object");
    m_slots.push_back(std::move(element));
    SiftUp(GetCount());
  }
  // At once, which is cheaper than one by one.
  void Insert(std::vector<T> elements) {
    for (T& element : elements) {
      if (!element) throw engine::Error("BinaryHeap Not Support Insert Null Object");
      element->heapIndex = GetCount() + 1;
      m_slots.push_back(std::move(element));
    }
    Rebuild();
  }

  // None when it is empty.
  T Top() const { return GetElement(1); }
  T Pop() {
    T top = Top();
    RemoveAt(1);
    return top;
  }

  // Slots count from 1.
  T GetElement(int slot) const { return Has(slot) ? m_slots[At(slot)] : T(); }
  void RemoveAt(int slot) {
    if (!Has(slot)) return;
    std::swap(m_slots[At(slot)], m_slots.back());
    m_slots.pop_back();
    RebuildAtIndex(slot);
  }
  // Its score has changed.
  void RebuildAtIndex(int slot) {
    if (!Has(slot)) return;
    if (slot > 1 && IsBetter(m_slots[At(slot)], m_slots[At(slot / 2)])) {
      SiftUp(slot);
    } else {
      SiftDown(slot);
    }
  }
  void Sort(eBinaryHeapSortMode mode) {
    if (std::exchange(m_mode, mode) != mode) Rebuild();
  }

 private:
  static std::size_t At(int slot) { return static_cast<std::size_t>(slot); }
  bool Has(int slot) const { return slot >= 1 && slot <= GetCount(); }
  bool IsBetter(const T& a, const T& b) const {
    return m_mode == eBinaryHeapSortMode::kMin ? a->sortScore < b->sortScore : a->sortScore > b->sortScore;
  }
  void Place(int slot, T element) {
    element->heapIndex = slot;
    m_slots[At(slot)] = std::move(element);
  }

  void SiftUp(int slot) {
    T element = std::move(m_slots[At(slot)]);
    for (; slot > 1 && IsBetter(element, m_slots[At(slot / 2)]); slot /= 2) {
      Place(slot, std::move(m_slots[At(slot / 2)]));
    }
    Place(slot, std::move(element));
  }
  void SiftDown(int slot) {
    T element = std::move(m_slots[At(slot)]);
    for (int child = 2 * slot; child <= GetCount(); child = 2 * slot) {
      if (child < GetCount() && IsBetter(m_slots[At(child + 1)], m_slots[At(child)])) ++child;
      if (!IsBetter(m_slots[At(child)], element)) break;
      Place(slot, std::move(m_slots[At(child)]));
      slot = child;
    }
    Place(slot, std::move(element));
  }
  void Rebuild() {
    for (int slot = GetCount() / 2; slot >= 1; --slot) SiftDown(slot);
  }

  eBinaryHeapSortMode m_mode;
  std::vector<T> m_slots = std::vector<T>(1);  // the first is never used
};

}  // namespace Nubra
