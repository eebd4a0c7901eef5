#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Text;
}

// Writes its object's text letter by letter. The rest is there already, though not to be seen, so that no word moves.
class UITextTypeWriter : public engine::Component {
 public:
  void Reset(std::string text);
  void StartPlayText();
  void ShowDirectly();  // all that is left
  void CancelPlay() { StopAllRoutines(); }
  bool IsShowing() const { return !m_isDone; }

  engine::Callback<> textDoneCallback;

 protected:
  void OnCreate() override;

 private:
  engine::Routine Type();
  void Finish();

  float m_typeInterval = 0.03f;
  engine::Ref<engine::Text> m_txt;
  std::string m_story;
  bool m_isDone = false;
  FIELDS(m_typeInterval)
};
