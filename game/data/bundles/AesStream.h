#pragma once
#include <array>
#include <cstdint>
#include <iosfwd>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/storage/Bundle.h"

struct evp_cipher_ctx_st;

// A bundle that was enciphered, in another stream: deciphers what is read and enciphers what is written, from any place
// on. Each bundle has a key of its own, made of the password and its name.
class AesStream {
 public:
  // A setting of whoever packs such bundles. Without one all are plain, as ours are.
  static inline std::string password;

  AesStream(std::iostream& baseStream, std::string_view salt);

  std::size_t Read(std::span<char> buffer);  // how many bytes there were
  void Write(std::string_view bytes);
  void Seek(std::int64_t position);

  // None when the file is missing or no bundle. It is plain unless the bundle's name has the marker in it.
  static engine::BundlePtr AssetBundleDecryption(const std::string& filePath, std::string_view abName,
                                                 std::string_view marker);
  // In its place; twice makes it plain again. Only where the marker says that it will be deciphered.
  static void AssetBundleEncrypt(const std::string& filePath, std::string_view abName, std::string_view marker);

 private:
  struct Closer {
    void operator()(evp_cipher_ctx_st* cipher) const;
  };
  using Block = std::array<unsigned char, 16>;

  // The same for both ways.
  void Convert(std::span<char> bytes, std::int64_t position) const;
  Block MakeKeyBlock(std::uint64_t number) const;

  std::iostream& m_baseStream;
  std::unique_ptr<evp_cipher_ctx_st, Closer> m_encryptor;
};
