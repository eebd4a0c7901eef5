#pragma once
#include "game/native/NativeClass.h"

// An older service for backups, which the phone still wants to be started. BVCloudClient has taken its place.
class BVCloud {
 public:
  static void Start(const std::string& appId) {
    NativeClass<"com.pelmo.bruvogameshow.BruvoCloud">::Call("start", appId);
  }
};
