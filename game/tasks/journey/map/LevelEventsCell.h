#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// A level on the map. Which parts it has depends on its kind: an ordinary one, a hard one, or one with a medal.
class LevelEventsCell : public engine::Component {
 public:
  int GetLevel() const;  // the number in its object's name
  void SetData(engine::Callback<int> onClick);

 private:
  void OnCellClick() { m_onClick(GetLevel()); }

  engine::Ref<engine::Image> m_imageLevel;
  engine::Ref<engine::Text> m_textLevel;
  std::vector<engine::Ref<engine::Object>> m_locked;  // what is to be seen before its turn
  std::vector<engine::Ref<engine::Object>> m_current;
  std::vector<engine::Ref<engine::Object>> m_won;
  engine::Callback<int> m_onClick;
  FIELDS(m_imageLevel, m_textLevel, m_locked, m_current, m_won)
  METHODS(OnCellClick)
};
