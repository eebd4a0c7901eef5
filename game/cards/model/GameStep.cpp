#include "game/cards/model/GameStep.h"

namespace CardGame {

const engine::Json& GetStepMember(const engine::Json& step, std::string_view name) {
  const engine::Json* member = engine::FindMember(step, name);
  if (!member) throw engine::Error("a saved step lacks \"" + std::string(name) + "\"");
  return *member;
}

}  // namespace CardGame
