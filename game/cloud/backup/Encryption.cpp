#include "game/cloud/backup/Encryption.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/core/Error.h"
#include "game/framework/settings/Base64.h"

namespace CloudBackupUtility {

static unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
static const unsigned char* BytesOf(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

static std::string Convert(std::string_view text, const std::string& key, bool isEncrypting) {
  if (key.size() != Encryption::kKeySize) throw engine::Error("the archive's key doesn't have 16 bytes");
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               &EVP_CIPHER_CTX_free);
  std::string converted(text.size() + Encryption::kKeySize, '\0');
  int size = 0;
  int rest = 0;
  // The key is also where the chain begins: so are the archives that there are.
  const bool isDone =
      EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, BytesOf(std::string_view(key)),
                        BytesOf(std::string_view(key)), isEncrypting) == 1 &&
      EVP_CipherUpdate(cipher.get(), BytesOf(converted), &size, BytesOf(text), static_cast<int>(text.size())) == 1 &&
      EVP_CipherFinal_ex(cipher.get(), BytesOf(converted) + size, &rest) == 1;
  if (!isDone) throw engine::Error("the archive can't be read with this key");
  converted.resize(static_cast<std::size_t>(size + rest));
  return converted;
}

std::string Encryption::Encrypt(std::string_view text, const std::string& key) {
  return Base64::Encode(Convert(text, key, true));
}
std::string Encryption::Decrypt(std::string_view text, const std::string& key) {
  return Convert(Base64::Decode(text), key, false);
}

std::string Encryption::MakeKey() {
  std::string key(kKeySize, '\0');
  if (RAND_bytes(BytesOf(key), static_cast<int>(key.size())) != 1) throw engine::Error("there is no chance to be had");
  return key;
}

}  // namespace CloudBackupUtility
