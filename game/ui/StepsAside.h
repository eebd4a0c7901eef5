#pragma once
#include <set>

#include "engine/core/Values.h"
#include "engine/scene/Component.h"

namespace UI_B {

enum class UIDialogName;

// What dialogs open over, mostly the panel of another one: it fades while one lies there, or it would look out behind.
class StepsAside : public engine::Component {
 protected:
  void OnStart() override;

 private:
  void OnUIDialogDidShow(int key, const engine::Values& param);
  void OnUIDialogDidHide(int key, const engine::Values& param);

  std::set<UIDialogName> m_above;
};

}  // namespace UI_B
