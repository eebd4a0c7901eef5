#include "game/cards/Shell.h"

#include "game/cards/SolutionDefine.h"

namespace CardGame::Spider {

static Shell* s_current = nullptr;

Shell::~Shell() {
  if (s_current == this) s_current = nullptr;
}

Shell& Shell::S() {
  static Shell nobody;
  return s_current ? *s_current : nobody;
}

void Shell::Use(Shell& shell) { s_current = &shell; }

const SolutionDefine& Shell::GetSolutionDefine() const {
  static const SolutionDefine define;
  return define;
}

}  // namespace CardGame::Spider
