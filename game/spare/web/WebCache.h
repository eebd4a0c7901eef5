#pragma once
#include <optional>
#include <string>

// What was loaded from the web, each in a file of its own in the data folder, by its address.
class WebCache {
 public:
  using Text = const std::string&;

  static std::string GetFilePath(Text url);
  static std::string GetFileURL(Text url);
  static bool IsCached(Text url);
  static void CacheBytes(Text url, Text bytes);  // in place of what was there
  static std::optional<std::string> GetBytes(Text url);
  static void RemoveCached(Text url);
  static void RemoveAllCache();
};
