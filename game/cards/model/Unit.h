#pragma once

namespace CardGame {

// What a table is made of. Cards, piles and regions refer to each other by address, so none is ever copied.
class Unit {
 public:
  Unit(const Unit&) = delete;
  Unit& operator=(const Unit&) = delete;

  const int index;

 protected:
  explicit Unit(int aIndex) : index(aIndex) {}
  ~Unit() = default;
};

}  // namespace CardGame
