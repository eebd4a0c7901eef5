#pragma once

// Purchases. This phone has no shop, and nothing in the game offers them.
class IAPMgr {
 public:
  static constexpr bool isIapSupported = false;
};
