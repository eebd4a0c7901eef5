#pragma once
#include "game/cards/model/Operation.h"

namespace CardGame {

// One unit of undo: operations that are applied in order and reverted in reverse order.
class Step {
 public:
  virtual ~Step() = default;

  void Apply() {
    for (const auto& operation : operations) operation->Apply();
  }
  void Revert() {
    for (auto at = operations.rbegin(); at != operations.rend(); ++at) (*at)->Revert();
  }

  Operations operations;
};

}  // namespace CardGame
