#pragma once
#include <string>
#include <string_view>

namespace CloudBackupUtility {

// The archive's cipher: AES-128 in blocks that are chained, in Base64. The key has 16 bytes.
class Encryption {
 public:
  static constexpr std::size_t kKeySize = 16;

  static std::string Encrypt(std::string_view text, const std::string& key);
  // Throws engine::Error for what was not written with this key.
  static std::string Decrypt(std::string_view text, const std::string& key);

  static std::string MakeKey();
};

}  // namespace CloudBackupUtility
