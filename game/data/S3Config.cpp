#include "game/data/S3Config.h"

#include "engine/core/Log.h"
#include "engine/text/Format.h"
#include "game/ads/IAPMgr.h"
#include "game/analytics/services/BVSta.h"
#include "game/analytics/services/SDKAdjust.h"
#include "game/framework/Utils.h"
#include "game/framework/logs/DebugUtil.h"
#include "game/native/KQJni.h"
#include "game/native/VoAppConfig.h"

namespace UI_B {

float S3Config::GetNumber(const char* key, float otherwise) {
  return VoAppConfig::GetGameFunctionSettingFloat(key, otherwise);
}
int S3Config::GetWhole(const char* key, float otherwise) { return static_cast<int>(GetNumber(key, otherwise)); }
bool S3Config::GetFlag(const char* key, bool otherwise) {
  return VoAppConfig::GetGameFunctionSettingBool(key, otherwise);
}
std::string S3Config::GetText(const char* key, const char* otherwise) {
  return VoAppConfig::GetGameFunctionSettingString(key, otherwise);
}

// --- Lists in brackets: "[US:3;ALL:8]"

static std::string_view Unwrap(std::string_view text) {
  return text.size() > 1 ? text.substr(1, text.size() - 2) : text;
}

struct Pair {
  std::string name;
  std::string value;
};

// The items that are a name and a value; all others are passed over.
static std::vector<Pair> ReadPairs(std::string_view list, char separator) {
  std::vector<Pair> pairs;
  for (const std::string_view item : Utils::Split(Unwrap(list), separator)) {
    const auto parts = Utils::Split(item, ':');
    if (parts.size() == 2) pairs.push_back({std::string(parts[0]), std::string(parts[1])});
  }
  return pairs;
}

static std::map<std::string, int> ReadNumbers(std::string_view list, char separator) {
  std::map<std::string, int> numbers;
  for (const auto& [name, value] : ReadPairs(list, separator)) {
    if (const auto number = Utils::ReadInt(value)) numbers[name] = *number;
  }
  return numbers;
}

int S3Config::GetOfCountry(const char* key, const char* otherwise) {
  static constexpr int kNever = 99999;
  const std::string text = GetText(key, otherwise);
  if (text.size() <= 2) return kNever;
  const auto numbers = ReadNumbers(text, ';');
  for (const std::string& country : {KQJni::GetCountryCode(), std::string("ALL")}) {
    if (const auto found = numbers.find(country); found != numbers.end()) return found->second;
  }
  return kNever;
}

std::map<std::string, int> S3Config::GetABVersionOriginal() const {
  return ReadNumbers(GetText("08_ABVersionOriginal", "[1.1.51.0:1]"), ',');
}

std::optional<std::map<std::string, std::string>> S3Config::GetABVersionChange() const {
  const std::string text = GetText("08_ABVersionChange", "[]");
  if (text.size() <= 20) return {};
  std::map<std::string, std::string> changes;
  for (const auto& [from, to] : ReadPairs(text, ',')) changes[from] = to;
  return changes;
}

// --- Values with rules of their own

bool S3Config::ABVersionIsOn() { return BVSta::GetAppVersionOfABVersion() == "1.7.50" && BVSta::IsABVersionOn(3); }

bool S3Config::GetRemoveAdsButtonIsActive() const {
  return IAPMgr::isIapSupported && GetFlag("RemoveAdsButtonIsActive", true);
}

bool S3Config::GetAutoShowRate() const {
  const std::string country = KQJni::GetCountryCode();
  const std::string text = SDKAdjust::IsOrganic() ? GetText("69_RateHiddenCountries_Organic", "[ALL]")
                                                  : GetText("69_RateHiddenCountries", "[]");
  const auto hidden = Utils::Split(Unwrap(text), ',');
  return hidden[0] != "ALL" && !Utils::ArrayContains(hidden, std::string_view(country));
}

int S3Config::GetRateInStoreProb() const {
  if (SDKAdjust::IsOrganic()) return 100;
  const std::string country = KQJni::GetCountryCode();
  for (const auto& [name, value] : ReadPairs(GetText("69_RateInStoreCountry", "[]"), ',')) {
    const auto percent = Utils::ReadInt(value);
    if (name == country && percent) return *percent;
  }
  return GetWhole("69_RateInStoreProb", 100);
}

int S3Config::GetRate5StarInStoreProb() const {
  return SDKAdjust::IsOrganic() ? 100 : GetWhole("69_RateIn5StarStoreProb", 100);
}

bool S3Config::GetShortChannelEnable() const {
  const bool isOn = GetFlag("ShortTerm_Strategy", false);
  DebugUtil::Log(
      [isOn] { return engine::Format("===== GetShortChannelEnable ===== val = {0}", isOn ? "True" : "False"); });
  return isOn;
}

std::vector<int> S3Config::GetGameDifficulty() const {
  std::string text = GetText("wrate", "0,10,100;10,20,95;20,50,90;50,100,85;100,200,80;200,500,78;500,0,78");
  std::erase(text, ' ');
  std::replace(text.begin(), text.end(), ';', ',');
  std::vector<int> numbers;
  for (const std::string_view part : Utils::Split(text, ',')) {
    if (const auto number = Utils::ReadInt(part)) {
      numbers.push_back(*number);
    } else {
      engine::Log::Error(engine::Format("GetGameDifficulty parse failed:{0}", part));
    }
  }
  return numbers;
}

}  // namespace UI_B
