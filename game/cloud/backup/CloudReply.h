#pragma once
#include <optional>
#include <string>

#include "engine/core/Fields.h"

namespace CloudBackup::Runtime {

// What the cloud answers to any request; each fills what belongs to it. An answer that is missing or no record is a
// failure that tells no reason.
struct CloudReply {
  struct Status {
    int status = 0;
    int leftTime = 0;
    FIELDS(status, leftTime)
  };
  // 1 for each way to open the account.
  struct Ways {
    int google = 0;
    int apple = 0;
    int facebook = 0;
    int email = 0;
    FIELDS(google, apple, facebook, email)
  };

  CloudReply() = default;
  explicit CloudReply(const std::string& text);
  bool IsMissing() const { return !isSuccess && error == 0 && errmsg.empty() && !statusInfo; }

  bool isSuccess = false;
  int error = 0;
  std::string errmsg;
  std::optional<Status> statusInfo;
  int uid = 0;  // logins
  int copyToUid = 0;
  int isNew = 0;
  int bindUid = 0;
  int localUid = 0;
  Ways bindInfo;
  std::string codeid;
  int bakupId = 0;                      // transfers
  std::optional<std::string> userData;  // a snapshot
  FIELDS(isSuccess, error, errmsg, statusInfo, uid, copyToUid, isNew, bindUid, localUid, bindInfo, codeid, bakupId,
         userData)
};

}  // namespace CloudBackup::Runtime
