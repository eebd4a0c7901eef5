#include "phone/notes/Note.h"

#include "engine/input/Keyboard.h"
#include "engine/scene/Register.h"
#include "engine/ui/Text.h"
#include "phone/OnTop.h"

namespace phone {

COMPONENT(Note)

void Note::Show(const Words& words, engine::Callback<bool> answered) {
  const auto note = ShowOnTop("phone/Note")->Get<Note>();
  note->m_answered = std::move(answered);
  note->m_title->SetText(words.title);
  note->m_words->SetText(words.text);
  note->m_yes->SetText(words.yes);
  note->m_no->SetText(words.no);
  note->m_no->GetObject()->GetParent()->SetActive(!words.no.empty());
  engine::Keyboard::GiveBackTo(engine::Bind<&Note::Close>(note));
}

void Note::Answer(bool yes) {
  if (std::exchange(m_closed, true)) return;
  TakeAway(GetObject());
  m_answered(yes);
}

}  // namespace phone
