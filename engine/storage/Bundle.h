#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/storage/Pixels.h"

struct zip;

namespace engine {

// What a bundle holds besides pictures.
enum class AssetKind { Text, Template, Clip, Style, Sound, Font };
ENUM_NAMES(AssetKind, Text, Template, Clip, Style, Sound, Font)

// A picture's place on one of its bundle's pages, in pixels from the upper left corner. Around it lie two transparent
// pixels.
struct SpriteData {
  int page = 0;
  int x = 0;
  int y = 0;
  int width = 0;
  int height = 0;
  bool opaque = false;           // no pixel between the borders lets anything through
  glm::vec2 size{0, 0};          // in canvas units
  glm::vec4 border{0, 0, 0, 0};  // left, bottom, right, top, in canvas units: what slicing leaves unstretched
};

class Bundle;
using BundlePtr = std::shared_ptr<const Bundle>;

// An archive of assets that the build has packed from one folder of assets/. A missing bundle or asset gives none,
// without an error.
class Bundle {
 public:
  // "b/cardsuit/largedefault". Kept once opened; a bundle that could not be opened is looked for again each time.
  static BundlePtr Open(std::string_view name);
  // One that came from elsewhere. It is not kept, unless it is then given a name to be opened by.
  static BundlePtr FromBytes(std::string bytes);
  static void Keep(std::string_view name, BundlePtr bundle);
  // Forgets an open bundle; who still holds it can go on.
  static void Close(std::string_view name);
  static void CloseAll();
  // Where the bundles lie; "data" beside the program unless set.
  static void SetFolder(std::string folder);
  static std::string GetPath(std::string_view name);

  // Throws Error when one that the build has packed is gone or cut short.
  static void CheckAll();
  // The first one in which something could not be read; empty when all was well.
  static std::string GetDamaged();

  // "ui/MainButton" is the asset MainButton of the bundle ui.
  static std::optional<std::string> Load(AssetKind kind, std::string_view name);

  // Sounds are WAV files, fonts are font files, all others are text.
  std::optional<std::string> Read(AssetKind kind, std::string_view asset) const;
  std::vector<std::string> GetNames(AssetKind kind) const;

  const SpriteData* FindSprite(std::string_view name) const;
  std::vector<std::string> GetSpriteNames() const;
  int GetPageCount() const { return static_cast<int>(m_pages.size()); }
  glm::ivec2 GetPageSize(int page) const { return m_pages.at(static_cast<std::size_t>(page)); }
  // Read from the archive each time: keep the texture that is made of it. Other threads may do this, too.
  Pixels ReadPage(int page) const;

 private:
  struct Closer {
    void operator()(zip* archive) const;
  };

  Bundle() = default;
  bool ReadIndex(const std::string& where);
  void NoteDamage() const;
  template <class Bytes>
  bool ReadEntry(const std::string& entry, Bytes& into) const;

  std::string m_path;
  std::string m_bytes;  // of one that came from elsewhere
  std::unique_ptr<zip, Closer> m_archive;
  mutable std::mutex m_reading;     // the archive serves one at a time
  std::vector<glm::ivec2> m_pages;  // their sizes
  std::map<std::string, SpriteData, std::less<>> m_sprites;
};

}  // namespace engine
