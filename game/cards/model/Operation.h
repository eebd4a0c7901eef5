#pragma once

namespace CardGame {

// One reversible change of a table.
class Operation {
 public:
  virtual ~Operation() = default;
  virtual void Apply() = 0;
  // Undoes exactly what Apply did, on the table as Apply left it.
  virtual void Revert() = 0;
};

}  // namespace CardGame
