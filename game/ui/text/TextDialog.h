#pragma once
#include <string>

#include "engine/core/EnumNames.h"
#include "game/ui/BaseDialog.h"

class UITextTypeWriter;

namespace engine {
class Animator;
class Button;
class Image;
}  // namespace engine

namespace UI_B {

// A speech bubble that writes itself. A tap shows the rest at once, the next one goes on: whoever shows it then gives
// it another text or closes it. Nobody does yet.
class TextDialog : public BaseDialog {
 public:
  enum class Position { Top, Bottom };
  friend ENUM_NAMES(Position, Top, Bottom)

  struct Words {
    std::string content;
    engine::Callback<> nextCallback;
    engine::Callback<> textDoneCallback;
    engine::Callback<> closeCallback;  // when the bubble is gone
    Position position = Position::Top;
    bool maskAll = true;    // darkens what lies behind
    bool showArrow = true;  // that it goes on
  };
  static void ShowText(Words words);
  // None may be open.
  static void CloseText();
  void OnBackPressed() override {}

 protected:
  void OnCreate() override;
  void OnStart() override;
  void Close() override {}

 private:
  void Say();
  void Tap();
  void LetTap();
  void OnTextDone();
  // The ends of the bubble's clips.
  void FrameEventAppearFinished();
  void FrameEventCollapseFinished();
  void FrameEventDisappearFinished();

  engine::Ref<UITextTypeWriter> m_text;
  engine::Ref<engine::Animator> m_animator;
  engine::Ref<engine::Button> m_mainPanelButton;
  engine::Ref<engine::Object> m_bubble;
  engine::Ref<engine::Image> m_maskImage;
  engine::Ref<engine::Image> m_imageJt;  // the arrow
  Words m_words;
  bool m_isFirst = true;
  FIELDS(m_text, m_animator, m_mainPanelButton, m_bubble, m_maskImage, m_imageJt)
  METHODS(Tap, FrameEventAppearFinished, FrameEventCollapseFinished, FrameEventDisappearFinished)
};

}  // namespace UI_B
