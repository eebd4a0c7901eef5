#pragma once
#include <string>

#include "engine/ui/Image.h"
#include "game/framework/atlas/AtlasHold.h"

namespace Plexa {

// Shows a picture through the shared pages of an atlas, or directly where that is set.
class DynamicRawImage : public engine::RawImage {
 public:
  // Pictures of the same name in the atlas are one, so a name that several bundles use needs the bundle's too. Without
  // a picture nothing changes.
  void SetImage(engine::SpritePtr picture, const std::string& abName);
  void RemoveImage(bool clearRange = true) { m_hold.Release(clearRange); }
  void SetUseUI(bool useUI) { m_isUseUI = useUI; }

 protected:
  void OnCreate() override;

 private:
  bool m_isUseUI = false;
  engine::SpritePtr m_picture;
  std::string m_abName;
  AtlasHold m_hold;
  FIELDS(m_isUseUI, m_picture, m_abName)
};

}  // namespace Plexa
