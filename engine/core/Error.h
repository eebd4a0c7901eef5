#pragma once
#include <stdexcept>

namespace engine {

// Base of every failure that a caller may want to handle.
struct Error : std::runtime_error {
  using runtime_error::runtime_error;
};

// A handle was used that was never set, or whose object is gone.
struct MissingReference : Error {
  using Error::Error;
};

}  // namespace engine
