#pragma once
#include <cstdint>
#include <memory>

#include "engine/core/Event.h"
#include "engine/core/Shapes.h"

namespace engine {

struct Pixels;  // engine/storage/Pixels.h
class Texture;
using TexturePtr = std::shared_ptr<Texture>;

// Pixels on the graphics side, premultiplied. Rectangles in it run from 0 to 1, from the lower left corner. Without a
// window a texture has a size and nothing else, so that tests of the game need none.
class Texture {
 public:
  enum class Filter { Linear, Nearest };

  static TexturePtr Make(const Pixels& pixels, Filter filter = Filter::Linear);
  // An empty, transparent page to draw into; with depth for 3D parts.
  static TexturePtr MakePage(int width, int height, bool depth = false);
  ~Texture();

  int GetWidth() const { return m_width; }
  int GetHeight() const { return m_height; }

  // Draws a part of a picture, times a colour, into a rectangle of this page, inside the call. Replaces what was there;
  // the rest stays.
  void Draw(const Texture& picture, const Rect& from, const Rect& to, Color color = {});
  void Clear(const Rect& area);
  void Clear() { Clear({{0, 0}, {1, 1}}); }

  // The driver has lost what was drawn into pages: draw it again.
  static Event<>& PagesLost();

  std::uint32_t GetHandle() const { return m_handle; }  // 0 without a window

 private:
  friend class Renderer;
  Texture() = default;

  std::uint32_t m_handle = 0;
  std::uint32_t m_frame = 0;
  std::uint32_t m_depth = 0;
  int m_width = 0;
  int m_height = 0;
};

}  // namespace engine
