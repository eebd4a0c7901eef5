#include "engine/core/Routine.h"

#include <new>
#include <vector>

namespace engine {

static constexpr std::size_t kPooled = 512;

namespace {
struct Pool {
  std::vector<void*> free;
  ~Pool() {
    for (void* memory : free) ::operator delete(memory);
  }
};
}  // namespace

static Pool& FreeFrames() {
  static Pool pool;
  return pool;
}

void* Routine::promise_type::operator new(std::size_t size) {
  if (size > kPooled) return ::operator new(size);
  auto& free = FreeFrames().free;
  if (free.empty()) return ::operator new(kPooled);
  void* memory = free.back();
  free.pop_back();
  return memory;
}

void Routine::promise_type::operator delete(void* memory, std::size_t size) {
  if (size > kPooled) {
    ::operator delete(memory);
  } else {
    FreeFrames().free.push_back(memory);
  }
}

bool Routine::Step() {
  auto& root = m_handle.promise();
  for (;;) {
    promise_type* const running = root.innermost;
    const Handle handle = Handle::from_promise(*running);
    handle.resume();
    if (!handle.done()) {
      if (root.innermost == running) return true;
      continue;  // it began an inner routine, whose first step belongs to this one
    }
    if (running == &root) {
      if (root.error) std::rethrow_exception(std::exchange(root.error, {}));
      return false;
    }
    root.innermost = running->outer;
  }
}

void Routine::await_suspend(Handle outer) {
  auto& inner = m_handle.promise();
  inner.outer = &outer.promise();
  inner.root = outer.promise().root;
  inner.root->innermost = &inner;
}

void Routine::await_resume() {
  if (!m_handle) return;
  if (auto error = std::exchange(m_handle.promise().error, {})) std::rethrow_exception(error);
}

}  // namespace engine
