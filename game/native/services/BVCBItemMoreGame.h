#pragma once
#include <optional>
#include <string>

#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"

enum class BVCBStoreJumpAction { InApp, JumpOut };
ENUM_NAMES(BVCBStoreJumpAction, InApp, JumpOut)

// Another game of the same house, as the phone tells of it.
struct BVCBItemMoreGame {
  static constexpr const char* adgroup = "more";  // under which its reports are counted

  std::optional<std::string> Package;
  std::optional<std::string> ImageURL;
  std::optional<std::string> StoreURL;
  std::optional<std::string> Name;
  BVCBStoreJumpAction StoreJumpAction = BVCBStoreJumpAction::InApp;
  std::optional<std::string> AdjustTracker;  // without one nothing is reported
  std::optional<std::string> AdjustCreative;
  int Tag = 0;
  std::optional<std::string> LocalImagePath;  // where the phone has put the picture

  // False for null. What is missing or of another kind is none, or 0.
  bool ParseJsonData(const engine::Json& data);
  static BVCBItemMoreGame build(const engine::Json& data);
  engine::JsonValue ToJsonData() const;
};
