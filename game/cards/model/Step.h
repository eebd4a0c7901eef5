#pragma once
#include <memory>
#include <vector>

#include "game/cards/model/Operation.h"

namespace CardGame {

// One unit of undo: operations that are applied in order and reverted in reverse order. They are shared, because what a
// step did is also shown as a step of its own.
class Step {
 public:
  virtual ~Step() = default;

  void Apply() {
    for (const auto& operation : operations) operation->Apply();
  }
  void Revert() {
    for (auto at = operations.rbegin(); at != operations.rend(); ++at) (*at)->Revert();
  }

  std::vector<std::shared_ptr<Operation>> operations;
};

}  // namespace CardGame
