#pragma once
#include "engine/core/Event.h"
#include "game/framework/singletons/TMonoSingleton.h"

// Whether the screen is upright, and when that changes. What only has another place then needs none of this: see
// engine::Wide.
class OrientationMgr : public Nubra::TMonoSingleton<OrientationMgr> {
 public:
  bool IsPortrait() const { return m_isPortrait; }
  engine::Event<bool> onOrientationChanged;  // is it upright now?
  void CheckOrientation(bool forceUpdate = false);

  void OnSingletonInit() override;

 protected:
  void OnFrame() override { CheckOrientation(); }

 private:
  bool m_isPortrait = true;
};
