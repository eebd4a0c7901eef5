#pragma once
#include <string>
#include <string_view>

namespace CloudBackupUtility {

// Texts as raw Deflate in Base64, in which snapshots carry them. An empty text stays empty.
class Compression {
 public:
  static std::string Compress(std::string_view text);
  // Throws engine::Error for what is no such text, or would grow beyond all reason.
  static std::string Decompress(std::string_view compressedText);
};

}  // namespace CloudBackupUtility
