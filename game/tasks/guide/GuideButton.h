#pragma once
#include <string>

#include "engine/scene/Component.h"

// Makes the button or toggle of its object one that a guide can point at.
class GuideButton : public engine::Component {
 public:
  enum class AniType { LOOP, ONCE };
  friend ENUM_NAMES(AniType, LOOP, ONCE)

  std::string guideTag;
  engine::Color maskColor{0.01f, 0.07f, 0.05f, 0.77f};  // of all around it, while a forced guide has lifted it
  float delay = 0;                                      // seconds until the finger comes
  bool animated = true;                                 // swells while it is lifted
  glm::vec2 fingerOffset{0, 0};

  // A finger lies on the button until it is tapped; all else can be tapped too.
  void ShowFreeGuide(engine::Callback<> clickCallback);
  void PauseFreeGuide();

  // Calls back for the next tap, after what the button itself does.
  void AwaitTap(engine::Callback<> clickCallback);

  // Whoever points comes from the right, or from the left where the screen ends too soon.
  static void TurnToScreen(const engine::Ref<engine::Object>& finger);

 protected:
  void OnEnable() override { ForceRegist(); }
  void OnLateFrame() override;
  void OnDisable() override;

 private:
  void ForceRegist();
  void Listen(bool listens);
  void OnClickGuideButton();
  void OnClickGuideToggle(bool) { OnClickGuideButton(); }
  engine::Routine Point();
  void Punch() const;

  AniType m_type = AniType::LOOP;  // whether the finger stays, or comes again and again
  engine::Ref<engine::Object> m_trAniNode;
  float m_delay = 6;  // seconds from one coming to the next
  engine::Callback<> m_clickCallback;
  engine::Ref<engine::Object> m_tfGuideEffect;
  FIELDS(guideTag, maskColor, delay, animated, fingerOffset, m_type, m_trAniNode, m_delay)
  METHODS(ForceRegist)
};

// Starts its own guide as soon as it is on the screen.
class AutoGuideButton : public GuideButton {
 protected:
  void OnEnable() override;

 private:
  int targetLevel = 0;
  bool isForce = false;
  FIELDS(targetLevel, isForce)
};
