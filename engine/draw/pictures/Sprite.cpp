#include "engine/draw/pictures/Sprite.h"

#include "engine/draw/pictures/Texture.h"
#include "engine/storage/Bundle.h"

namespace engine {

namespace {
// The textures of a bundle's pages, made when the first sprite needs them. They live as long as somebody shows one.
struct Pages {
  BundlePtr bundle;
  std::vector<std::weak_ptr<Texture>> textures;
  std::map<std::string, std::weak_ptr<const Sprite>, std::less<>> sprites;
};
}  // namespace

static std::map<std::string, Pages, std::less<>>& AllPages() {
  static std::map<std::string, Pages, std::less<>> pages;
  return pages;
}

SpritePtr Sprite::Load(std::string_view name) {
  const std::size_t slash = name.rfind('/');
  return slash == name.npos ? nullptr : Load(name.substr(0, slash), name.substr(slash + 1));
}

SpritePtr Sprite::Load(std::string_view bundleName, std::string_view asset) {
  const BundlePtr bundle = Bundle::Open(bundleName);
  const SpriteData* data = bundle ? bundle->FindSprite(asset) : nullptr;
  if (!data) return nullptr;

  Pages& pages = AllPages()[std::string(bundleName)];
  if (pages.bundle != bundle) pages = {bundle, std::vector<std::weak_ptr<Texture>>(bundle->GetPageCount()), {}};
  auto& known = pages.sprites[std::string(asset)];
  if (SpritePtr sprite = known.lock()) return sprite;

  TexturePtr page = pages.textures[data->page].lock();
  if (!page) {
    page = Texture::MakeLater(bundle, data->page, static_cast<float>(data->width) / data->size.x);
    pages.textures[data->page] = page;
  }
  const glm::vec2 size(page->GetWidth(), page->GetHeight());
  auto sprite = std::make_shared<Sprite>();
  sprite->name = asset;
  sprite->texture = page;
  sprite->area = {glm::vec2(data->x, size.y - data->y - data->height) / size,
                  glm::vec2(data->width, data->height) / size};
  sprite->size = data->size;
  sprite->border = data->border;
  sprite->opaque = data->opaque;
  known = sprite;
  return sprite;
}

SpritePtr Sprite::Of(TexturePtr texture) {
  if (!texture) return nullptr;
  auto sprite = std::make_shared<Sprite>();
  sprite->area = {{0, 0}, {1, 1}};
  sprite->size = {texture->GetWidth(), texture->GetHeight()};
  sprite->texture = std::move(texture);
  return sprite;
}

}  // namespace engine
