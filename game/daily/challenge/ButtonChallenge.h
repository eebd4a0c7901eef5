#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

// Leads to the calendar of challenges, and says whether one waits there.
class ButtonChallenge : public engine::Component {
 public:
  static inline engine::Ref<ButtonChallenge> S;

  void RefreshNewTag();

 protected:
  void OnCreate() override { S = this; }
  void OnStart() override { RefreshNewTag(); }

 private:
  void Open();

  engine::Ref<engine::Object> m_imageNewtag;
  FIELDS(m_imageNewtag)
  METHODS(Open)
};

}  // namespace UI_B
