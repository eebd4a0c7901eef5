#pragma once
#include "engine/scene/Component.h"

// Lies in the scene of the game. Starts the phone's services, unless the loading scene has done so, and makes the
// object "Global", which stays to the end.
class VoInit : public engine::Component {
 protected:
  void OnCreate() override;

 private:
  engine::Ref<engine::Object> m_globalTemplate;  // asleep; an empty object will do
  FIELDS(m_globalTemplate)
};
