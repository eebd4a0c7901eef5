#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// Today's leaf of the calendar. Leads to the week of gifts, and says whether today's waits.
class ButtonDailySign : public engine::Component {
 public:
  static inline engine::Ref<ButtonDailySign> S;

  void RefreshDailySignIcon();

 protected:
  void OnCreate() override { S = this; }
  void OnStart() override { RefreshDailySignIcon(); }

 private:
  void Open();

  engine::Ref<engine::Object> m_imageNewtag;
  engine::Ref<engine::Object> m_imageComplete;
  engine::Ref<engine::Text> m_textDay;
  engine::Ref<engine::Text> m_textCout;
  FIELDS(m_imageNewtag, m_imageComplete, m_textDay, m_textCout)
  METHODS(Open)
};

}  // namespace UI_B
