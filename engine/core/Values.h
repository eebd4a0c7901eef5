#pragma once
#include <any>
#include <concepts>
#include <cstdint>
#include <string>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// One untyped argument: nothing, a truth, a number, a text, a handle, or any other copyable value.
class Value {
 public:
  Value() = default;
  template <class T>
  requires(!std::same_as<std::remove_cvref_t<T>, Value>) Value(T&& value) {
    using Plain = std::remove_cvref_t<T>;
    if constexpr (std::is_same_v<Plain, bool>) {
      m_value = value;
    } else if constexpr (std::is_integral_v<Plain> || std::is_enum_v<Plain>) {
      m_value = static_cast<std::int64_t>(value);
    } else if constexpr (std::is_floating_point_v<Plain>) {
      m_value = static_cast<double>(value);
    } else if constexpr (std::is_convertible_v<T, std::string>) {
      m_value = std::string(std::forward<T>(value));
    } else if constexpr (std::is_convertible_v<T, Ref<Target>>) {
      m_value = Ref<Target>(value);
    } else {
      m_value = std::any(std::forward<T>(value));
    }
  }

  bool IsNothing() const { return std::holds_alternative<std::monostate>(m_value); }
  template <class T>
  bool Is() const {
    T ignored;
    return Read(ignored);
  }
  // A value of another kind is an error; a whole number also reads as its enum or as a real one.
  template <class T>
  T As() const {
    T value{};
    if (!Read(value)) throw Error("an argument is of another kind");
    return value;
  }
  template <class T>
  T Or(T otherwise) const {
    Read(otherwise);
    return otherwise;
  }

 private:
  template <class T>
  struct IsRef : std::false_type {};
  template <class T>
  struct IsRef<Ref<T>> : std::true_type {
    using Type = T;
  };

  template <class T>
  bool Read(T& into) const {
    if constexpr (std::is_same_v<T, bool>) {
      if (auto* v = std::get_if<bool>(&m_value)) return into = *v, true;
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      if (auto* v = std::get_if<std::int64_t>(&m_value)) return into = static_cast<T>(*v), true;
    } else if constexpr (std::is_floating_point_v<T>) {
      if (auto* v = std::get_if<double>(&m_value)) return into = static_cast<T>(*v), true;
      if (auto* v = std::get_if<std::int64_t>(&m_value)) return into = static_cast<T>(*v), true;
    } else if constexpr (std::is_same_v<T, std::string>) {
      if (auto* v = std::get_if<std::string>(&m_value)) return into = *v, true;
    } else if constexpr (IsRef<T>::value) {
      if (auto* v = std::get_if<Ref<Target>>(&m_value)) return into = Cast<typename IsRef<T>::Type>(*v), true;
    } else {
      if (auto* any = std::get_if<std::any>(&m_value)) {
        if (auto* v = std::any_cast<T>(any)) return into = *v, true;
      }
    }
    return false;
  }

  std::variant<std::monostate, bool, std::int64_t, double, std::string, Ref<Target>, std::any> m_value;
};

using Values = std::vector<Value>;

}  // namespace engine
