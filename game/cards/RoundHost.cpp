#include "game/cards/RoundHost.h"

#include "game/cards/solver/SolutionDefine.h"

namespace CardGame::Spider {

static RoundHost* s_current = nullptr;

RoundHost::~RoundHost() {
  if (s_current == this) s_current = nullptr;
}

RoundHost& RoundHost::S() {
  static RoundHost nobody;
  return s_current ? *s_current : nobody;
}

void RoundHost::Use(RoundHost& shell) { s_current = &shell; }

const SolutionDefine& RoundHost::GetSolutionDefine() const {
  static const SolutionDefine define;
  return define;
}

}  // namespace CardGame::Spider
