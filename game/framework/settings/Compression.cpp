#include "game/framework/settings/Compression.h"

#include <openssl/evp.h>
#include <zlib.h>

#include "engine/core/Error.h"

namespace CloudBackupUtility {

static constexpr std::size_t kLargest = 16 << 20;

static Bytef* BytesOf(std::string_view text) {
  return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));  // zlib reads only
}

static std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  std::string ended(text.size() + 1, '\0');  // the encoder closes with a zero
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(ended.data()), BytesOf(bytes), static_cast<int>(bytes.size()));
  std::copy_n(ended.begin(), text.size(), text.begin());
  return text;
}

static std::string FromBase64(std::string_view text) {
  std::string bytes(text.size() / 4 * 3, '\0');
  const bool isWhole = text.size() % 4 == 0 && text.size() < kLargest;
  const int size = isWhole ? EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), BytesOf(text),
                                             static_cast<int>(text.size()))
                           : -1;
  if (size < 0) throw engine::Error("a compressed text is not Base64");
  const auto filling = text.size() - std::min(text.size(), text.find_last_not_of('=') + 1);
  bytes.resize(static_cast<std::size_t>(size) - std::min<std::size_t>(filling, 2));
  return bytes;
}

std::string Compression::Compress(std::string_view text) {
  if (text.empty()) return {};
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
    throw engine::Error("a text could not be compressed");
  }
  std::string bytes(deflateBound(&stream, text.size()), '\0');
  stream.next_in = BytesOf(text);
  stream.avail_in = static_cast<uInt>(text.size());
  stream.next_out = BytesOf(bytes);
  stream.avail_out = static_cast<uInt>(bytes.size());
  deflate(&stream, Z_FINISH);
  bytes.resize(stream.total_out);
  deflateEnd(&stream);
  return ToBase64(bytes);
}

std::string Compression::Decompress(std::string_view compressedText) {
  if (compressedText.empty()) return {};
  const std::string bytes = FromBase64(compressedText);
  z_stream stream{};
  if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw engine::Error("a text could not be decompressed");
  stream.next_in = BytesOf(bytes);
  stream.avail_in = static_cast<uInt>(bytes.size());
  std::string text;
  int state = Z_OK;
  while (state == Z_OK && text.size() < kLargest) {
    const std::size_t done = text.size();
    text.resize(std::min(kLargest, std::max<std::size_t>(done * 2, 4096)));
    stream.next_out = BytesOf(text) + done;
    stream.avail_out = static_cast<uInt>(text.size() - done);
    state = inflate(&stream, Z_NO_FLUSH);
    text.resize(stream.total_out);
  }
  inflateEnd(&stream);
  if (state == Z_OK) throw engine::Error("a compressed text is too large");
  if (state != Z_STREAM_END) throw engine::Error("a compressed text is damaged");
  return text;
}

}  // namespace CloudBackupUtility
