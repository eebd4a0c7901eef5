#pragma once
#include <initializer_list>

#include "engine/core/Json.h"
#include "phone/Cover.h"
#include "phone/EventLog.h"
#include "phone/Tell.h"

// Whole tables of calls that this phone answers in one way, by the form that they share:
//
//   Ignored<bool(Text)>::Add("com.example.Shop", {"isOpen", "isNear"});
namespace phone {

using Text = std::string;
using Texts = std::vector<std::string>;
using Long = std::int64_t;

// Means nothing here: the answer is no, zero or an empty text.
template <class Signature>
struct Ignored;
template <class R, class... P>
struct Ignored<R(P...)> {
  static void Add(const char* classPath, std::initializer_list<const char*> methods) {
    for (const char* method : methods) NativeCalls::Register(classPath, method, [](const P&...) { return R(); });
  }
};

// A report, which is written down.
template <class Signature>
struct Noted;
template <class... P>
struct Noted<void(P...)> {
  static void Add(const char* classPath, std::initializer_list<const char*> methods) {
    for (const char* method : methods) {
      NativeCalls::Register(classPath, method, [method](const P&... values) {
        std::string line = method;
        ((line += " " + Write(values)), ...);
        LogEvent(line);
      });
    }
  }

 private:
  template <class T>
  static std::string Write(const T& value) {
    if constexpr (std::is_same_v<T, Text>) {
      return value;
    } else {
      return engine::ToText(value);
    }
  }
};

// A question to somebody outside, who isn't there: the message that the game waits for says so.
template <class... P>
struct Refused {
  static void Add(const char* classPath, const char* method, const char* message, const char* answer) {
    NativeCalls::Register(classPath, method, [message, answer](const P&...) { Tell(message, answer); });
  }
};

}  // namespace phone
