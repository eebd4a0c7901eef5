#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/draw/pictures/Sprite.h"
#include "engine/storage/Bundle.h"
#include "game/framework/singletons/TSingleton.h"

namespace CardGame {

// The bundles of deals, looks and cards. One is opened when something in it is first asked for, and stays open.
class ResMgr : public Nubra::TSingleton<ResMgr> {
 public:
  // T is an engine::SpritePtr, or std::optional<std::string> for a text. None when the bundle or the asset is missing.
  template <class T>
  T LoadAsset(std::string_view abName, std::string_view assetName) const {
    if constexpr (std::is_same_v<T, engine::SpritePtr>) {
      return engine::Sprite::Load(abName, assetName);
    } else {
      return engine::Bundle::Load(engine::AssetKind::Text, std::string(abName) + "/" + std::string(assetName));
    }
  }

  engine::BundlePtr GetAssetBundle(std::string_view name) const { return engine::Bundle::Open(name); }
  // Bundles open at once, so there is nothing to wait for: each tells when it is done.
  void PreloadAssetBundle(std::string_view abName, const engine::Callback<>& completed = {}) const {
    engine::Bundle::Open(abName);
    completed();
  }
  void PreloadMutipleAssetBundles(const std::vector<std::string>& abNames,
                                  const engine::Callback<>& completed = {}) const {
    for (const std::string& name : abNames) engine::Bundle::Open(name);
    completed();
  }
  void UnloadAssetBundle(std::string_view name) const { engine::Bundle::Close(name); }
};

}  // namespace CardGame
