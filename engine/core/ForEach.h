#pragma once
// FOR_EACH(macro, fixed, a, b, c) becomes macro(fixed, a) macro(fixed, b) macro(fixed, c), for up to 342 names.
#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define FOR_EACH(macro, fixed, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH(macro, fixed, __VA_ARGS__)))
#define ENGINE_EACH(macro, fixed, first, ...) \
  macro(fixed, first) __VA_OPT__(ENGINE_AGAIN ENGINE_PARENS(macro, fixed, __VA_ARGS__))
#define ENGINE_AGAIN() ENGINE_EACH
