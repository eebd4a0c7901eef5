#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Values.h"

namespace phone {

// The game called something that the phone does not have, or with other arguments.
struct UnknownCall : engine::Error {
  using Error::Error;
};

// One call as it went over the border.
struct RecordedCall {
  std::string classPath;
  std::string method;
  engine::Values arguments;
};

// A registered function with its own type forgotten, and what knows how to call it again.
struct NativeHandler {
  void (*function)() = nullptr;
  engine::Value (*call)(void (*function)(), const engine::Values& arguments) = nullptr;
};

// The only way from the game to the phone: static methods by class path and name.
//
//   const bool on = NativeCalls::Call<bool>("com.example.Tests", "isTestOn", key);
class NativeCalls {
 public:
  template <class R = void, class... Args>
  static R Call(std::string_view classPath, std::string_view method, const Args&... args) {
    engine::Value result = Dispatch(classPath, method, engine::Values{engine::Value(args)...});
    if constexpr (!std::is_void_v<R>) return result.As<R>();
  }

  // The phone's side: a function whose parameters are those of the call.
  template <class F>
  static void Register(std::string_view classPath, std::string_view method, F function) {
    Add(classPath, method, Wrap(+function));
  }

  // Notes every call from now on, for tests; a second call begins anew.
  static void StartRecording();
  static std::vector<RecordedCall> StopRecording();

 private:
  template <class R, class... P>
  static NativeHandler Wrap(R (*function)(P...)) {
    return {reinterpret_cast<void (*)()>(function), [](void (*plain)(), const engine::Values& arguments) {
              if (arguments.size() != sizeof...(P)) throw UnknownCall("another number of arguments");
              return Invoke(reinterpret_cast<R (*)(P...)>(plain), arguments, std::index_sequence_for<P...>{});
            }};
  }
  template <class R, class... P, std::size_t... I>
  static engine::Value Invoke(R (*function)(P...), const engine::Values& arguments, std::index_sequence<I...>) {
    if constexpr (std::is_void_v<R>) {
      function(arguments[I].As<std::remove_cvref_t<P>>()...);
      return {};
    } else {
      return function(arguments[I].As<std::remove_cvref_t<P>>()...);
    }
  }

  static void Add(std::string_view classPath, std::string_view method, NativeHandler handler);
  static engine::Value Dispatch(std::string_view classPath, std::string_view method, engine::Values arguments);
};

// What the phone has to say: a text for a method that a component of a named object lists with METHODS.
struct Message {
  std::string object;
  std::string method;
  std::string text;
};

// The only way back. A message is never delivered inside the call that caused it, but once, in a later frame, in order;
// from a pause of the game to its end it waits.
class Messages {
 public:
  static void Send(Message message);
  // Once a frame: hands out what was sent before this call.
  static void Deliver();
};

}  // namespace phone
