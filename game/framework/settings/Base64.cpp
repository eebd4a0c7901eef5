#include "game/framework/settings/Base64.h"

#include <openssl/evp.h>

#include "engine/core/Error.h"

namespace CloudBackupUtility {

static constexpr std::size_t kLargest = 16 << 20;

static const unsigned char* BytesOf(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

std::string Base64::Encode(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the encoder closes with a zero
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), BytesOf(bytes), static_cast<int>(bytes.size()));
  text.pop_back();
  return text;
}

std::string Base64::Decode(std::string_view text) {
  std::string bytes(text.size() / 4 * 3, '\0');
  const bool isWhole = text.size() % 4 == 0 && text.size() < kLargest;
  const int size = isWhole ? EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), BytesOf(text),
                                             static_cast<int>(text.size()))
                           : -1;
  if (size < 0) throw engine::Error("a text is not Base64");
  const auto filling = text.size() - std::min(text.size(), text.find_last_not_of('=') + 1);
  bytes.resize(static_cast<std::size_t>(size) - std::min<std::size_t>(filling, 2));
  return bytes;
}

}  // namespace CloudBackupUtility
