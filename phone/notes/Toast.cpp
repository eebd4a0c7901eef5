#include "phone/notes/Toast.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "phone/OnTop.h"

namespace phone {

class Toast : public engine::Component {
 public:
  static void Show(const std::string& text) {
    if (s_shown) s_shown->GetObject()->Destroy();
    s_shown = ShowOnTop("phone/Toast")->Get<Toast>();
    s_shown->m_text->SetText(text);
  }

 protected:
  void OnFrame() override {
    m_passed += engine::Clock::RealDeltaTime();
    if (m_passed >= m_length) {
      GetObject()->Destroy();
    } else {
      m_group->SetAlpha(std::min({1.0f, m_passed / kFade, (m_length - m_passed) / kFade}));
    }
  }

 private:
  static constexpr float kFade = 0.25f;
  static inline engine::Ref<Toast> s_shown;

  engine::Ref<engine::Text> m_text;
  engine::Ref<engine::Group> m_group;
  float m_length = 3;
  float m_passed = 0;
  FIELDS(m_text, m_group, m_length)
};
COMPONENT(Toast)

void ShowToast(const std::string& text) { Toast::Show(text); }

}  // namespace phone
