#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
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

using NativeHandler = std::function<engine::Value(const engine::Values& arguments)>;
// Class, method, and how many arguments it takes: several can share a name.
using CallName = std::tuple<std::string, std::string, std::size_t>;

// The only way from the game to the phone: static methods by class path and name. A text can be missing, as a
// std::optional or as nothing at all; the phone reads it as empty.
//
//   const bool on = NativeCalls::Call<bool>("com.example.Tests", "isTestOn", key);
class NativeCalls {
 public:
  template <class R = void, class... Args>
  static R Call(std::string_view classPath, std::string_view method, const Args&... args) {
    engine::Value result = Dispatch(classPath, method, engine::Values{Box(args)...});
    if constexpr (!std::is_void_v<R>) return result.As<R>();
  }
  static bool HasClass(std::string_view classPath);

  // The phone's side: a function whose parameters are those of the call. Each has one place that answers it.
  template <class F>
  static void Register(std::string_view classPath, std::string_view method, F function) {
    const auto [name, handler] = Wrap(classPath, method, std::function(std::move(function)));
    if (Set(name, handler)) throw engine::Error(std::get<1>(name) + " is registered twice");
  }

  // Notes every call from now on, for tests; a second call begins anew.
  static void StartRecording();
  static std::vector<RecordedCall> StopRecording();

 private:
  friend class StandIn;

  template <class T>
  static engine::Value Box(const T& value) {
    if constexpr (std::is_same_v<T, std::optional<std::string>>) {
      return value ? engine::Value(*value) : engine::Value();
    } else if constexpr (std::is_same_v<T, std::string_view>) {
      return std::string(value);
    } else {
      return value;
    }
  }
  template <class P>
  static P Unbox(const engine::Value& value) {
    if (std::is_same_v<P, std::string> && value.IsNothing()) return P();
    return value.As<P>();
  }

  template <class R, class... P>
  static std::pair<CallName, NativeHandler> Wrap(std::string_view classPath, std::string_view method,
                                                 std::function<R(P...)> function) {
    return {CallName(classPath, method, sizeof...(P)),
            [function = std::move(function)](const engine::Values& arguments) {
              return Invoke(function, arguments, std::index_sequence_for<P...>{});
            }};
  }
  template <class R, class... P, std::size_t... I>
  static engine::Value Invoke(const std::function<R(P...)>& function, const engine::Values& arguments,
                              std::index_sequence<I...>) {
    if constexpr (std::is_void_v<R>) {
      function(Unbox<std::remove_cvref_t<P>>(arguments[I])...);
      return {};
    } else {
      return function(Unbox<std::remove_cvref_t<P>>(arguments[I])...);
    }
  }

  static NativeHandler Set(const CallName& name, NativeHandler handler);  // the one before it
  static engine::Value Dispatch(std::string_view classPath, std::string_view method, engine::Values arguments);
};

// For tests: answers a call in the phone's place as long as it lives; its messages come when the test sends them.
//
//   const StandIn never("com.example.Adverts", "showVideo", [](const std::string& token) {});
class StandIn {
 public:
  template <class F>
  StandIn(std::string_view classPath, std::string_view method, F function) {
    auto [name, handler] = NativeCalls::Wrap(classPath, method, std::function(std::move(function)));
    m_name = name;
    m_before = NativeCalls::Set(name, std::move(handler));
  }
  ~StandIn() { NativeCalls::Set(m_name, std::move(m_before)); }
  StandIn(const StandIn&) = delete;
  StandIn& operator=(const StandIn&) = delete;

 private:
  CallName m_name;
  NativeHandler m_before;
};

// What the phone has to say: a text for a method that a component of a named object lists with METHODS.
struct Message {
  std::string object;
  std::string method;
  std::string text;
};

// The only way back. A message is never delivered inside the call that caused it, but once, in a later frame, in order;
// from a pause of the game to its end it waits.
class MessageQueue {
 public:
  static void Send(Message message);
  // Once a frame: hands out what was sent before this call.
  static void Deliver();
  // At once, also in a pause: for the phone's own part of the frame, never inside a call of the game.
  static void Hand(const Message& message);
};

}  // namespace phone
