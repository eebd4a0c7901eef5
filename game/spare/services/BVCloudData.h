#pragma once
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Json.h"

// Another older service, which kept accounts and their progress. BVCloudClient has taken its place.
class BVCloudData {
 public:
  using Text = const std::string&;

  enum ErrorCode {
    Success = 0,
    InvalidJson = -1,
    InternalFault = -2,
    TokenOverdue = 1004,
    IpRegLimit = 11001,
    SignError = 11002,
    NotNormalDeviceToVisit = 11003,
    GenNewUidSysError = 11004,
    AddUserInfoSysError = 11005,
    IdentityTokenError1 = 11006,
    UserNotExistError = 11007,
    IdentityTokenError2 = 11008,
    IpReqLimitError = 11009,
    AuthAppidError = 11010,
    BindThirdSysError = 11011,
    ThirdHasNotBind = 11012,
    FbGetUserInfoError = 11013,
    FbDebugTokenError = 11014,
    RoleNotExist = 40001,
    BackupLessServerBackup = 60001,
    UidIsDelete = 60002,
    DeleteAccountFail = 60003,
    CreateRoleFail = 60004
  };

  struct BaseData {
    int errCode = Success;

    void Read(const engine::Json& answer);
    bool IsSucceed() const { return errCode == Success; }
  };
  struct LoginData : BaseData {
    long long uid = 0;
    std::string token;
    std::string identityToken;
    int isNew = 0;
    FIELDS(uid, token, identityToken, isNew)
  };
  struct CheckTokenData : BaseData {
    long long uid = 0;
    FIELDS(uid)
  };
  struct RefreshStatusData : BaseData {
    std::string token;
    FIELDS(token)
  };
  // The account of this device and the one that it was bound to.
  struct AuthData : BaseData {
    int status = 0;
    long long localUid = 0;
    long long bindUid = 0;
    std::string identityToken;
    std::string token;
    std::string document;
    FIELDS(status, localUid, bindUid, identityToken, token, document)
  };
  struct PlayerData : BaseData {
    long long uid = 0;
    int bakupId = 0;
    int status = 0;
    std::string userData;
    FIELDS(uid, bakupId, status, userData)
  };

  static void Start(bool testModel, Text secretKey);

  // Each is answered by the event of its name.
  static void CreateUid(Text deviceId, int gameId);
  static void CheckToken(int gameId);
  static void RefreshStatus(int gameId);
  static void AuthFacebook(Text accessToken, Text userId, Text deviceId, int needLoadPlayerData, int gameId);
  static void GetPlayer();
  static void UploadPlayer(int gameId, int bakupId, Text userData);
  static void DeletePlayer(Text deviceId);

  static inline engine::Event<const LoginData&> eventCreateUid;
  static inline engine::Event<const CheckTokenData&> eventCheckToken;
  static inline engine::Event<const RefreshStatusData&> eventRefreshToken;
  static inline engine::Event<const AuthData&> eventAuthFacebook;
  static inline engine::Event<const PlayerData&> eventGetPlayer;
  static inline engine::Event<const BaseData&> eventUploadPlayer;
  static inline engine::Event<const BaseData&> eventDeletePlayer;
};
