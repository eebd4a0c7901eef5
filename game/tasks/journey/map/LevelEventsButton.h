#pragma once
#include "engine/scene/Component.h"
#include "game/framework/timers/EverySecond.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// Leads to the season's map. Not there while there is none.
class LevelEventsButton : public engine::Component {
 protected:
  void OnStart() override;
  void OnFrame() override;
  virtual void RefreshUI();
  virtual bool IsWanted() const { return true; }

 private:
  virtual void Open();

  engine::Ref<engine::Text> m_textTime;
  engine::Ref<engine::Image> m_imageIcon;
  engine::Ref<engine::Object> m_goNew;  // there may be none
  Nubra::EverySecond m_second;
  FIELDS(m_textTime, m_imageIcon, m_goNew)
  METHODS(Open)
};
