#pragma once
#include <string>
#include <vector>

#include "engine/core/Json.h"

// Somebody whom the game's server knows, and his friends. His uid can end with the platform that he comes from:
// "7@facebook".
class VoAccount {
 public:
  using Text = const std::string&;
  using Texts = std::vector<std::string>;

  std::string key;  // the server's; who has one is logged in
  std::string uid;
  std::string name;
  std::string picture;
  double timestamp = 0;
  std::vector<VoAccount> friends;

  std::vector<VoAccount> Includes(const Texts& uids) const;  // those of the friends, in this order
  std::vector<VoAccount> Excludes(const Texts& uids) const;  // the other friends

  // Both empty for a uid without a platform.
  std::string GetPlatformId() const;
  std::string GetPlatformUid() const;
  virtual std::string FormatUid(Text userId) const { return userId + GetPlatformId(); }

  // What others may know of him: uid, name and picture.
  engine::JsonValue ToJsonData() const;
  static VoAccount Build(const engine::Json& json);

  void SaveOnLocal() const;
  void ReadOnLocal();
  virtual void Logout();

 private:
  FIELDS(uid, name, picture)
};
