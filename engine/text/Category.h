#pragma once
#include "engine/core/EnumNames.h"

namespace engine {

// What kind of character it is, by Unicode's own short names: Lu is an uppercase letter, Nd a digit, So a symbol like
// most emoji.
enum class Category {
  Cc,
  Cf,
  Cn,
  Co,
  Cs,
  Ll,
  Lm,
  Lo,
  Lt,
  Lu,
  Mc,
  Me,
  Mn,
  Nd,
  Nl,
  No,
  Pc,
  Pd,
  Pe,
  Pf,
  Pi,
  Po,
  Ps,
  Sc,
  Sk,
  Sm,
  So,
  Zl,
  Zp,
  Zs
};
ENUM_NAMES(Category, Cc, Cf, Cn, Co, Cs, Ll, Lm, Lo, Lt, Lu, Mc, Me, Mn, Nd, Nl, No, Pc, Pd, Pe, Pf, Pi, Po, Ps, Sc, Sk,
           Sm, So, Zl, Zp, Zs)

Category CategoryOf(char32_t character);

}  // namespace engine
