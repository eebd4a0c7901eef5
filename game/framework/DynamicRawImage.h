#pragma once
#include <string>

#include "engine/ui/Image.h"
#include "game/framework/atlas/DynamicAtlas.h"

namespace Plexa {

// Shows a picture through the shared pages of an atlas, or directly where that is set.
class DynamicRawImage : public engine::RawImage {
 public:
  ~DynamicRawImage() override;

  // Pictures of the same name in the atlas are one, so a name that several bundles use needs the bundle's too. Without
  // a picture nothing changes.
  void SetImage(engine::SpritePtr picture, const std::string& abName);
  void RemoveImage();
  void SetUseUI(bool useUI) { m_isUseUI = useUI; }

 protected:
  void OnCreate() override;

 private:
  DynamicAtlas& GetAtlas() const { return DynamicAtlasMgr::S()->GetDynamicAtlas(DynamicAtlasGroup::Size_1024); }

  bool m_isUseUI = false;
  engine::SpritePtr m_picture;
  std::string m_abName;
  std::string m_textureName;  // held in the atlas; empty when it holds none
  FIELDS(m_isUseUI, m_picture, m_abName)
};

}  // namespace Plexa
