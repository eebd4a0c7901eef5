#pragma once
#include "engine/core/Callback.h"
#include "phone/cloud/BackupFolder.h"

namespace phone {

// Whose progress this phone keeps: a name that the player chose, no account anywhere else.
class Profiles {
 public:
  struct Login {
    BackupFolder::Profile profile;
    std::string token;  // of this login
  };
  static std::optional<Login> GetLogin();

  // Those in the backup folder, in a later frame. None when it isn't there.
  using Found = std::optional<std::vector<BackupFolder::Profile>>;
  static void Find(engine::Callback<const Found&> then);
};

}  // namespace phone
