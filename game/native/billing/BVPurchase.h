#pragma once
#include <string>

#include "engine/core/Json.h"

// A purchase as the phone's shop tells of it.
struct BVPurchase {
  std::string productId;
  int quantity = 1;
  long long purchaseTimeMs = 0;
  bool isSubscription = false;
  bool isAutoRenewing = false;  // of a subscription
  long long expiresTimeMs = 0;

  static BVPurchase Parse(const std::string& text);  // throws JsonError
  void ParseJson(const engine::Json& data);
  engine::JsonValue ToJson() const;
};
