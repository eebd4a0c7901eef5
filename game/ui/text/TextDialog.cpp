#include "game/ui/text/TextDialog.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "game/defines/UIDialogName.h"
#include "game/ui/UIMgr.h"
#include "game/ui/sounds/SFXMgr.h"
#include "game/ui/text/UITextTypeWriter.h"

namespace UI_B {

COMPONENT(TextDialog)

static constexpr float kFromEdge = 140;
static constexpr const char* kNextArrowAnimationId = "NextArrowAnimationId";

void TextDialog::ShowText(Words words) {
  const auto object = UIMgr::S()->OpenUIDialog(UIDialogName::TextDialog);
  if (!object) return;
  const auto dialog = object->Get<TextDialog>();
  dialog->m_words = std::move(words);
  dialog->Say();
}

void TextDialog::CloseText() {
  const auto object = UIMgr::S()->GetOpenedUIDialogByName(UIDialogName::TextDialog);
  if (!object) return;
  const auto dialog = object->Get<TextDialog>();
  dialog->m_mainPanelButton->SetInteractable(false);
  dialog->m_text->CancelPlay();
  dialog->m_animator->SetTrigger("Close");
}

void TextDialog::OnCreate() { m_text->textDoneCallback = engine::Bind<&TextDialog::OnTextDone>(this); }

void TextDialog::OnStart() {
  const float y = GetObject()->GetHeight() / 2 - kFromEdge;
  m_bubble->SetLocalPosition({0, m_words.position == Position::Top ? y : -y, 0});
}

void TextDialog::Say() {
  m_maskImage->SetEnabled(m_words.maskAll);
  m_mainPanelButton->SetInteractable(false);
  if (std::exchange(m_isFirst, false)) {
    m_text->Reset(m_words.content);
  } else {
    m_text->CancelPlay();
    m_animator->SetTrigger("Switch");
  }
  SFXMgr::S()->Basic(BasicSound::OpenDialog);
  engine::Tween::KillById(kNextArrowAnimationId);
  m_imageJt->SetAlpha(0);
}

void TextDialog::FrameEventAppearFinished() {
  LetTap();
  m_text->StartPlayText();
}

void TextDialog::FrameEventCollapseFinished() {
  SFXMgr::S()->Basic(BasicSound::OpenDialog);
  m_text->Reset(m_words.content);
}

void TextDialog::FrameEventDisappearFinished() {
  Leave();
  m_words.closeCallback();
}

void TextDialog::OnTextDone() {
  if (m_words.showArrow) {
    engine::Sequence::Make()
        ->Append(engine::FadeTo(m_imageJt, 1, 0.5f))
        ->AppendInterval(0.6f)
        ->Append(engine::FadeTo(m_imageJt, 0, 0.5f))
        ->SetLoops(-1)
        ->SetId(kNextArrowAnimationId);
  }
  m_words.textDoneCallback();
}

void TextDialog::Tap() {
  m_mainPanelButton->SetInteractable(false);
  if (m_text->IsShowing()) {
    // A second tap that was meant for the typing doesn't go on.
    CallLater(engine::Bind<&TextDialog::LetTap>(this), 0.1f);
    m_text->ShowDirectly();
  } else {
    m_words.nextCallback();
  }
}

void TextDialog::LetTap() { m_mainPanelButton->SetInteractable(true); }

}  // namespace UI_B
