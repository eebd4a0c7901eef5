#pragma once
#include "game/cloud/services/BVCloud.h"

// The same service once it could also delete accounts. Only one of the two is started.
class BVCloud_V2 : public BVCloud {
 public:
  static void Start(Text appId);
  static void SetCloudUrl(bool isDebug);
  static std::string GetUserId();

  // Each is answered by the event of its name.
  static void DeleteAccount();
  static void CancelDeleteAccount();
  static void GetAccountStatus();

  // The answers as they came; null when they are no JSON. The first two come before eventAuth and eventPullData.
  using AccountHandleCallback = engine::Event<const engine::Json&>;
  static inline AccountHandleCallback eventCloudAuth;
  static inline AccountHandleCallback eventCloudPull;
  static inline AccountHandleCallback eventDeleteAccount;
  static inline AccountHandleCallback eventCancelDeleteAccount;
  static inline AccountHandleCallback eventAccountStatusInfo;
};
