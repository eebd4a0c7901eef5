#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"

// Reads what the game keeps by key, and writes the few things that stay on this phone: what is written here with
// `backup` goes into a list of its own, not into the snapshots of the cloud. For everything else there is Stored.
class KeyPrefsMgr {
 public:
  // Stored.
  enum class ValueType { Float, Int, String };
  friend ENUM_NAMES(ValueType, Float, Int, String)
  using KeyTypes = std::vector<std::pair<std::string, ValueType>>;

  static int GetInt(std::string_view key, int defaultValue = 0);
  static float GetFloat(std::string_view key, float defaultValue = 0);
  static std::string GetString(std::string_view key, const std::string& defaultValue = {});
  static bool HasKey(std::string_view key);
  static void SetInt(std::string_view key, int value, bool backup);
  static void SetFloat(std::string_view key, float value, bool backup);
  static void SetString(std::string_view key, const std::string& value, bool backup);
  static void DeleteKey(std::string_view key, bool backup);
  // An empty list writes nothing, and a missing or empty text reads as none.
  static void SetStringArray(std::string_view key, const std::vector<std::string>& stringArray, char separator,
                             bool backup);
  static std::vector<std::string> GetStringArray(std::string_view key, char separator);

  // Directly: the frame waits for the disk. Otherwise it is there within a second, which every write sees to by itself.
  static void Save(bool directly);

  // --- The list. Only keys that the store has come into it.
  static void AddBackupKey(std::string_view key, ValueType valueType);
  static void AddBackupKeys(const KeyTypes& keys);
  // What the list names, as JSON.
  static std::string Backup();
  // Replaces all that is stored. Whatever is no object changes nothing.
  static void Recover(const engine::Json& jsonData);
};
