#pragma once
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Graphic;
}

// Fades all that its object shows, in and out.
class FadeAction : public engine::Component {
 public:
  int times = 0;        // fades one way; -1 is without end
  bool fading = false;  // without end, whatever times says
  bool fadeChild = true;
  float fadeTime = 1;  // seconds one way
  float minOpacity = 0;
  float maxOpacity = 1;
  bool restore = true;  // the first opacity, at the end
  float startDelay = 0;

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  engine::Routine WaitForStart();
  void SetAlpha(float alpha);

  std::vector<engine::Ref<engine::Graphic>> m_graphics;  // the first one speaks for all
  float m_oldAlpha = 1;
  float m_fadeSpeed = 0;
  bool m_isStart = false;
  FIELDS(times, fading, fadeChild, fadeTime, minOpacity, maxOpacity, restore, startDelay)
};
