#include "engine/draw/pictures/Png.h"

#include <zlib.h>

#include "engine/core/Error.h"
#include "engine/storage/Pixels.h"

namespace engine {

static void Append(std::string& to, std::uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) to += static_cast<char>(number >> shift);
}

static void AppendChunk(std::string& to, const char* name, const std::string& data) {
  Append(to, static_cast<std::uint32_t>(data.size()));
  const std::size_t begin = to.size();
  to += name + data;
  Append(to, static_cast<std::uint32_t>(
                 crc32(0, reinterpret_cast<const Bytef*>(to.data() + begin), static_cast<uInt>(to.size() - begin))));
}

std::string ToPng(const Pixels& pixels) {
  // Each row as its difference to the one above: flat areas become zeros, which pack well.
  std::string rows;
  const std::size_t stride = std::size_t(4) * pixels.width;
  rows.reserve((3 * std::size_t(pixels.width) + 1) * pixels.height);
  for (int y = 0; y < pixels.height; ++y) {
    const std::uint8_t* row = pixels.bytes.data() + y * stride;
    const std::uint8_t* above = y > 0 ? row - stride : nullptr;
    rows += static_cast<char>(2);
    for (int x = 0; x < pixels.width; ++x) {
      for (const int channel : {2, 1, 0}) {
        const std::size_t at = std::size_t(4) * x + channel;
        rows += static_cast<char>(row[at] - (above ? above[at] : 0));
      }
    }
  }
  std::string packed(compressBound(rows.size()), '\0');
  uLongf size = packed.size();
  if (compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()),
                rows.size(), 1) != Z_OK) {
    throw Error("a picture could not be packed");
  }
  packed.resize(size);

  std::string head;
  Append(head, pixels.width);
  Append(head, pixels.height);
  head += std::string("\x08\x02\0\0\0", 5);  // eight bits for each of red, green and blue
  std::string png = "\x89PNG\r\n\x1a\n";
  AppendChunk(png, "IHDR", head);
  AppendChunk(png, "IDAT", packed);
  AppendChunk(png, "IEND", {});
  return png;
}

}  // namespace engine
