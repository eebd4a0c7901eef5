#pragma once
#include <cstddef>
#include <utility>
#include <vector>

namespace engine {

// Knows which members of a component type hold listeners, so that a destroyed component can let go of them: two
// components that listen to each other would keep each other's memory for ever. The members are found while the first
// component of a type is constructed: each notes itself when it lies inside.
class ListenerMembers {
 public:
  using Drop = void (*)(void* member);

  class Watch {
   public:
    Watch(ListenerMembers& members, void* begin, std::size_t size)
        : m_members(members),
          m_begin(static_cast<char*>(begin)),
          m_end(m_begin + size),
          m_outer(std::exchange(s_current, this)) {}
    Watch(const Watch&) = delete;
    ~Watch() {
      s_current = m_outer;
      m_members.m_known = true;
    }

   private:
    friend class ListenerMembers;
    ListenerMembers& m_members;
    char* m_begin;
    char* m_end;
    Watch* m_outer;
  };

  static void Note(void* member, Drop drop) {
    if (!s_current || s_current->m_members.m_known) return;
    auto* place = static_cast<char*>(member);
    if (place < s_current->m_begin || place >= s_current->m_end) return;
    s_current->m_members.m_list.emplace_back(place - s_current->m_begin, drop);
  }
  void DropAll(void* begin) const {
    for (const auto& [offset, drop] : m_list) drop(static_cast<char*>(begin) + offset);
  }

 private:
  static inline Watch* s_current = nullptr;

  bool m_known = false;
  std::vector<std::pair<std::ptrdiff_t, Drop>> m_list;
};

}  // namespace engine
