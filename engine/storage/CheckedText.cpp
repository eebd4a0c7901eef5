#include "engine/storage/CheckedText.h"

#include <zlib.h>

#include <cstdio>

namespace engine {

static std::string CheckSum(std::string_view text) {
  const auto sum = crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
  char digits[9];
  std::snprintf(digits, sizeof(digits), "%08lx", sum);
  return digits;
}

std::string WithCheckSum(std::string_view kind, std::string_view text) {
  std::string file(kind);
  file += ' ' + CheckSum(text) + '\n';
  return file += text;
}

std::optional<std::string_view> WithoutCheckSum(std::string_view kind, std::string_view file) {
  const auto end = file.find('\n');
  if (end == file.npos) return {};
  const std::string_view text = file.substr(end + 1);
  if (file.substr(0, end) != std::string(kind) + ' ' + CheckSum(text)) return {};
  return text;
}

}  // namespace engine
