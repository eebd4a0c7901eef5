#include "engine/draw/Texture.h"

#include <epoxy/gl.h>

#include "engine/draw/QuadPainter.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "engine/storage/Pixels.h"

namespace engine {
namespace {

std::uint32_t s_lastVersion = 0;

// The one place that knows in which order a driver wants its colours. The unsized format is what software drivers take
// without converting; where BGRA is unknown (OpenGL ES without the extension), red and blue change places first.
struct Format {
  bool bgra = epoxy_is_desktop_gl() || epoxy_has_gl_extension("GL_EXT_texture_format_BGRA8888");
  GLint inner = bgra && !epoxy_is_desktop_gl() ? GL_BGRA : GL_RGBA;
  GLenum outer = bgra ? GL_BGRA : GL_RGBA;

  const std::uint8_t* Convert(const Pixels& pixels) {
    if (bgra) return pixels.bytes.data();
    swapped = pixels.bytes;
    for (std::size_t i = 0; i + 3 < swapped.size(); i += 4) std::swap(swapped[i], swapped[i + 2]);
    return swapped.data();
  }
  std::vector<std::uint8_t> swapped;
};

std::uint32_t MakeHandle(int width, int height, const Pixels* pixels, GLint filter, bool small) {
  std::uint32_t handle = 0;
  glGenTextures(1, &handle);
  glBindTexture(GL_TEXTURE_2D, handle);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, small ? GL_LINEAR_MIPMAP_NEAREST : filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  // In still smaller copies a picture runs into its neighbours on the page.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, small ? 2 : 0);
  Format format;
  glTexImage2D(GL_TEXTURE_2D, 0, format.inner, width, height, 0, format.outer, GL_UNSIGNED_BYTE,
               pixels ? format.Convert(*pixels) : nullptr);
  return handle;
}

}  // namespace

TexturePtr Texture::Make(const Pixels& pixels, Filter filter) {
  const TexturePtr texture(new Texture);
  texture->m_width = pixels.width;
  texture->m_height = pixels.height;
  texture->m_version = ++s_lastVersion;
  texture->m_hasSmall = texture->m_stale = filter == Filter::Linear;
  if (Renderer::IsOpen() && pixels.width > 0 && pixels.height > 0) {
    texture->m_handle = MakeHandle(pixels.width, pixels.height, &pixels,
                                   filter == Filter::Linear ? GL_LINEAR : GL_NEAREST, texture->m_hasSmall);
  }
  return texture;
}

TexturePtr Texture::MakePage(int width, int height, bool shownSmall) {
  const TexturePtr texture(new Texture);
  texture->m_width = width;
  texture->m_height = height;
  texture->m_version = ++s_lastVersion;
  texture->m_hasSmall = shownSmall;
  if (Renderer::IsOpen() && width > 0 && height > 0) {
    texture->m_handle = MakeHandle(width, height, nullptr, GL_LINEAR, shownSmall);
    texture->Clear();
  }
  return texture;
}

Texture::~Texture() {
  if (!Renderer::IsOpen()) return;
  if (m_frame) glDeleteFramebuffers(1, &m_frame);
  if (m_handle) glDeleteTextures(1, &m_handle);
}

void Texture::Draw(const Texture& picture, const Rect& from, const Rect& to, Color color) {
  if (m_handle && picture.m_handle) {
    picture.Refresh();
    QuadPainter::Stamp(picture, from, {GetFrame(), m_width, m_height, true}, to, color);
  }
  MarkDrawn();
}

void Texture::Clear(const Rect& area) {
  if (m_handle) {
    const glm::vec2 size(m_width, m_height);
    const glm::ivec2 min(glm::round(area.min * size));
    const glm::ivec2 max(glm::round(area.Max() * size));
    QuadPainter::Clear({GetFrame(), m_width, m_height, true}, {min.x, min.y, max.x, max.y}, {0, 0, 0, 0});
  }
  MarkDrawn();
}

Event<>& Texture::PagesLost() {
  static Event<> event;
  return event;
}

std::uint32_t Texture::GetFrame() {
  if (!m_frame && m_handle) {
    glGenFramebuffers(1, &m_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, m_frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_handle, 0);
  }
  return m_frame;
}

void Texture::MarkDrawn() {
  m_version = ++s_lastVersion;
  m_stale = true;
  World::MarkChanged();
}

void Texture::Fill(const Pixels& pixels, int x, int y) {
  if (!m_handle) return;
  Format format;
  glBindTexture(GL_TEXTURE_2D, m_handle);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, pixels.width, pixels.height, format.outer, GL_UNSIGNED_BYTE,
                  format.Convert(pixels));
  m_stale = true;
}

void Texture::Refresh() const {
  if (!m_hasSmall || !std::exchange(m_stale, false) || !m_handle) return;
  glBindTexture(GL_TEXTURE_2D, m_handle);
  glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
