#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Json.h"

// Reads JSON that may hold anything, as it comes from tables, native answers and servers: what is missing or of another
// kind gives the default. What isn't there at all is null, and can be asked on:
//
//   const engine::JsonValue answer = JsonHelper::ToObject(text);
//   const int coins = JsonHelper::GetInt(JsonHelper::GetJsonData(*answer, "player"), "coins");
class JsonHelper {
 public:
  // Null for what is no JSON.
  static engine::JsonValue ToObject(std::string_view json);
  // A list's items as texts; what is neither text, number nor truth is "null". None for what is no list.
  static std::optional<std::vector<std::string>> ToArray(std::string_view json);
  // Whether the text begins and ends like an object or a list.
  static bool RoughValidation(std::string_view json);

  static bool ContainsKey(const engine::Json& data, std::string_view key);
  static const engine::Json& GetJsonData(const engine::Json& data, std::string_view key);

  static bool GetBool(const engine::Json& data, std::string_view key, bool defaults = false);  // a number unless it's 0
  // Of a number that is too long, the low 32 bits; real ones lose their fraction.
  static int GetInt(const engine::Json& data, std::string_view key, int defaults = 0);
  static int ToInt(const engine::Json& data, int defaults = 0);
  static long long GetLong(const engine::Json& data, std::string_view key, long long defaults = 0);
  static double GetDouble(const engine::Json& data, std::string_view key, double defaults = 0);
  static float GetFloat(const engine::Json& data, std::string_view key, float defaults = 0);
  static std::string GetString(const engine::Json& data, std::string_view key, const std::string& defaults = {});
  static std::optional<std::string> FindString(const engine::Json& data, std::string_view key);

  // A record with a FIELDS line: what is missing or of another kind leaves its field as it is.
  template <class T>
  static void ReadFields(std::string_view json, T& record) {
    ReadFields(*ToObject(json), record);
  }
  template <class T>
  static void ReadFields(const engine::Json& data, T& record) {
    engine::VisitFields(record, [&data](const char* name, auto& field) {
      const engine::Json* member = engine::FindMember(data, name);
      if (!member) return;
      auto value = field;
      try {
        engine::FromJson(*member, value);
        field = value;
      } catch (const engine::JsonError&) {
      }
    });
  }
};
