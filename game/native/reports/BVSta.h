#pragma once
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "game/native/reports/BVSta_Android.h"

// Statistics of what players do: the phone's service, and what the game itself keeps for it.
class BVSta : public BVSta_Android {
 public:
  // The payments of a day, which is named by its local midnight as a Unix time.
  struct PayRecord {
    double time = 0;
    float value = 0;
    FIELDS(time, value)
  };
  struct NetworkInfo {
    bool succeed = false;
    std::int64_t response_code = 0;
    std::string url;
    std::string error_message;
    double time_connect = 0;
    double time_pre_transfer = 0;
    double time_start_transfer = 0;
    double time_total = 0;
    double speed_download = 0;
    FIELDS(succeed, response_code, url, error_message, time_connect, time_pre_transfer, time_start_transfer, time_total,
           speed_download)
  };

  // Once a run, in one of these forms.
  static void Start(const std::string& appId);
  static void Start(const std::string& appId, const std::string& deviceId, const std::string& abtest,
                    const std::string& version, const std::string& extra);
  static bool IsStarted() { return !s_appId.empty(); }
  static const std::string& GetAppId() { return s_appId; }
  static std::string GetStaAppVersion();
  static std::string GetCountryCode();  // in lower case

  // --- The test group's text, "1.0.1": its parts are switches.
  static const std::string& GetABVersion() { return s_abVersion; }
  static void SetABVersionByCloud(std::string abversion) { s_abVersion = std::move(abversion); }
  static bool IsABVersionOn(int index) { return GetABVersionPart(index) == "1"; }
  static std::string GetAppVersionOfABVersion();  // its first three parts
  static bool ABVersionHasAd() { return IsABVersionOn(0); }
  static bool ABVersionIsEnableLoseGame() { return IsABVersionOn(1); }
  static bool ABVersionIsVideoAdModel() { return IsABVersionOn(2); }
  static std::string ABVersionActivity() { return GetABVersionPart(1); }

  // --- Payments; those of the last seven days on which the game was started are kept.
  static bool ShouldTrackIap();
  static float GetTotalPays();
  static void OnPay(float value, int payId, int levelId, IapType type, const std::string& extra);

  // How well an address can be reached; eventNetworkInfo tells it.
  static void TestNetwork(const std::string& url, int connectTimeout, int readTimeout);
  static void OnNetworkInfoEvent(const std::string& json);
  static inline engine::Event<const NetworkInfo&> eventNetworkInfo;

 private:
  static std::string GetABVersionPart(int index);  // empty where there is none
  static void LoadPays();
  static void RecordPay(float value);

  static inline std::string s_appId;
  static inline std::string s_appVersion;
  static inline std::string s_abVersion;
  static inline std::vector<PayRecord> s_pay7Day;  // oldest first
};
