#include "tools/pack/Archive.h"

#include <zip.h>
#include <zlib.h>

#include <algorithm>
#include <mutex>
#include <stdexcept>

#include "tools/pack/Disk.h"

namespace pack {

// Unpacking takes time, a larger file almost none. Sounds and fonts shrink too little to be worth it.
static constexpr float kWorthPacking = 0.4f;

float PackedPart(const std::string& bytes) {
  uLongf size = compressBound(bytes.size());
  std::string packed(size, '\0');
  compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size(),
            Z_BEST_SPEED);
  return static_cast<float>(size) / static_cast<float>(std::max<std::size_t>(1, bytes.size()));
}

static std::string Reason(zip_error_t* error) { return std::string(": ") + zip_error_strerror(error); }

// The library sets itself up in the first call, without a thought for other threads: they would then get no archive.
static zip_t* Open(zip_source_t* bytes) {
  static std::mutex s_mutex;
  const std::lock_guard lock(s_mutex);
  zip_error_t error{};
  zip_t* const archive = zip_open_from_source(bytes, ZIP_CREATE | ZIP_TRUNCATE, &error);
  if (!archive) throw std::runtime_error("can't make an archive" + Reason(&error));
  return archive;
}

void Archive::Write(const std::filesystem::path& path) const {
  zip_source_t* bytes = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  zip_t* archive = Open(bytes);
  zip_source_keep(bytes);
  for (const Entry& entry : m_entries) {
    zip_source_t* content = zip_source_buffer(archive, entry.bytes.data(), entry.bytes.size(), 0);
    const auto added = zip_file_add(archive, entry.name.c_str(), content, 0);
    if (added < 0) throw std::runtime_error("two assets have the name " + entry.name);
    const auto index = static_cast<zip_uint64_t>(added);
    zip_set_file_compression(archive, index, PackedPart(entry.bytes) < kWorthPacking ? ZIP_CM_DEFLATE : ZIP_CM_STORE,
                             0);
    zip_file_set_dostime(archive, index, 0, 0x21, 0);  // 1980-01-01: the time of the build is no part of the result
  }
  if (zip_close(archive) != 0) throw std::runtime_error("can't pack " + path.string() + Reason(zip_get_error(archive)));

  zip_stat_t info;
  zip_source_stat(bytes, &info);
  std::string whole(info.size, '\0');
  zip_source_open(bytes);
  zip_source_read(bytes, whole.data(), whole.size());
  zip_source_close(bytes);
  zip_source_free(bytes);
  std::filesystem::create_directories(path.parent_path());
  const std::filesystem::path fresh = path.string() + ".new";
  WriteFile(fresh, whole);
  std::filesystem::rename(fresh, path);
}

}  // namespace pack
