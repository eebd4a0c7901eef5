#pragma once
#include "engine/scene/Component.h"

namespace UI_B {
class ThemeItem;
}
namespace engine {
class Group;
class Image;
}  // namespace engine

// A win animation where the player has just got one. That one lies there as a parcel that is then opened; the
// animator's clip calls ShowTapToContinue at its end.
class CollectAniItem : public engine::Component {
 public:
  void SetItemData(const UI_B::ThemeItem& item, bool isLock, engine::Callback<> tapToCallBack);
  void PlayCollectAni();

 private:
  void ShowTapToContinue() { m_tapToCallBack(); }

  engine::Ref<engine::Object> m_lockObj;
  engine::Ref<engine::Object> m_checkMarkObj;
  engine::Ref<engine::Group> m_imageParent;
  engine::Ref<engine::Image> m_aniImage;
  engine::Callback<> m_tapToCallBack;
  FIELDS(m_lockObj, m_checkMarkObj, m_imageParent, m_aniImage)
  METHODS(ShowTapToContinue)
};
