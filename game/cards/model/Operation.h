#pragma once
#include <memory>
#include <vector>

namespace CardGame {

// One reversible change of a table.
class Operation {
 public:
  virtual ~Operation() = default;
  virtual void Apply() = 0;
  // Undoes exactly what Apply did, on the table as Apply left it.
  virtual void Revert() = 0;
};

// They are shared, because what a step did is also shown as a step of its own.
using Operations = std::vector<std::shared_ptr<Operation>>;

}  // namespace CardGame
