#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace phone {

// Words of the phone's own over the game: a page to read, or a question.
class Note : public engine::Component {
 public:
  struct Words {
    std::string title;
    std::string text;
    std::string yes;      // of the main button
    std::string no = {};  // of a second one; without a text there is none
  };
  // Closing it any other way is a no.
  static void Show(const Words& words, engine::Callback<bool> answered = {});

 private:
  void Close() { Answer(false); }
  void Agree() { Answer(true); }
  void Answer(bool yes);

  engine::Ref<engine::Text> m_title;
  engine::Ref<engine::Text> m_words;
  engine::Ref<engine::Text> m_yes;
  engine::Ref<engine::Text> m_no;
  engine::Callback<bool> m_answered;
  bool m_closed = false;
  FIELDS(m_title, m_words, m_yes, m_no)
  METHODS(Close, Agree)
};

}  // namespace phone
