#pragma once
#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

namespace engine {

// What a routine waits for before its next step.
struct WaitFor {
  enum class Kind { NextFrame, EndOfFrame, GameSeconds, RealSeconds, Condition };

  Kind kind = Kind::NextFrame;
  double seconds = 0;
  std::function<bool()> condition;
};

// Steps spread over frames: a coroutine that waits with co_await.
//
//   Routine Panel::Open() {
//     co_await Seconds(0.2f);
//     co_await SlideIn();          // another routine
//   }
//
// co_await stands alone or right of `=`, and its arguments are names, literals or function calls: g++ 12 silently
// builds broken code from other forms. Parameters are taken by value. A component runs them: see
// Component::StartRoutine.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  struct promise_type {
    // Routines start often and are small: their memory is kept for the next one.
    static void* operator new(std::size_t size);
    static void operator delete(void* memory, std::size_t size);

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    promise_type* root = this;
    promise_type* outer = nullptr;
    promise_type* innermost = this;  // kept by the root
    WaitFor wait;                    // kept by the root
    std::exception_ptr error;
  };

  Routine() = default;
  explicit Routine(Handle handle) : m_handle(handle) {}
  Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
  Routine& operator=(Routine other) noexcept {
    std::swap(m_handle, other.m_handle);
    return *this;
  }
  ~Routine() {
    if (m_handle) m_handle.destroy();
  }
  explicit operator bool() const { return static_cast<bool>(m_handle); }

  // Runs to the next wait. False when the routine has ended; throws what it threw.
  bool Step();
  const WaitFor& GetWait() const { return m_handle.promise().wait; }

  // Another routine waits for this one.
  bool await_ready() const { return !m_handle; }
  void await_suspend(Handle outer);
  void await_resume();

 private:
  Handle m_handle;
};

struct Waiting {
  WaitFor wait;

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle routine) { routine.promise().root->wait = std::move(wait); }
  void await_resume() const {}
};

inline Waiting NextFrame() { return {}; }
inline Waiting EndOfFrame() { return {{WaitFor::Kind::EndOfFrame, 0, {}}}; }
// Of game time; 0 is the next frame.
inline Waiting Seconds(float seconds) { return {{WaitFor::Kind::GameSeconds, seconds, {}}}; }
inline Waiting RealSeconds(float seconds) { return {{WaitFor::Kind::RealSeconds, seconds, {}}}; }
// Asked once a frame. The condition captures `this` or plain numbers only.
template <std::predicate F>
Waiting Until(F condition) {
  return {{WaitFor::Kind::Condition, 0, condition}};
}

}  // namespace engine
