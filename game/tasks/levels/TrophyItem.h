#pragma once
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Image;
}

// The trophy of a level: what stands on a plinth, with a star for each step of its rank.
class TrophyItem : public engine::Component {
 public:
  static constexpr int kLocked = -1;  // only its outline

  void RefreshTrophy(int nLevel);

 private:
  engine::Ref<engine::Image> m_imageTrophyBase;
  engine::Ref<engine::Image> m_imageTitle;
  std::vector<engine::Ref<engine::Object>> m_goLevels;  // for one to six stars
  FIELDS(m_imageTrophyBase, m_imageTitle, m_goLevels)
};
