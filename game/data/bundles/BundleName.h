#pragma once
#include <algorithm>
#include <string_view>

#include "engine/storage/SafePath.h"

namespace ABRes {

// Names of bundles also come from tables and from outside, and become paths and addresses.
inline bool IsBundleName(std::string_view name) {
  constexpr std::string_view kAllowed = "abcdefghijklmnopqrstuvwxyz0123456789_./-";
  return engine::IsSafePath(name) && name.find_first_not_of(kAllowed) == name.npos;
}

}  // namespace ABRes
