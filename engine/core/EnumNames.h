#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/core/ForEach.h"

// Beside an enum: ENUM_NAMES(Suit, Spade, Heart). Inside a class: friend ENUM_NAMES(…). The compiler complains when a
// value is missing from the list.
#define ENUM_NAMES(Type, ...)                                         \
  constexpr auto EnumNames(Type checked) {                            \
    switch (checked) {                                                \
      FOR_EACH(ENGINE_ENUM_CASE, Type, __VA_ARGS__)                   \
      break;                                                          \
    }                                                                 \
    return std::array{FOR_EACH(ENGINE_ENUM_PAIR, Type, __VA_ARGS__)}; \
  }
#define ENGINE_ENUM_CASE(Type, name) case Type::name:
#define ENGINE_ENUM_PAIR(Type, name) std::pair<Type, std::string_view>{Type::name, #name},

namespace engine {

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
  EnumNames(value);
};

// The value's name in the code; empty when it has none.
template <NamedEnum E>
std::string_view NameOf(E value) {
  static constexpr auto names = EnumNames(E{});
  for (const auto& [known, name] : names) {
    if (known == value) return name;
  }
  return {};
}

template <NamedEnum E>
std::optional<E> ValueOf(std::string_view text) {
  static constexpr auto names = EnumNames(E{});
  for (const auto& [value, name] : names) {
    if (name == text) return value;
  }
  return {};
}

}  // namespace engine
