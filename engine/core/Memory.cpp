#include "engine/core/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <fstream>

namespace engine {

Memory Memory::Measure() {
  const std::int64_t page = sysconf(_SC_PAGESIZE);
  std::int64_t total = 0;
  std::int64_t resident = 0;
  std::ifstream("/proc/self/statm") >> total >> resident;

  Memory memory;
  memory.reserved = resident * page;
  memory.unused = std::min<std::int64_t>(mallinfo2().fordblks, memory.reserved);
  memory.allocated = memory.reserved - memory.unused;
  memory.device = sysconf(_SC_PHYS_PAGES) * page;
  return memory;
}

// Only the heap can be told to use large pages, and only what it holds already. So it grows by all the room at once, of
// which nothing is taken before it is used, and keeps it.
void Memory::MakeRoom() {
  constexpr std::size_t kRoom = 256 << 20;
  constexpr std::uintptr_t kLargePage = 2 << 20;
  constexpr int kLargestBlock = 32 << 20;
  mallopt(M_MMAP_THRESHOLD, kLargestBlock);
  mallopt(M_TRIM_THRESHOLD, 2 * kRoom);
  mallopt(M_TOP_PAD, kRoom);
  void* volatile const first = std::malloc(kLargePage);  // volatile, or the compiler leaves it out
  std::free(first);
  mallopt(M_TOP_PAD, kLargePage);
  const auto end = reinterpret_cast<std::uintptr_t>(sbrk(0)) & ~(kLargePage - 1);
  madvise(reinterpret_cast<void*>(end - kRoom), kRoom, MADV_HUGEPAGE);
}

void Memory::GiveBack() { malloc_trim(0); }

}  // namespace engine
