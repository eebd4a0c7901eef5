#pragma once
#include "game/native/reports/BVSta_Android.h"

// The names by which reports know the kinds of adverts.
class BVStaExt {
 public:
  static std::string ToStaString(BVSta_Android::AdType adType) {
    static constexpr const char* kNames[] = {"banner", "hbanner", "screen",  "rewardedvideo",
                                             "native", "spread",  "bbanner", "splash"};
    const auto index = static_cast<std::size_t>(adType);
    return index < std::size(kNames) ? kNames[index] : "";
  }
};
