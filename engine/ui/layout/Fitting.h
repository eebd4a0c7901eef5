#pragma once
#include "engine/core/EnumNames.h"

namespace engine {

// Which way a layout or a text takes the size that it needs.
enum class Fits { No, Width, Height, Both };
ENUM_NAMES(Fits, No, Width, Height, Both)

// A layout asks it of its items, so that they have the size they need before they get their places.
struct Fitting {
  virtual ~Fitting() = default;
  virtual void Fit() = 0;
};

}  // namespace engine
