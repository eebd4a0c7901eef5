#pragma once
#include <string>

#include "engine/scene/Component.h"

// A dialog that nobody manages: it lies where it is put, and ends when one of its buttons is chosen.
class UIDialog : public engine::Component {
 public:
  // Hears which button it was.
  using OnDialogDismiss = engine::Callback<UIDialog&, const std::string&>;
  OnDialogDismiss delegateDismiss;

  // On the scene's object "Canvas" unless it is told where.
  void Show(const engine::Ref<engine::Object>& canvas = nullptr);
  void Dismiss(const std::string& button);
  static int GetPops() { return sPops; }  // how many there are

 protected:
  void OnCreate() override { ++sPops; }
  void OnDestroy() override { --sPops; }

 private:
  static inline int sPops = 0;
};
