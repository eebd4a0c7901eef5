#pragma once
#include "engine/core/EnumNames.h"

namespace CloudBackup::Runtime {

// How a request ended.
enum class EnumCloudBackupErrorCode {
  None,
  InvalidDeviceID,
  UnsupportedSDK,
  CreateGuestUserFailed,
  InvalidToken,
  SystemError,
  SyncFunctionInactive,     // there is no account to keep the progress
  SyncFunctionUnavailable,  // what the cloud has comes from a newer version of the game
  NoPlayerData,             // the cloud has nothing newer
  AccountDeleting,
  AccountDeleted,
  AccountExpires
};
ENUM_NAMES(EnumCloudBackupErrorCode, None, InvalidDeviceID, UnsupportedSDK, CreateGuestUserFailed, InvalidToken,
           SystemError, SyncFunctionInactive, SyncFunctionUnavailable, NoPlayerData, AccountDeleting, AccountDeleted,
           AccountExpires)

// What the player is told about: that it runs, and how it ended.
enum class EnumActionType { DeviceLogin, BindAccount, Upload, Download, DeleteAccount, CancelDeleteAccount };

// With what an account can be opened: a set of flags.
enum class EnumSocialBindType { None = 0, Facebook = 2, Google = 4, Apple = 8, Email = 16 };

constexpr EnumSocialBindType operator|(EnumSocialBindType a, EnumSocialBindType b) {
  return static_cast<EnumSocialBindType>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr EnumSocialBindType operator&(EnumSocialBindType a, EnumSocialBindType b) {
  return static_cast<EnumSocialBindType>(static_cast<int>(a) & static_cast<int>(b));
}
constexpr EnumSocialBindType operator~(EnumSocialBindType a) {
  return static_cast<EnumSocialBindType>(~static_cast<int>(a));
}

}  // namespace CloudBackup::Runtime
