#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

// Lets the bar of a level come in. A tap anywhere, or a dialog, puts it in its place.
class LevelEventsNotification : public engine::Component {
 public:
  static void Show(engine::Callback<> closeCallback);

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  void Skip();
  void OnUIDialogDidShow(int, const engine::Values&) { Skip(); }
  void End();

  engine::Ref<engine::Object> m_buttonSkip;
  engine::Callback<> m_closeCallback;
  FIELDS(m_buttonSkip)
  METHODS(Skip)
};
