#pragma once
#include <map>
#include <string>

#include "engine/core/Event.h"

// What the phone's owner lets the game do.
class BVPermissions {
 public:
  static constexpr const char* PhotoLibraryAddUsage = "NSPhotoLibraryAdd";
  static constexpr const char* UserTrackingUsage = "NSUserTracking";  // this phone has no such question

  static bool HasPermission(const std::string& permission);
  static bool ShouldRequestPermission(const std::string& permission) { return permission != UserTrackingUsage; }
  static void RequestPermissions(const std::string& permissions);
  static void OpenSetting(const std::string& permission);

  // By their names; what the phone answers without a number is -1.
  using Results = std::map<std::string, int>;
  static inline engine::Event<const Results&> eventResult;
  static void OnRequestPermissionsResult(const std::string& message);
};
