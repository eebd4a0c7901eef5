#pragma once
#include <string>
#include <string_view>

namespace CloudBackupUtility {

// Bytes as letters, with padding and in one line.
class Base64 {
 public:
  static std::string Encode(std::string_view bytes);
  // Throws engine::Error for anything else, and for what is beyond all reason.
  static std::string Decode(std::string_view text);
};

}  // namespace CloudBackupUtility
