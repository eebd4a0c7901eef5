#pragma once

// Fixed texts of the game: names of its test groups, keys under which others are stored, addresses. An empty address
// means that there is none.
class VoConst {
 public:
  static constexpr const char* kAppId = "spider";

  static constexpr const char* kAppAB = "ab_version";
  static constexpr const char* kABTestVersion = "1.7.50";
  static constexpr const char* kABTestVersion_A = "TK9_1.7.50_A";
  static constexpr const char* kABTestVersion_B = "TK9_1.7.50_B";
  // Of players who were there before the test.
  static constexpr const char* kAppABOld = "ab_version_old";
  static constexpr const char* kABTestVersion_Old = "1.7.50_old";
  static constexpr const char* kABTestVersion_A_Old = "TK9_1.7.50_A_old";
  static constexpr const char* kABTestVersion_B_Old = "TK9_1.7.50_B_old";
  static constexpr const char* kDataVersion = "1.0.0";

  static constexpr const char* kFacebookURL = "";
  static constexpr const char* kMailFeedback = "";
  static constexpr const char* kStoreLink = "";

  // The game's server, and paths there.
  static constexpr const char* kVoUrl = "";
  static constexpr const char* kUserInfoData = "/user/info_data";
  static constexpr const char* kUserGetReward = "/user/get_reward";
  static constexpr const char* kAuthFacebook = "/_auth/facebook";
  static constexpr const char* kSetName = "/user/set_name";
  static constexpr const char* kVoAccount = "VoAccount";  // under which its account is stored
};
