#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

enum class UIDialogName;

// Every dialog, and every notice that behaves like one. A dialog is a template on the drawn kit and a short class:
//
//   void NameDialog::Show(engine::Callback<> closed) {
//     if (const auto dialog = Open<NameDialog>(UIDialogName::NameDialog)) dialog->m_closed = closed;
//   }
//
// Show hands over its arguments as fields: OnStart, which fills the dialog, runs later. The kit's close button and the
// shade around the panel call Close.
class BaseDialog : public engine::Component {
 public:
  // The back key, while this is the topmost dialog. Does what the close button does, unless a dialog says otherwise.
  virtual void OnBackPressed() { Close(); }

 protected:
  // The dialog of that name with its sound of opening, or the one that is open already. None when there is no template.
  template <class T>
  static engine::Ref<T> Open(UIDialogName name) {
    const auto object = OpenObject(name);
    return object ? object->template Get<T>() : nullptr;
  }

  // The way out, with its sound.
  virtual void Close();
  // Leaves the screen without a sound: for buttons that do something, which sound for themselves.
  void Leave();

 private:
  static engine::Ref<engine::Object> OpenObject(UIDialogName name);

  METHODS(Close)
};

}  // namespace UI_B
